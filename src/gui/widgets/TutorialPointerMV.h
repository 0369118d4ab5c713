#pragma once
#include "architecture/CanvasMV.h"
#include "engine/GameTime.h"
#include "engine/LayoutRect.h"
#include "playfield/camera/ICameraTransformationProvider.h"

struct CargoAssetConfiguration;

// Returns the middle of a control in pixels of the screen. `offset` is in canvas units.
Vector2 MiddleOf(const SceneObject& control, Vector2 offset);

// A hand that points with its finger, or carries cargo.
class TutorialPointerMV final : public CanvasMV {
 public:
  // Normal points up from below the target. The others are named after the direction in which the hand points.
  enum class RotationType { None, Normal, UpsideDown, Right, Left };
  enum class AnimationType { None, PingPong };

  void SetWorldPosition(Vector3 position);
  void SetScreenPosition(Vector2 pixels, Vector2 offset = {});
  // Points at the middle of a control.
  void SetScreenPosition(const SceneObject& control, Vector2 offset);
  RotationType GetRotationType() const { return rotationType; }
  void SetRotationType(RotationType type);
  void SetAnimationType(AnimationType type) { animationType = type; }
  void SetCargo(const CargoAssetConfiguration& look);

  Property<bool> cargoEnabled{this, "cargoEnabled"};
  Property<std::string> cargoSprite{this, "cargoSprite"};
  Property<std::string> cargoLogo{this, "cargoLogo"};
  Property<Color> cargoColor{this, "cargoColor"};

  void Describe(Members& m) override;
  void OnWrapped() override;
  void ModelUpdate(float deltaTime) override;

 private:
  Inject<ICameraTransformationProvider> cameraTransformationProvider;
  Inject<GameTime> time;
  LayoutRect* pointerGroup = nullptr;           // the pivot is placed on the target
  LayoutRect* pointerImageTransform = nullptr;  // moves within the group
  Vector2 restPosition;
  RotationType rotationType = RotationType::None;
  AnimationType animationType = AnimationType::None;
};
