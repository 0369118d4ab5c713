#pragma once
#include <functional>
#include <vector>

class QuestDefinition;
class QuestItem;
class SpecialEventDefinition;
class SpecialEventItem;

// The quests of a special event, which are given one after the other.
class ISpecialEventQuestProxy {
 public:
  virtual ~ISpecialEventQuestProxy() = default;

  // The whole chain, in its order.
  virtual const std::vector<QuestDefinition*>& GetEventQuestDefinitions(const SpecialEventDefinition& event) = 0;
  // Those of it that were given already, in the same order.
  virtual std::vector<QuestItem*> GetEventQuestItems(const SpecialEventDefinition& event) = 0;
  // The one that runs; none between two of them.
  virtual QuestItem* GetRunningQuestItem(const SpecialEventDefinition& event) = 0;
  // The one to work on. Calls back with none when the whole chain is done.
  virtual void RequestOrCreateActiveQuestItem(SpecialEventItem& event,
                                              const std::function<void(QuestItem* quest)>& callback) = 0;
  virtual bool IsSpecialEventQuest(const QuestDefinition& quest) const = 0;
};
