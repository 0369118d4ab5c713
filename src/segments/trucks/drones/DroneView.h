#pragma once
#include "base/Random.h"
#include "engine/Curve.h"
#include "engine/GameTime.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"

// The beam with which a drone scans.
class DroneRay final : public Component {
 public:
  // From 0 to 1. It can't be seen at 0.
  void SetNormalizedScanTime(float time);

  void Describe(Members& m) override;

 private:
  Curve fillCurve;  // its width over the time
  Curve alphaCurve;
  Sprite* raySprite = nullptr;
  float lastNormalizedScanTime = -1;
};

// A rotor. It lies flat, so that its turning is seen as a change of width.
class DroneFanRotator final : public Component {
 public:
  void Created() override;
  void Update(float delta) override;

 private:
  Inject<Random> random;
  float angle = 0;
};

// The flying drone. It leans into its flight and is never quite still.
class DroneView final : public Component {
 public:
  // Right after it was made: there it rests until it has work.
  void SetBasePosition(Vector3 local) { Object().SetLocalPosition(local); }
  // Flies on from frame to frame. Whether it is there.
  bool MoveTo(Vector2 position, float speedModifier);
  void SetNormalizedScanTime(float time) { droneRay->SetNormalizedScanTime(time); }
  Vector2 MapPosition() const { return mapPosition; }

  void Describe(Members& m) override;
  void Start() override;
  void Update(float delta) override;

 private:
  void Fly(float delta);
  void Hover();

  Inject<GameTime> time;

  // Of the template
  Vector2 restPosition;
  SceneObject* claw = nullptr;  // all that is seen of it
  SceneObject* shadow = nullptr;
  Curve clawMovementAcceleration;  // speed by the squared distance; never 0, or it would not arrive
  DroneRay* droneRay = nullptr;

  // On the map, below the place where it is seen
  Vector2 mapPosition;
  Vector2 targetPosition;
  float speedModifier = 1;
  float acceleration = 0;  // 0 to 1
  float angleInertia = 0;  // -1 to 1
};
