#pragma once
#include <functional>
#include <vector>

class QuestDefinition;
class QuestItem;
class SpecialEventDefinition;
class SpecialEventItem;

// Gives access to the quests of a special event. They form a chain: each begins when the one before is completed.
class ISpecialEventQuestProxy {
 public:
  virtual ~ISpecialEventQuestProxy() = default;

  // Returns all quests of the chain, in order.
  virtual const std::vector<QuestDefinition*>& GetEventQuestDefinitions(const SpecialEventDefinition& event) = 0;
  // Returns the quests that the player has been given so far, in the order of the chain.
  virtual std::vector<QuestItem*> GetEventQuestItems(const SpecialEventDefinition& event) = 0;
  // Returns the running quest, or nullptr.
  virtual QuestItem* GetRunningQuestItem(const SpecialEventDefinition& event) = 0;
  // Calls back with the quest that the player should work on, and creates it if needed. Calls back with nullptr when
  // the whole chain is completed.
  virtual void RequestOrCreateActiveQuestItem(SpecialEventItem& event,
                                              const std::function<void(QuestItem* quest)>& callback) = 0;
  virtual bool IsSpecialEventQuest(const QuestDefinition& quest) const = 0;
};
