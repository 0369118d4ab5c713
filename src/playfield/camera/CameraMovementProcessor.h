#pragma once
#include "architecture/InputState.h"
#include "configuration/IControlConfiguration.h"
#include "engine/Camera.h"
#include "engine/Curve.h"

// Drags the camera, so that the ground softly follows the finger. After the finger is lifted, the camera glides on to
// the side for a moment.
class PointerProcessor {
 public:
  PointerProcessor(Camera& moved, float dragSensitivity, float damping)
      : camera(moved), sensitivity(dragSensitivity), inertiaDamping(damping) {}

  // Returns true while the finger drags.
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
  float inertia = 0;  // world units per frame
  bool isDragActive = false;
};

// Moves the camera to a target, more slowly as it gets nearer.
class TweenProcessor {
 public:
  TweenProcessor(Camera& moved, Curve speedByDistance) : camera(moved), speed(std::move(speedByDistance)) {}

  void MoveTo(Vector2 newTarget, float modifier);
  // Returns true in the frame in which the camera arrives.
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

// Moves the playfield's camera by finger, by keys and to given targets, all within the location. The camera's depth
// never changes.
class CameraMovementProcessor {
 public:
  CameraMovementProcessor(Camera& moved, const IControlConfiguration& configuration, const Input& devices,
                          Curve glideSpeed);

  // Sets the area in which the centre of the camera must stay.
  void SetMovementLimits(const Rectangle& zone) { movementZone = zone; }
  // Moves the camera to `target` and ends any earlier glide. With `lockInteractions`, a glide ignores the player's
  // input and may leave the limits on its way.
  void MoveCamera(Vector2 target, float speedModifier, bool animate, bool lockInteractions);
  void BreakDrag() { pointer.BreakDrag(); }
  bool IsGliding() const { return tween.IsMoving(); }

  // Called once for each frame's input.
  void UpdateInput(const IInputState& input, float deltaTime);
  // Called once a frame.
  void Update(float deltaTime);

 private:
  bool MoveByKeys(float deltaTime);
  // Moves the camera back into its limits. Returns true if it was too far to the left or right.
  bool Limit();
  void UnlockInteractions();

  Camera& camera;
  const Input& input;
  PointerProcessor pointer;
  TweenProcessor tween;
  Rectangle movementZone;
  bool locked = false;
};
