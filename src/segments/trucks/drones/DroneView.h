#pragma once
#include "base/Random.h"
#include "engine/Curve.h"
#include "engine/GameTime.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"

// The beam with which a drone scans.
class DroneRay final : public Component {
 public:
  // Shows the beam at a moment of the scan, from 0 to 1. The beam is invisible at 0.
  void SetNormalizedScanTime(float time);

  void Describe(Members& m) override;

 private:
  Curve fillCurve;  // the beam's width over the time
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
  // Sets where the drone rests until it has work, relative to its area. Must be called right after the view was made.
  void SetBasePosition(Vector3 local) { Object().SetLocalPosition(local); }
  // Sets the target of the flight. Returns true when the drone is there.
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

  // From the template
  Vector2 restPosition;
  SceneObject* claw = nullptr;  // the drone itself, without its shadow
  SceneObject* shadow = nullptr;
  Curve clawMovementAcceleration;  // speed by the squared distance from the target; must be above 0 everywhere
  DroneRay* droneRay = nullptr;

  // Places on the map. The drone hovers above them.
  Vector2 mapPosition;
  Vector2 targetPosition;
  float speedModifier = 1;
  float acceleration = 0;  // 0 to 1
  float angleInertia = 0;  // -1 to 1
};
