#pragma once
#include "FullHub.h"
#include "Player.h"
#include "architecture/items/IItemManager.h"
#include "engine/Clock.h"
#include "goals/contracts/IShortTermContractsProxy.h"
#include "goals/contracts/ShortTermContractSignals.h"
#include "goals/quests/IQuestsController.h"
#include "goals/quests/QuestSignals.h"

// Lets the player have a contract that is in a state: as if he had come as far with it.
inline void HaveContract(Player& player, QuestItem::QuestState state) {
  using enum QuestItem::QuestState;
  const auto contracts = player.Get<IShortTermContractsProxy>();
  QuestItem* contract = contracts->GetCurrentContractItem();
  if (!contract || contract->state == Completed || contract->state > state) {
    if (contract && contract->state != Completed) player.Get<DeleteQuestAndTasksSignal>()->Dispatch(*contract);
    player.Get<CreateQuestSignal>()->Dispatch(contracts->GetContractDefinition(), {});
    contract = contracts->GetCurrentContractItem();
  }
  ASSERT_TRUE(contract);
  if (contract->state < state) player.Get<AcceptQuestSignal>()->Dispatch(*contract);
  if (contract->state < state) player.Get<IQuestsController>()->FinishTasks(*contract);
  ASSERT_EQ(contract->state, state);
}

// A challenge that has just begun, with nine rivals ahead of the player.
inline void HaveChallenge(Player& player) {
  const auto items = player.Get<IItemManager>();
  const IDefinitionManager& catalogue = items->Definitions();
  auto* definition = catalogue.GetDefinitions<ContractChallengeDataDefinition>().First();
  auto& data = items->GetOrCreate<ContractChallengeDataItem>(definition);
  data.startTicks = player.game->clock.Ticks();
  data.endTicks = data.startTicks + 46 * 3700 * IClock::ticksPerSecond;
  int32_t number = 0;
  for (auto* rival : catalogue.GetDefinitions<ContractChallengeBotDefinition>()) {
    auto& bot = items->GetOrCreate<ContractChallengeBotItem>(rival);
    bot.nameIndex = ++number;
    bot.score = bot.nextScore = 1000 - 15 * number;
  }
}
