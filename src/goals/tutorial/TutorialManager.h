#pragma once
#include "configuration/IControlConfiguration.h"
#include "configuration/ITruckSegmentConfiguration.h"
#include "economy/BoosterSignals.h"
#include "economy/EconomySignals.h"
#include "economy/IEconomyController.h"
#include "playfield/DeliverySignals.h"
#include "playfield/ILocationMediator.h"
#include "playfield/IPlayfieldQuery.h"
#include "profile/IProfileModel.h"
#include "runtime/ITutorialManager.h"
#include "runtime/ScreenSignals.h"
#include "segments/machines/MachineSignals.h"
#include "segments/train/TrainSignals.h"
#include "segments/trucks/TruckSignals.h"

// Leads the player through the tutorial: waits until the goal of the current step is reached, then goes on to the next
// one. The current step is stored in the profile. GetState() may be called while the playfield is still being built,
// but nothing is waited for until Start().
class TutorialManager final : public ITutorialManager {
 public:
  TutorialState GetState() const override;
  void ForceComplete() override { SetState(TutorialState::Completed); }

  // Must be called once, when the playfield and the economy are ready. Skips steps whose goal is already reached.
  void Start();

  // Wait for the goals of the steps, see TutorialSteps.h. Each may complete its step before it returns.
  void DropCargo();
  void BuyLane();
  void AffordTruckUpgrade();
  void UpgradeTruck();
  void OwnThreeLanes();
  void AffordCrane();
  void BuyCrane();
  void OwnFourLanes();
  void UpgradeConveyor();
  void BoostProfit();
  void BoostSpeed();
  void OpenTrainStation();

 private:
  void SetState(TutorialState state);
  void Wait(TutorialState state);
  void Complete();
  bool AreBoostersSkipped() const;

  Inject<IProfileModel> profile;
  Inject<TutorialStateChangedSignal> stateChanged;
  Inject<IPlayfieldQuery> playfield;
  Inject<ILocationMediator> locations;
  Inject<IEconomyController> economy;
  Inject<IControlConfiguration> controls;
  Inject<ITruckSegmentConfigurationDictionary> truckSegments;
  Inject<CloseAllUiScreensSignal> closeAllScreens;

  Inject<IEconomySignals> economySignals;
  Inject<TruckCargoPlacedManualSignal> cargoPlaced;
  Inject<TruckLanePurchasedSignal> lanePurchased;
  Inject<TruckLaneCountChangedSignal> laneCountChanged;
  Inject<TruckUpgradedSignal> truckUpgraded;
  Inject<CranePurchasedSignal> cranePurchased;
  Inject<ConveyorUpgradedSignal> conveyorUpgraded;
  Inject<BoosterMultiplierStateChangedSignal> boostersChanged;
  Inject<StartSpeedBoosterSignal> speedBoosterStarted;
  Inject<OpenTrainSegmentUnlockScreenSignal> trainUnlockOpened;

  Connection waiting;  // waits for the goal of the current step
};
