#pragma once
#include <string>
#include <vector>

#include "architecture/CanvasMV.h"
#include "configuration/IControlConfiguration.h"
#include "engine/GameTime.h"
#include "engine/LayoutRect.h"
#include "engine/Scene.h"
#include "playfield/camera/ICameraTransformationProvider.h"

// The canvases that hints are made of. They stand in front of everything and never take a touch. Distances are in units
// of a canvas, so that they look the same on every screen.

enum class TutorialSide { Left, Right };

// What the character says.
class TutorialMessengerMV final : public CanvasMV {
 public:
  enum class PositionType { None, Default, Top };
  void Set(std::string text, TutorialSide side, PositionType position);

  Property<std::string> messageString{this, "messageString"};

  void Describe(Members& m) override;
  void ModelUpdate(float) override {}

 private:
  Inject<IControlConfiguration> configuration;
  LayoutRect* defaultPositionPoint = nullptr;  // their heights are those of the bubbles
  LayoutRect* topPositionPoint = nullptr;
  LayoutRect* messageGroupLeft = nullptr;
  LayoutRect* messageGroupRight = nullptr;
  LayoutRect* oldTutorialVariant = nullptr;
};

// Darkens the whole screen but for a round opening in the middle of its object.
class TutorialMask final : public Element {
 public:
  static constexpr bool ownObject = true;
  using Companion = LayoutRect;
  void Draw(IRenderer& renderer, const Placement& placement) override;
};

// Leads the eye to a place. When the target moves, the mask fades out, jumps there, and fades in again.
class TutorialCircleOverlayMV final : public CanvasMV {
 public:
  static constexpr float MaxAlpha = 0.45f;
  static constexpr float AlphaAnimationSpeed = 3.5f;
  enum class TargetingMode { WorldSpace, ScreenSpace };

  bool OverlayEnabled = false;
  // The size is that of the opening: in units of the playfield, or in hundreds of the canvas, which are about the same.
  void SetTargetPosition(Vector3 position, TargetingMode mode, float size);
  // At the middle of a control.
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
  // Where it is seen now
  TargetingMode mode = TargetingMode::WorldSpace;
  Vector3 worldPosition;
  float size = 1;
  float alpha = 0;
};

// Who speaks.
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
