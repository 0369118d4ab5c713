#pragma once
#include "configuration/catalogue/GoalDefinitions.h"

// Gives access to the current contract, and dispatches the signals about its changes.
class IShortTermContractsProxy {
 public:
  virtual ~IShortTermContractsProxy() = default;

  virtual void AddContract(QuestItem& quest) = 0;
  virtual void AcceptContract() = 0;
  virtual void DeclineContract() = 0;
  virtual void ExecuteWaitsForCollectRewardsSignal() = 0;
  virtual void CompleteContract() = 0;

  virtual QuestDefinition& GetContractDefinition() = 0;
  // Returns the newest contract in any state, or nullptr.
  virtual QuestItem* GetCurrentContractItem() = 0;

  // Return 0 or `None` without a contract.
  virtual int32_t GetRequiredAmount() = 0;
  virtual CargoType GetRequiredCargoType() = 0;
  virtual SegmentType GetRequiredSegmentType() = 0;
  virtual int32_t GetCurrentAmount() = 0;

  // When contracts are switched off in the configuration, new offers are hidden, but running contracts can be finished.
  virtual bool IsContractWaitingForAccept() = 0;
  virtual bool IsContractRunning() = 0;
  virtual bool IsContractWaitingForCollectReward() = 0;
};
