#pragma once
#include "configuration/catalogue/GoalDefinitions.h"

// Tells about the current contract, and announces what becomes of it.
class IShortTermContractsProxy {
 public:
  virtual ~IShortTermContractsProxy() = default;

  virtual void AddContract(QuestItem& quest) = 0;
  virtual void AcceptContract() = 0;
  virtual void DeclineContract() = 0;
  virtual void ExecuteWaitsForCollectRewardsSignal() = 0;
  virtual void CompleteContract() = 0;

  virtual QuestDefinition& GetContractDefinition() = 0;
  // The newest one, whatever its state, or none.
  virtual QuestItem* GetCurrentContractItem() = 0;

  // 0 or None without a contract.
  virtual int32_t GetRequiredAmount() = 0;
  virtual CargoType GetRequiredCargoType() = 0;
  virtual SegmentType GetRequiredSegmentType() = 0;
  virtual int32_t GetCurrentAmount() = 0;

  // A feature that is switched off hides offers, and lets running contracts finish.
  virtual bool IsContractWaitingForAccept() = 0;
  virtual bool IsContractRunning() = 0;
  virtual bool IsContractWaitingForCollectReward() = 0;
};
