/*
 * Fills a quest's reward entry from the reward's definition and the quest's state at that moment;
 * later changes of state do not reach it.
 */
#include "goals/events/SpecialEventQuestContexts.h"

#include "configuration/catalogue/CatalogueContexts.h"
#include "configuration/catalogue/OfferContextFactory.h"

SpecialEventQuestMenuEntryRewardContext::SpecialEventQuestMenuEntryRewardContext(RewardDefinition& reward,
                                                                                 QuestItem::QuestState quest)
    : RewardDefinitionContext(reward) {
  // The cast below inspects the replaced context, so this must come first.
  GainDefinition = OfferContextFactory::GetSpecificDefinitionContext(GainDefinition);
  if (const auto* booster = dynamic_cast<const BoosterDefinitionContext*>(GainDefinition.Get().get()))
    BoosterDurationInSeconds = booster->DurationInSeconds;
  IsCollected = quest == QuestItem::QuestState::Completed;
  ParentQuestState = quest;
}
