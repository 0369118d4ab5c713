/*
 * Puts the quests of an event in order and finds the one whose turn it is. FindChain builds the
 * order from the catalogue, and GetEventQuestDefinitions keeps it per event for the other methods
 * to walk along. RequestOrCreateActiveQuestItem prefers a running quest, then the first unfinished
 * one, and creates an item where the chain reaches a quest without one.
 */
#include "goals/events/SpecialEventQuestProxy.h"

#include <algorithm>

#include "architecture/items/IDefinitionManager.h"
#include "base/Log.h"

const std::vector<QuestDefinition*>& SpecialEventQuestProxy::GetEventQuestDefinitions(
    const SpecialEventDefinition& event) {
  // An empty result is not kept as final: the search is repeated on the next call. References into
  // the map stay valid when other events are added.
  auto& chain = chains[&event];
  if (chain.empty()) chain = FindChain(event);
  return chain;
}

// The `sortIndex` of a quest is the id of the quest before it, or -1 for the first one.
std::vector<QuestDefinition*> SpecialEventQuestProxy::FindChain(const SpecialEventDefinition& event) const {
  // Keyed by the id of the preceding quest. If two quests name the same predecessor, the first one
  // listed is kept.
  std::map<int64_t, QuestDefinition*> followers;
  for (QuestDefinition* quest : items->Definitions().GetDefinitions<QuestDefinition>())
    if (quest->ContainsOwner(event)) followers.try_emplace(quest->sortIndex, quest);
  std::vector<QuestDefinition*> chain;
  // Quests 10 (sortIndex -1), 11 (sortIndex 12) and 12 (sortIndex 10) give the order 10, 12, 11.
  // Erasing each quest once it is taken also ends the loop if ids refer back to each other.
  for (auto next = followers.find(-1); next != followers.end(); next = followers.find(chain.back()->id)) {
    chain.push_back(next->second);
    followers.erase(next);
  }
  if (!followers.empty())
    LogError("SpecialEventQuestProxy: Not all event quest definitions could be found by their SortIndex!");
  return chain;
}

std::vector<QuestItem*> SpecialEventQuestProxy::GetEventQuestItems(const SpecialEventDefinition& event) {
  std::vector<QuestItem*> quests;
  for (const QuestDefinition* definition : GetEventQuestDefinitions(event))
    if (auto* quest = items->GetItem<QuestItem>(definition)) quests.push_back(quest);
  return quests;
}

QuestItem* SpecialEventQuestProxy::GetRunningQuestItem(const SpecialEventDefinition& event) {
  const auto quests = GetEventQuestItems(event);
  const auto running =
      std::find_if(quests.begin(), quests.end(), [](const QuestItem* quest) { return quest->IsRunning(); });
  return running == quests.end() ? nullptr : *running;
}

void SpecialEventQuestProxy::RequestOrCreateActiveQuestItem(SpecialEventItem& event,
                                                            const std::function<void(QuestItem* quest)>& callback) {
  QuestItem* running = GetRunningQuestItem(*event.Definition());
  if (running) {
    // A save may contain several running quests. The later ones are deleted, and created again when their turn comes.
    for (QuestItem* quest : GetEventQuestItems(*event.Definition()))
      if (quest != running && quest->IsRunning()) {
        LogError("SpecialEventQuestProxy: More than 1 event quests are running!");
        // The loop walks a separate list of pointers, so removing an item elsewhere does not
        // disturb it.
        deleteQuest->Dispatch(*quest);
      }
    return callback(running);
  }
  for (QuestDefinition* next : GetEventQuestDefinitions(*event.Definition())) {
    auto* quest = items->GetItem<QuestItem>(next);
    if (!quest) return createQuest->Dispatch(*next, [&callback](QuestItem& created) { callback(&created); });
    if (!quest->IsFinished()) return callback(quest);
  }
  // Reached when every quest is finished, and also when the chain is empty.
  callback(nullptr);
}

bool SpecialEventQuestProxy::IsSpecialEventQuest(const QuestDefinition& quest) const {
  const auto* owners = quest.GetEntityComponent<OwnerComponentDefinition>();
  return owners && !owners->GetOwnerDefinitionId<SpecialEventDefinition>().empty();
}
