/*
 * Pays each finished quest of the running event and moves on to the next. A quest that changes to
 * Yield goes to Complete, which pays it, announces it and calls StartNextQuest; that asks the
 * quest proxy for the quest whose turn it is and accepts it, or completes it at once if it is
 * already in Yield. When the chain has no quest left, the building is unlocked instead.
 */
#include "goals/events/SpecialEventQuestController.h"

#include <algorithm>

#include "base/Log.h"
#include "configuration/catalogue/WorldDefinitions.h"

using enum QuestItem::QuestState;

void SpecialEventQuestController::Initialize() {
  connections += questChanged->Add([this](QuestItem& quest, QuestItem::QuestState) {
    if (quest.state == Yield && quests->IsSpecialEventQuest(*quest.Definition())) Complete(quest);
  });
  connections += eventStarted->Add([this](SpecialEventItem&) { StartNextQuest(); });
  Guarded("SpecialEventQuestController", [this] { StartNextQuest(); });
}

// The current quest may already be in Yield, from before this controller listened to changes.
void SpecialEventQuestController::StartNextQuest() {
  SpecialEventItem* event = events->RunningEvent();
  if (!event) return;
  quests->RequestOrCreateActiveQuestItem(*event, [this, event](QuestItem* quest) {
    if (!quest)
      unlockBuilding->Dispatch(*event, WorldMapBuilding::TropicalIsland);
    else if (quest->state == Yield)
      Complete(*quest);
    else if (!quest->IsRunning())
      accept->Dispatch(*quest);
  });
}

// Everything happens in one frame, so that a save contains either both the completed quest and its rewards, or neither.
void SpecialEventQuestController::Complete(QuestItem& quest) {
  Pay(quest);
  complete->Dispatch(quest);
  questFinished->Dispatch(quest);
  // Must follow the complete signal: a quest still in Yield would be handed back by the proxy and
  // paid a second time.
  StartNextQuest();
}

void SpecialEventQuestController::Pay(const QuestItem& quest) {
  const QuestDefinition& definition = *quest.Definition();
  if (SpecialEventItem* event = events->RunningEvent()) {
    const auto& chain = quests->GetEventQuestDefinitions(*event->Definition());
    // Counted from 1, like mainRewardQuestLevel: the third quest has index 2 and place 3.
    const auto place = std::find(chain.begin(), chain.end(), &definition) - chain.begin() + 1;
    if (place == event->Definition()->mainRewardQuestLevel) event->mainRewardAchieved = true;
  }
  const auto* offers = definition.GetEntityComponent<QuestRewardsComponentDefinition>();
  if (!offers) return;
  std::vector<GoalRewards::Collected> collected;
  std::optional<Vector2> landmarkPlace;
  for (OfferDefinition* offer : offers->offerDefinitions) {
    const auto paid = rewards->Pay(*offer, PurchaseType::Quest);
    if (!paid) continue;
    collected.push_back(paid);
    for (const RewardDefinition* reward : offer->ExecutedRewards())
      if (const auto* landmark = dynamic_cast<LandmarkWorldMapDefinition*>(reward->gainDefinition))
        landmarkPlace = landmark->worldMapDisplace;
  }
  // Drops the connections that have ended, so that the list does not grow with every quest.
  std::erase_if(reveals, [](const Connection& reveal) { return !reveal; });
  // The callback runs after this method has returned, so it holds copies of the local lists.
  reveals.push_back(updates->Register([=, this](float) { ShowRewards(collected, landmarkPlace); }, 0, rewardDelay, 1));
}

void SpecialEventQuestController::ShowRewards(const std::vector<GoalRewards::Collected>& collected,
                                              std::optional<Vector2> landmarkPlace) {
  for (const auto& paid : collected) rewards->ShowCollected(paid);
  if (landmarkPlace) slideMap->Dispatch(*landmarkPlace);
}
