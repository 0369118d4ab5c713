/*
 * Declares the quest proxy, which reads quests through the item manager but leaves creating and
 * deleting them to signals.
 */
#pragma once
#include <map>

#include "architecture/items/IItemManager.h"
#include "goals/events/ISpecialEventQuestProxy.h"
#include "goals/quests/QuestSignals.h"

class SpecialEventQuestProxy final : public ISpecialEventQuestProxy {
 public:
  const std::vector<QuestDefinition*>& GetEventQuestDefinitions(const SpecialEventDefinition& event) override;
  std::vector<QuestItem*> GetEventQuestItems(const SpecialEventDefinition& event) override;
  QuestItem* GetRunningQuestItem(const SpecialEventDefinition& event) override;
  void RequestOrCreateActiveQuestItem(SpecialEventItem& event,
                                      const std::function<void(QuestItem* quest)>& callback) override;
  bool IsSpecialEventQuest(const QuestDefinition& quest) const override;

 private:
  /* Walks the whole catalogue, so callers should use GetEventQuestDefinitions, which stores the
     result. */
  std::vector<QuestDefinition*> FindChain(const SpecialEventDefinition& event) const;

  Inject<IItemManager> items;
  Inject<CreateQuestSignal> createQuest;
  Inject<DeleteQuestAndTasksSignal> deleteQuest;
  /* Keyed by the definition's address, and never cleared here: a chain once found stays as it is. */
  std::map<const SpecialEventDefinition*, std::vector<QuestDefinition*>> chains;
};
