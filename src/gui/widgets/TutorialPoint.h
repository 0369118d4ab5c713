#pragma once
#include "base/Context.h"
#include "engine/Scene.h"

// The places that the tutorial's hand can point at. A control of a screen also shows that the screen is open.
enum class TutorialPointType {
  None,
  LanePurchaseButton,
  TruckCargoUpgradeButton,
  TruckCargoUpgradeExitButton,
  CranePurchaseButton,
  ConveyorMenuButton,  // on the playfield: the belt of the first truck area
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

// Keeps track of the tutorial points that exist.
class ITutorialPointRegistry {
 public:
  virtual ~ITutorialPointRegistry() = default;
  // Registers a point. If there already is a point of this type, that one stays.
  virtual void Register(TutorialPoint& point, TutorialPointType type) = 0;
  // Removes the point of this type, even if another object has registered it. So a template that is used several times
  // must not contain a point.
  virtual void DeRegister(TutorialPointType type) = 0;
};

// Finds tutorial points for hints.
class ITutorialPointProvider {
 public:
  virtual ~ITutorialPointProvider() = default;
  virtual bool IsPointAvailable(TutorialPointType type) const = 0;
  // Returns the object with the point, or nullptr.
  virtual SceneObject* GetTransform(TutorialPointType type) const = 0;
};

// Marks the control or object that contains it:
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

// Registers the components, and binds one registry for all contexts. Tests of screens with tutorial points need only
// this part of the tutorial.
class TutorialPointsConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
