#pragma once
#include "economy/IEconomyController.h"
#include "engine/ITexts.h"
#include "gui/ScreenMV.h"
#include "gui/widgets/StatUpgradeMV.h"
#include "segments/machines/IConveyorManager.h"

// The screen that sells the speed levels of any conveyor belt.
class ConveyorScreenMV final : public ScreenMV {
 public:
  Property<std::string> WorkerName{this, "WorkerName"};
  Action Close{this, "Close", [this] { CloseWindow(); }};

  void AttachTo(IUpgradeableConveyorEntity& shown);

  void Describe(Members& m) override { m("speedStat", speedStat); }
  void Start() override;
  void ModelUpdate(float deltaTime) override;

 private:
  void ShowWorkerName();
  void BuySpeed();

  Inject<IEconomyController> economy;
  Inject<ITexts> texts;
  StatUpgradeMV* speedStat = nullptr;
  Handle<IUpgradeableConveyorEntity> conveyor;  // segments, and with them their belts, can be made anew at any time
};
