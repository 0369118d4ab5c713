#pragma once
#include "app/Game.h"
#include "architecture/items/IItemManager.h"
#include "engine/Clock.h"
#include "goals/contracts/IShortTermContractsProxy.h"
#include "goals/contracts/ShortTermContractSignals.h"
#include "goals/quests/IQuestsController.h"
#include "goals/quests/QuestSignals.h"

// Lets the functions below take a Player as well as a Game.
inline Game& GameOf(Game& game) { return game; }
template <class Somebody>
Game& GameOf(Somebody& player) {
  return *player.game;
}

// Gives the player a contract in the given state, as if the player had come that far with it.
template <class Somebody>
void HaveContract(Somebody& player, QuestItem::QuestState state) {
  using enum QuestItem::QuestState;
  Context& playfield = GameOf(player).Playfield();
  const auto contracts = playfield.Get<IShortTermContractsProxy>();
  QuestItem* contract = contracts->GetCurrentContractItem();
  if (!contract || contract->state == Completed || contract->state > state) {
    if (contract && contract->state != Completed) playfield.Get<DeleteQuestAndTasksSignal>()->Dispatch(*contract);
    playfield.Get<CreateQuestSignal>()->Dispatch(contracts->GetContractDefinition(), {});
    contract = contracts->GetCurrentContractItem();
  }
  if (contract->state < state) playfield.Get<AcceptQuestSignal>()->Dispatch(*contract);
  if (contract->state < state) playfield.Get<IQuestsController>()->FinishTasks(*contract);
  if (contract->state != state) throw std::logic_error("The contract does not come to " + std::string(ToName(state)));
}

// Gives the player a challenge that has just begun, with nine rivals ahead.
template <class Somebody>
void HaveChallenge(Somebody& player) {
  Game& game = GameOf(player);
  const auto items = game.Playfield().Get<IItemManager>();
  const IDefinitionManager& catalogue = items->Definitions();
  auto* definition = catalogue.GetDefinitions<ContractChallengeDataDefinition>().First();
  auto& data = items->GetOrCreate<ContractChallengeDataItem>(definition);
  data.startTicks = game.clock.Ticks();
  data.endTicks = data.startTicks + 46 * 3700 * IClock::ticksPerSecond;
  int32_t number = 0;
  for (auto* rival : catalogue.GetDefinitions<ContractChallengeBotDefinition>()) {
    auto& bot = items->GetOrCreate<ContractChallengeBotItem>(rival);
    bot.nameIndex = ++number;
    bot.score = bot.nextScore = 1000 - 15 * number;
  }
}
