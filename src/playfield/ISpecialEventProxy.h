#pragma once
#include <vector>

#include "configuration/catalogue/GoalDefinitions.h"

// The runs of special events: which there are, and the steps from countdown to end.
class ISpecialEventProxy {
 public:
  virtual ~ISpecialEventProxy() = default;

  virtual SpecialEventDateDefinition* AutoStartSpecialEventDateDefinition() = 0;
  virtual std::vector<SpecialEventDefinition*> SpecialEventDefinitions() const = 0;
  // In countdown or running.
  virtual std::vector<SpecialEventItem*> ActiveSpecialEvents() const = 0;

  virtual void StartEventCountdown(SpecialEventItem& item, const SpecialEventDateDefinition& date, int64_t ticks) = 0;
  virtual void StartRunningEvent(SpecialEventItem& item, int64_t ticks) = 0;
  virtual void ExpireEvent(SpecialEventItem& item, int64_t ticks) = 0;
  virtual void FinishEvent(SpecialEventItem& item, int64_t ticks) = 0;
  virtual void SetMainRewardReceived(SpecialEventItem& item, int64_t ticks) = 0;

  virtual SpecialEventDateDefinition* GetRunningDateForEvent(const SpecialEventDefinition& event,
                                                             int64_t ticks) const = 0;
  virtual std::vector<SpecialEventItem*> GetWaitingEvents() const = 0;
  virtual std::vector<SpecialEventItem*> GetRunningEvents() const = 0;
  virtual std::vector<SpecialEventItem*> GetFinishedEvents() const = 0;
  // The one that the player hears of, and the one that he can take part in; none while there is none.
  SpecialEventItem* ActiveEvent() const { return FirstOf(ActiveSpecialEvents()); }
  SpecialEventItem* RunningEvent() const { return FirstOf(GetRunningEvents()); }

  // Ticks; 0 for none, or for an event in another phase.
  virtual int64_t GetRemainingTimeUntilExpire(const SpecialEventItem* item) const = 0;
  virtual int64_t GetRemainingTimeUntilCountdownFinished(const SpecialEventItem* item) const = 0;
  virtual bool IsSpecialEventResource(const ResourceDefinition& resource) const = 0;
  virtual bool IsSpecialEventEndsSoon(const SpecialEventItem& item) const = 0;

 private:
  static SpecialEventItem* FirstOf(const std::vector<SpecialEventItem*>& events) {
    return events.empty() ? nullptr : events.front();
  }
};
