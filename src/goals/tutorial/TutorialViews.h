#pragma once
#include <string>
#include <vector>

#include "architecture/CanvasMV.h"
#include "configuration/IControlConfiguration.h"
#include "engine/GameTime.h"
#include "engine/LayoutRect.h"
#include "engine/Scene.h"
#include "playfield/camera/ICameraTransformationProvider.h"

// The canvases for hints of the tutorial. They are in front of everything else and never take a touch. Distances are in
// canvas units, so that hints look the same on every screen.

enum class TutorialSide { Left, Right };

// The speech bubble of the tutorial's character.
class TutorialMessengerMV final : public CanvasMV {
 public:
  enum class PositionType { None, Default, Top };
  void Set(std::string text, TutorialSide side, PositionType position);

  Property<std::string> messageString{this, "messageString"};

  void Describe(Members& m) override;
  void ModelUpdate(float) override {}

 private:
  Inject<IControlConfiguration> configuration;
  LayoutRect* defaultPositionPoint = nullptr;  // only their heights are used, for the speech bubbles
  LayoutRect* topPositionPoint = nullptr;
  LayoutRect* messageGroupLeft = nullptr;
  LayoutRect* messageGroupRight = nullptr;
  LayoutRect* oldTutorialVariant = nullptr;
};

// Darkens the whole screen except for a round opening in the middle of its object.
class TutorialMask final : public Element {
 public:
  static constexpr bool ownObject = true;
  using Companion = LayoutRect;
  void Draw(IRenderer& renderer, const Placement& placement) override;
};

// Highlights a place with the mask. When the target moves, the mask fades out, jumps there and fades in again.
class TutorialCircleOverlayMV final : public CanvasMV {
 public:
  static constexpr float MaxAlpha = 0.45f;
  static constexpr float AlphaAnimationSpeed = 3.5f;
  enum class TargetingMode { WorldSpace, ScreenSpace };

  bool OverlayEnabled = false;
  // `size` is the scale of the opening: in units of the playfield for WorldSpace, in hundreds of canvas units for
  // ScreenSpace. Both look about the same.
  void SetTargetPosition(Vector3 position, TargetingMode mode, float size);
  // Targets the middle of a control.
  void SetTargetPosition(const SceneObject& control, float size, Vector2 offset = {});
  float Alpha() const { return alpha; }
  Vector2 ScreenPosition() const { return pointerGroup->ScreenPosition(); }

  void Describe(Members& m) override;
  void ModelUpdate(float deltaTime) override;
  void Enabled() override { Object().SetActive(true); }
  void Disabled() override { SetAlpha(0); }

 private:
  void SetAlpha(float value);
  float UnitOfPlayfield() const;

  Inject<ICameraTransformationProvider> cameraTransformationProvider;
  LayoutRect* pointerGroup = nullptr;
  LayoutRect* images = nullptr;
  Vector3 targetPosition;
  TargetingMode targetMode = TargetingMode::WorldSpace;
  float targetSize = 1;
  // The place where the mask is shown now
  TargetingMode mode = TargetingMode::WorldSpace;
  Vector3 worldPosition;
  float size = 1;
  float alpha = 0;
};

// The portrait of the character who speaks.
class TutorialCharacterMV final : public CanvasMV {
 public:
  enum class CharacterType { Male, Female };
  enum class Position { Lower, Upper };
  void Set(CharacterType type, TutorialSide side, Position position);

  void Describe(Members& m) override;
  void ModelUpdate(float) override {}
  void Enabled() override;

 private:
  Inject<IControlConfiguration> configuration;
  std::vector<SceneObject*> characterImagesMale;
  std::vector<SceneObject*> characterImagesFemale;
  LayoutRect* leftGroup = nullptr;
  LayoutRect* rightGroup = nullptr;
};
