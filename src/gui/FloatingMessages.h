#pragma once
#include <vector>

#include "architecture/CanvasMV.h"
#include "configuration/ILocalizationController.h"
#include "economy/EconomySignals.h"
#include "engine/PictureNames.h"
#include "playfield/PlayfieldSignals.h"
#include "playfield/camera/ICameraTransformationProvider.h"
#include "runtime/ScreenSignals.h"

struct FloatingMessageContext : BindingContext {
  Property<std::string> Text{this, "Text"};
  Property<std::string> Picture{this, "Picture"};  // empty: no picture
};

// A short text that rises from a place on the playfield, grows, and fades away. Stays over this place when the camera
// moves.
class FloatingMessageInstance final : public Component {
 public:
  static constexpr float Duration = 1.7f;  // seconds
  static constexpr float YMax = 0.4f;      // how far the text rises, in playfield units; also the share it grows

  void Describe(Members& m) override { m("OriginOffset", OriginOffset); }
  void Created() override;
  // Shows the text at `place`, or near it where it would overlap one of `others`, the price of a lane, or the HUD.
  void Initialize(Vector2 place, const std::string& text, const std::string& picture,
                  const std::vector<FloatingMessageInstance*>& others);
  void LateUpdate(float delta) override { Step(delta); }
  void End() { time = Duration; }
  bool ReadyForDestroy() const { return time >= Duration; }

 private:
  std::vector<Rectangle> Obstacles(const std::vector<FloatingMessageInstance*>& others) const;
  void FindRoom(const std::vector<Rectangle>& obstacles);
  Vector2 BesideHud(Vector2 place) const;
  void Step(float delta);
  float Risen() const;
  Rectangle CoveredSoFar() const;  // in units of the playfield

  Inject<ICameraTransformationProvider> camera;
  std::shared_ptr<FloatingMessageContext> context;
  Vector2 OriginOffset{0, 0.5f};
  Vector2 origin;
  Vector2 size;  // in units of the playfield
  float time = 0;
};

// Shows earned money at the place where it was earned. Messages that have faded away are reused.
class FloatingMessageOverlayMV final : public CanvasMV {
 public:
  void Start() override;
  void ModelUpdate(float deltaTime) override;

 private:
  void OnMoneyGained(const MoneyGainedSignalParameters& gain);
  void CreateFloatingMessage(Vector2 place, const std::string& text, const std::string& picture);
  bool CanBeSeen(Vector2 place) const;

  Inject<ICameraTransformationProvider> camera;
  Inject<ILocalizationController> localization;
  Inject<IEconomySignals> economy;
  Inject<SpawnFloatingMessageSignal> spawn;
  Inject<ActiveLocationChangedSignal> locationChanged;
  Inject<StringToSpriteConfigurationCollection> resourceSprites;

  std::vector<FloatingMessageInstance*> activeFloatingMessages;
  std::vector<FloatingMessageInstance*> inactiveFloatingMessages;
};
