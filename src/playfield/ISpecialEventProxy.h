#pragma once
#include <vector>

#include "configuration/catalogue/GoalDefinitions.h"

// Knows the special events that are planned or running, and takes each through its steps from countdown to end.
class ISpecialEventProxy {
 public:
  virtual ~ISpecialEventProxy() = default;

  virtual SpecialEventDateDefinition* AutoStartSpecialEventDateDefinition() = 0;
  virtual std::vector<SpecialEventDefinition*> SpecialEventDefinitions() const = 0;
  // Returns the events that are in countdown or running.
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
  // ActiveEvent is the event that the player is told about, RunningEvent the event that the player can take part in.
  // Both return nullptr when there is no such event.
  SpecialEventItem* ActiveEvent() const { return FirstOf(ActiveSpecialEvents()); }
  SpecialEventItem* RunningEvent() const { return FirstOf(GetRunningEvents()); }

  // Both return ticks, or 0 when `item` is null or in another phase.
  virtual int64_t GetRemainingTimeUntilExpire(const SpecialEventItem* item) const = 0;
  virtual int64_t GetRemainingTimeUntilCountdownFinished(const SpecialEventItem* item) const = 0;
  virtual bool IsSpecialEventResource(const ResourceDefinition& resource) const = 0;
  virtual bool IsSpecialEventEndsSoon(const SpecialEventItem& item) const = 0;

 private:
  static SpecialEventItem* FirstOf(const std::vector<SpecialEventItem*>& events) {
    return events.empty() ? nullptr : events.front();
  }
};
