#pragma once
#include "architecture/items/IOfferController.h"
#include "architecture/items/OfferItemsCollectionContext.h"
#include "configuration/catalogue/BookingSignals.h"
#include "economy/IEconomyController.h"
#include "economy/IIdleEconomyManager.h"
#include "economy/ISkillProvider.h"
#include "engine/ITexts.h"
#include "gui/ScreenMV.h"
#include "gui/widgets/StatUpgradeMV.h"
#include "playfield/ILocationMediator.h"
#include "segments/machines/ICraneModel.h"
#include "segments/machines/screens/DriverInfoMV.h"

struct CraneUpgradeScreenContext final : OfferItemsCollectionContext {
  Property<bool> UpgradeMenuEnabled{this, "UpgradeMenuEnabled"};
  Property<bool> PurchaseMenuEnabled{this, "PurchaseMenuEnabled"};
  Property<bool> PrerequisitesMenuEnabled{this, "PrerequisitesMenuEnabled"};
  Action Close{this, "Close"};
};

// The screen that sells any crane of the game, and then the crane's speed levels. While the player's hub is too small
// for a crane, it tells what is missing.
class CraneUpgradeScreenMV final : public ScreenMV {
 public:
  Property<std::string> driverName{this, "driverName"};
  Property<std::string> trucksConditionString{this, "trucksConditionString"};
  Property<std::string> lanesConditionSting{this, "lanesConditionSting"};
  Property<bool> isCraneDisabledByUser{this, "isCraneDisabledByUser"};
  Action SwitchCrane{this, "SwitchCrane", [this] { SwitchCraneOnOff(); }};

  void AttachToCrane(ICraneModel& shown);

  void Describe(Members& m) override;
  void Created() override;
  void Start() override;
  void ModelUpdate(float deltaTime) override;

 private:
  void ShowTexts();
  void ShowMenu();
  void BuyCrane(const OfferItemContext& selected);
  void BuySpeed();
  void SwitchCraneOnOff();
  int64_t SpeedCost(int level) const;
  double SpeedAt(int level) const;
  double IdleGainAt(int level) const;

  Inject<IEconomyController> economy;
  Inject<IIdleEconomyManager> idleEconomy;
  Inject<ISkillProvider> skills;
  Inject<ILocationMediator> locations;
  Inject<IOfferController> offerController;
  Inject<ItemsStockChangedSignal> stockChanged;
  Inject<ITexts> texts;

  StatUpgradeMV* speedStat = nullptr;
  DriverInfoMV* driverPanel = nullptr;
  std::shared_ptr<CraneUpgradeScreenContext> menu;
  Handle<ICraneModel> crane;  // segments, and with them their cranes, can be made anew at any time
};
