/*
 * Copies the contract's state and demand from the proxy into the panel's context, and turns a
 * click into a popup request. Quest signals refresh both parts, a poll every second refreshes only
 * the state, and progress signals update the amount between polls. RefreshState has to run before
 * RefreshDemand, which reads the IsRunning that it sets.
 */
#include "goals/contracts/HudShortTermContractHandler.h"

void HudShortTermContractHandler::Begin() {
  element->SelectShortTermContract = [this] { Select(); };
  connections += questStateChanged->Add([this](QuestItem&, QuestItem::QuestState) {
    RefreshState();
    RefreshDemand();
  });
  connections += progressChanged->Add([this](TaskComponentItemBase& task) {
    // The signal may also report tasks of other kinds, whose amounts must not appear here.
    if (dynamic_cast<TaskShortTermContractComponentItem*>(&task)) element->CurrentAmount = task.currentAmount;
  });
  RefreshState();
  RefreshDemand();
  connections += updates->Register([this](float) { RefreshState(); }, 1);
  Show();
}

void HudShortTermContractHandler::RefreshState() {
  element->AppearsFirstTime = profile->Profile()->taskFinishCargoComponentStates.empty();
  element->IsWaitingForAccept = contracts->IsContractWaitingForAccept();
  element->IsRunning = contracts->IsContractRunning();
  element->IsWaitingForCollectReward = contracts->IsContractWaitingForCollectReward();
  element->IsPanelActive = element->IsRunning || element->IsWaitingForCollectReward;
  if (element->IsPanelActive) element->CurrentAmount = contracts->GetCurrentAmount();
}

void HudShortTermContractHandler::RefreshDemand() {
  // Outside a run, the previous demand is left in place.
  if (!element->IsRunning) return;
  element->RequiredAmount = contracts->GetRequiredAmount();
  element->segmentType = contracts->GetRequiredSegmentType();
  const auto* look = cargoLooks->GetConfiguration(contracts->GetRequiredCargoType(), element->segmentType);
  if (!look) return;
  element->CargoSprite = look->bodyHorizontal;
  element->CargoSpriteColor = look->color;
  element->UseCargoLogo = !look->logo.empty();
  element->CargoLogoSprite = look->logo;
}

void HudShortTermContractHandler::Select() {
  if (contracts->IsContractWaitingForCollectReward())
    contracts->ExecuteWaitsForCollectRewardsSignal();
  else
    openPrompt->Dispatch();
}
