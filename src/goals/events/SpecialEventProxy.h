/*
 * Implements ISpecialEventProxy on top of the item manager and the clock. Its methods are either
 * lookups, or phase changes that write to the SpecialEventItem passed in and, except for
 * SetMainRewardReceived, dispatch one of the four signals. The class has no data of its own beyond
 * what is injected, so the items carry all progress.
 */
#pragma once
#include "architecture/items/IItemManager.h"
#include "engine/Clock.h"
#include "playfield/ISpecialEventProxy.h"
#include "playfield/SpecialEventSignals.h"

class SpecialEventProxy final : public ISpecialEventProxy {
 public:
  SpecialEventDateDefinition* AutoStartSpecialEventDateDefinition() override;
  std::vector<SpecialEventDefinition*> SpecialEventDefinitions() const override;
  std::vector<SpecialEventItem*> ActiveSpecialEvents() const override;

  void StartEventCountdown(SpecialEventItem& item, const SpecialEventDateDefinition& date, int64_t ticks) override;
  void StartRunningEvent(SpecialEventItem& item, int64_t ticks) override;
  void ExpireEvent(SpecialEventItem& item, int64_t ticks) override;
  void FinishEvent(SpecialEventItem& item, int64_t ticks) override;
  void SetMainRewardReceived(SpecialEventItem& item, int64_t ticks) override;

  SpecialEventDateDefinition* GetRunningDateForEvent(const SpecialEventDefinition& event, int64_t ticks) const override;
  std::vector<SpecialEventItem*> GetWaitingEvents() const override;
  std::vector<SpecialEventItem*> GetRunningEvents() const override;
  std::vector<SpecialEventItem*> GetFinishedEvents() const override;

  /* Both results are in clock ticks, and 0 for a null item or one outside the phase in question. */
  int64_t GetRemainingTimeUntilExpire(const SpecialEventItem* item) const override;
  int64_t GetRemainingTimeUntilCountdownFinished(const SpecialEventItem* item) const override;
  bool IsSpecialEventResource(const ResourceDefinition& resource) const override;
  bool IsSpecialEventEndsSoon(const SpecialEventItem& item) const override;

 private:
  /* Defined in the .cpp, which is enough as long as only the methods there use it. */
  template <class Condition>
  std::vector<SpecialEventItem*> Events(Condition fits) const;

  Inject<IItemManager> items;
  Inject<IClock> clock;
  Inject<SpecialEventCountdownStarted> countdownStarted;
  Inject<SpecialEventRunningStartedSignal> runningStarted;
  Inject<SpecialEventExpiredSignal> expired;
  Inject<SpecialEventFinishedSignal> finished;
};
