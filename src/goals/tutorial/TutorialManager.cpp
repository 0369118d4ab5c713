/*
 * Runs the tutorial as a chain of steps with a single live connection, `waiting`. Wait calls the
 * function that StepOf names for the state; it connects to a signal, or completes at once if the
 * goal is already met. Complete stores the next state and waits again, so several steps may pass
 * within one call. After Complete, `waiting` belongs to a later step and must not be assigned.
 */
#include "goals/tutorial/TutorialManager.h"

#include "base/Numbers.h"
#include "goals/tutorial/TutorialSteps.h"
#include "segments/trucks/ITruckModel.h"

namespace {

constexpr int lanesBeforeCrane = 3;
constexpr int lanesBeforeConveyor = 4;

}  // namespace

// ---- From step to step

TutorialState TutorialManager::GetState() const {
  // Without a profile the state is None, which allows early calls.
  const PlayerProfile* player = profile->Profile();
  return player ? player->tutorialState : TutorialState::None;
}

// Takes up the stored step again without announcing it, since the state doesn't change.
void TutorialManager::Start() { Wait(GetState()); }

// Wait() may complete further steps at once. Their changes are then announced before this one, so listeners should call
// GetState() instead of relying on the argument.
void TutorialManager::SetState(TutorialState state) {
  if (state == GetState()) return;
  // Stored before Wait, because a step that completes at once works out its successor from
  // GetState().
  profile->Profile()->tutorialState = state;
  Wait(state);
  stateChanged->Dispatch(state);
}

void TutorialManager::Wait(TutorialState state) {
  // Drops the old connection even if the new state has no wait function; otherwise the previous
  // step's signal could still advance the tutorial.
  waiting = {};
  if (const auto wait = StepOf(state).waitFor) (this->*wait)();
}

// Steps follow the numeric order of TutorialState, so a state with value 4 leads to 5. The enum's
// values must stay consecutive and in playing order.
void TutorialManager::Complete() { SetState(TutorialState(int(GetState()) + 1)); }

// ---- What they wait for

void TutorialManager::DropCargo() {
  waiting = cargoPlaced->Add([this](const CargoDeliverySignalParameters&) { Complete(); });
}

void TutorialManager::BuyLane() {
  waiting = lanePurchased->Add([this](auto&&...) { Complete(); });
}

void TutorialManager::AffordTruckUpgrade() {
  const auto test = [this] {
    if (playfield->GetTrucks().First([](const ITruckModel& truck) { return truck.CanUpgradeCargo(); })) Complete();
  };
  waiting = economySignals->MoneyGained.Add([test](const MoneyGainedSignalParameters&) { test(); });
  // Must follow the assignment: test() may complete the step and connect the next one, which a
  // later assignment would overwrite.
  test();
}

void TutorialManager::UpgradeTruck() {
  waiting = truckUpgraded->Add([this](auto&&...) {
    // Closes the screens before Complete, so this can't close anything that the next step opens.
    closeAllScreens->Dispatch();
    Complete();
  });
}

void TutorialManager::OwnThreeLanes() {
  // With 2 lanes the step goes on waiting; with 3 or more it completes at once.
  const auto test = [this] {
    if (playfield->TotalLaneCount() >= lanesBeforeCrane) Complete();
  };
  waiting = lanePurchased->Add([test](auto&&...) { test(); });
  test();
}

void TutorialManager::AffordCrane() {
  const auto test = [this] {
    // The price is looked up on each test, for the location that is active at that time.
    const double price = truckSegments->GetValue(0, 0, TruckSegmentConfigType::CraneUnlockCost, 1,
                                                 locations->ActiveLocationIndex(), LocationType::Generic);
    if (economy->CanAfford(Truncate(price))) Complete();
  };
  waiting = economySignals->MoneyGained.Add([test](const MoneyGainedSignalParameters&) { test(); });
  test();
}

void TutorialManager::BuyCrane() {
  waiting = cranePurchased->Add([this] {
    closeAllScreens->Dispatch();
    Complete();
  });
}

void TutorialManager::OwnFourLanes() {
  // The handler trusts the count sent with the signal, while the check below reads the playfield
  // for lanes bought earlier.
  waiting = laneCountChanged->Add([this](int lanes, bool, LocationType) {
    if (lanes >= lanesBeforeConveyor) Complete();
  });
  if (playfield->TotalLaneCount() >= lanesBeforeConveyor) Complete();
}

void TutorialManager::UpgradeConveyor() {
  waiting = conveyorUpgraded->Add([this](auto&&...) { Complete(); });
}

bool TutorialManager::AreBoostersSkipped() const {
  // A control value of 0 skips both booster steps, while 1 keeps them.
  return controls->GetControlValue(ControlTypes::TutorialVideoAdsSequenceAvailable, 0.f) < 0.0001f;
}

void TutorialManager::BoostProfit() {
  // Returns before connecting, as Complete() has already set `waiting` for what comes next.
  if (AreBoostersSkipped() || profile->Profile()->doubleBoosterUsed) return Complete();
  // The signal's argument is ignored: any change of the booster state completes the step.
  waiting = boostersChanged->Add([this](bool) { Complete(); });
}

void TutorialManager::BoostSpeed() {
  if (AreBoostersSkipped() || profile->Profile()->speedBoosterUsed) return Complete();
  waiting = speedBoosterStarted->Add([this] { Complete(); });
}

void TutorialManager::OpenTrainStation() {
  // Opening the unlock screen is enough, the station needn't be bought. If one is already
  // unlocked, the check below completes the step without the screen.
  waiting = trainUnlockOpened->Add([this](auto&&...) { Complete(); });
  if (playfield->GetFirstUnlocked(SegmentType::TrainStation, locations->ActiveLocationIndex())) Complete();
}
