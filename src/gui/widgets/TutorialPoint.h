#pragma once
#include "base/Context.h"
#include "engine/Scene.h"

// What the tutorial's hand can point to. A screen's control also tells that the screen is open.
enum class TutorialPointType {
  None,
  LanePurchaseButton,
  TruckCargoUpgradeButton,
  TruckCargoUpgradeExitButton,
  CranePurchaseButton,
  ConveyorMenuButton,  // in the world: the belt of the first truck area
  ConveyorUpgradeButton,
  SpeedBoosterPopButton,
  SpeedBoosterActivateButton,
  DoubleBoosterPopButton,
  DoubleBoosterActivateButton,
  TrainUnlockButton,
  CraneUpgradeButton,
  SubscriptionPurchaseButton,
  LanePurchaseCloseButton,
  SettingsExitButton,
  LaneMenuButton,
  TruckUnlockButton
};

class TutorialPoint;

// Where points say that they are there.
class ITutorialPointRegistry {
 public:
  virtual ~ITutorialPointRegistry() = default;
  // The first one of a type stays.
  virtual void Register(TutorialPoint& point, TutorialPointType type) = 0;
  // Whichever of the type is gone, the type is: so no template that is used twice may carry a point.
  virtual void DeRegister(TutorialPointType type) = 0;
};

// Where hints find them.
class ITutorialPointProvider {
 public:
  virtual ~ITutorialPointProvider() = default;
  virtual bool IsPointAvailable(TutorialPointType type) const = 0;
  // The object that carries the point, or nothing.
  virtual SceneObject* GetTransform(TutorialPointType type) const = 0;
};

// Marks the control or object that carries it:
//
//   <Button ...><TutorialPoint tutorialPointType="SettingsExitButton"/></Button>
//   belt.Add<TutorialPoint>().tutorialPointType = TutorialPointType::ConveyorMenuButton;
class TutorialPoint final : public Component {
 public:
  TutorialPointType tutorialPointType = TutorialPointType::None;

  bool IsAvailable() const { return IsActive(); }

  void Describe(Members& m) override { m("tutorialPointType", tutorialPointType); }
  void Enabled() override { registry->Register(*this, tutorialPointType); }
  void Disabled() override { registry->DeRegister(tutorialPointType); }

 private:
  Inject<ITutorialPointRegistry> registry;
};

// Marks a control inside a shared part, from the template that uses the part:
//
//   <TutorialMark control="Card/Window/Head/Close" tutorialPointType="SettingsExitButton"/>
class TutorialMark final : public Component {
 public:
  void Describe(Members& m) override {
    m("control", control);
    m("tutorialPointType", tutorialPointType);
  }
  void Created() override {
    if (control) control->Add<TutorialPoint>().tutorialPointType = tutorialPointType;
  }

 private:
  SceneObject* control = nullptr;
  TutorialPointType tutorialPointType = TutorialPointType::None;
};

// The components, and the one registry of all contexts. Tests of screens that carry points need no more of the
// tutorial.
class TutorialPointsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
