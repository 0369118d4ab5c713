#pragma once
#include "architecture/items/IItemManager.h"
#include "configuration/catalogue/BookingSignals.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/ISuperBuildingBoosterProxy.h"
#include "engine/Clock.h"
#include "runtime/IUpdateController.h"
#include "runtime/timers/TimerSignals.h"

// Adds super building boosters to the player's stock, starts them one after the other, and removes those that ended.
class SuperBuildingBoosterController final : public ISuperBuildingBoosterProxy {
 public:
  void PostConstruct();

  bool HasActiveSuperBuildingBooster() const override;
  float CashBoostMultiplier() const override { return Definition().softCurrencyProductionBonus; }
  float ConstructionTimeMultiplier() const override { return Definition().constructionTimeBonus; }
  int64_t LastElapseTime() const override { return LastChain().end; }
  int32_t GetStoredBoostersCount() const override;
  float SingleBoosterActiveTime() const override;

 private:
  // A sequence of boosters without gaps, in ticks: the running one, or else the last one that ran.
  struct Chain {
    int64_t start = 0;
    int64_t end = 0;
  };
  const Chain& LastChain() const;
  SuperBuildingBoosterDefinition& Definition() const;
  void FollowClock();
  void Activate();
  void End(SuperBuildingBoosterItem& booster, TimerComponentItem& timer);

  Inject<IItemManager> items;
  Inject<IClock> clock;
  Inject<IUpdateController> updates;
  Inject<BookItemSignal> book;
  Inject<DebitItemSignal> debit;
  Inject<AddSuperBuildingBoosterSignal> add;
  Inject<SuperBuildingBoostActivatedSignal> activate;
  Inject<SuperBuildingBoostStartedSignal> started;
  Inject<SuperBuildingBoostFinishedSignal> finished;
  Inject<TimerStartTimerComponentSignal> startTimer;
  Inject<TimerElapsedTimerComponentItemSignal> timerElapsed;

  mutable SuperBuildingBoosterDefinition* definition = nullptr;
  mutable std::optional<Chain> chain;  // cached on first use, since buildings ask often
  Connections connections;
};
