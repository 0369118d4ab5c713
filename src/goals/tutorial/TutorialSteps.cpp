/*
 * Pairs each tutorial state with the function that waits for its goal and the function that draws
 * its hints, so that progress and hints are both driven from one table.
 */
#include "goals/tutorial/TutorialSteps.h"

#include "goals/tutorial/TutorialManager.h"
#include "goals/tutorial/TutorialUIOverlayManager.h"

const TutorialStep& StepOf(TutorialState state) {
  using enum TutorialState;
  using Manager = TutorialManager;
  using Hints = TutorialUIOverlayManager;
  // Rows must stand in the order of the enum's values, because the lookup uses the state as an
  // index and doesn't compare it with the state stored in the row.
  static constexpr TutorialStep steps[] = {
      {None, nullptr, nullptr},
      {CargoDrag, &Manager::DropCargo, &Hints::ShowCargoDrag},
      {LanePurchase, &Manager::BuyLane, &Hints::ShowLanePurchase},
      {CargoDragSecond, &Manager::DropCargo, &Hints::ShowCargoDragSecond},
      {GatherMoneyForTruckUpgrade, &Manager::AffordTruckUpgrade, &Hints::ShowGatherMoneyForTruckUpgrade},
      {TruckUpgrade, &Manager::UpgradeTruck, &Hints::ShowTruckUpgrade},
      {BuyLanesUntilCanBuyCrane, &Manager::OwnThreeLanes, &Hints::ShowBuyLanes},
      {GatherMoneyUntilCanBuyCrane, &Manager::AffordCrane, &Hints::ShowGatherMoneyForCrane},
      {CranePurchase, &Manager::BuyCrane, &Hints::ShowCranePurchase},
      {WaitForForthLaneUnlock, &Manager::OwnFourLanes, nullptr},
      {ConveyorUpgrade, &Manager::UpgradeConveyor, &Hints::ShowConveyorUpgrade},
      {DoubleBooster, &Manager::BoostProfit, &Hints::ShowDoubleBooster},
      {SpeedBooster, &Manager::BoostSpeed, &Hints::ShowSpeedBooster},
      {TrainStationVisible, &Manager::OpenTrainStation, &Hints::ShowTrainStation},
      {Completed, nullptr, nullptr},
  };
  // Catches a row that is missing or added, but not two rows that have changed places.
  static_assert(std::size(steps) == size_t(TypeCount));
  // TypeCount isn't a valid argument, as it would read past the last row.
  return steps[size_t(state)];
}
