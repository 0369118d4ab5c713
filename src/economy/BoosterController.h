#pragma once
#include "economy/BoosterProxy.h"
#include "economy/BoosterSignals.h"
#include "economy/IdleCashSignals.h"
#include "runtime/timers/TimerSignals.h"

// Starts and ends the player's boosters. Boosters of one kind run one after the other. An ended booster is kept until
// the income of the absence in which it ran is paid.
class BoosterController {
 public:
  void PostConstruct();

 private:
  void Activate(const EntityDefinition& booster, const std::vector<EntityItem*>& chosen, int64_t givenStart,
                int64_t givenEnd);
  void Deactivate(EntityItem& booster);
  void Finish(EntityItem& booster);
  std::vector<EntityItem*> Stored(const EntityDefinition& booster, int32_t most) const;
  EntityItem* FindLapsed(const EntityDefinition& booster) const;

  Inject<BoosterProxy> boosters;
  Inject<IItemManager> items;
  Inject<IClock> clock;
  Inject<ActivateBoostersSignal> activate;
  Inject<ActivateBoosterSignal> activateAt;
  Inject<ProlongBoosterSignal> prolong;
  Inject<DeactivateBoosterSignal> deactivate;
  Inject<BoostersActivatedSignal> activated;
  Inject<BoostersFinishedSignal> finished;
  Inject<BoosterMultiplierStateChangedSignal> changed;
  Inject<TimerStartTimerComponentSignal> startTimer;
  Inject<TimerElapsedTimerComponentItemSignal> timerElapsed;
  Inject<IdleCashResettedSignal> idleCashResetted;
  Inject<DebitItemSignal> debit;
  Connections connections;
};
