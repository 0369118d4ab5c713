#pragma once
#include "architecture/InputState.h"
#include "configuration/IControlConfiguration.h"
#include "engine/Camera.h"
#include "engine/Curve.h"

// Lets the grabbed place of the ground follow the finger, softly, and glide on to the side when it is let go.
class PointerProcessor {
 public:
  PointerProcessor(Camera& moved, float dragSensitivity, float damping)
      : camera(moved), sensitivity(dragSensitivity), inertiaDamping(damping) {}

  // True while the finger drags.
  bool UpdateMovement(const IInputState& input);
  void BreakDrag() { isDragActive = false; }
  void CancelInertia() { inertia = 0; }

 private:
  void StartDrag(Vector2 position);
  void Follow(Vector2 position);

  Camera& camera;
  float sensitivity;
  float inertiaDamping;
  Vector2 dragStartWorld;
  Vector2 dragStartViewport;
  int lastTouchIndex = 0;
  float inertia = 0;  // units in each frame
  bool isDragActive = false;
};

// Glides to a target, slower the nearer it gets.
class TweenProcessor {
 public:
  TweenProcessor(Camera& moved, Curve speedByDistance) : camera(moved), speed(std::move(speedByDistance)) {}

  void MoveTo(Vector2 newTarget, float modifier);
  // True when it arrives.
  bool Update(float deltaTime);
  void ResetTarget() { moving = false; }
  bool IsMoving() const { return moving; }

 private:
  Camera& camera;
  Curve speed;
  Vector2 target;
  float speedModifier = 0;
  bool moving = false;
};

// Moves the playfield's camera: by finger, by keys and to targets that others set, all within the location. Its depth
// never changes.
class CameraMovementProcessor {
 public:
  CameraMovementProcessor(Camera& moved, const IControlConfiguration& configuration, const Input& devices,
                          Curve glideSpeed);

  // Where the camera's centre may be.
  void SetMovementLimits(const Rectangle& zone) { movementZone = zone; }
  // Ends the move before. `lockInteractions` keeps the player's hands off a glide, and lets it leave the limits.
  void MoveCamera(Vector2 target, float speedModifier, bool animate, bool lockInteractions);
  void BreakDrag() { pointer.BreakDrag(); }
  bool IsGliding() const { return tween.IsMoving(); }

  // Once for each frame's input
  void UpdateInput(const IInputState& input, float deltaTime);
  // Once a frame
  void Update(float deltaTime);

 private:
  bool MoveByKeys(float deltaTime);
  // True when the camera was too far to a side.
  bool Limit();
  void UnlockInteractions();

  Camera& camera;
  const Input& input;
  PointerProcessor pointer;
  TweenProcessor tween;
  Rectangle movementZone;
  bool locked = false;
};
