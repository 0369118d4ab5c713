#pragma once
#include "architecture/items/IItemManager.h"
#include "configuration/catalogue/BookingSignals.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/EconomySignals.h"
#include "economy/IChargeModificationProxy.h"
#include "engine/Clock.h"
#include "playfield/ILocationProxy.h"
#include "runtime/timers/TimerSignals.h"

class ChargeModificationProxy final : public IChargeModificationProxy {
 public:
  int64_t ModifyAmount(int64_t amount, const DefinitionBase& charged) const override;
  void ModifyOffer(OfferItem& offer) const override;
  ChargeModificationDefinition* FindDiscountForAds(BoosterMenuPage page) const override;
  int64_t GetDurationLeft(const ChargeModificationDefinition& discount) const override;

 private:
  const std::vector<ChargeModificationDefinition*>& Definitions() const;

  Inject<IItemManager> items;
  Inject<IClock> clock;
  Inject<ILocationProxy> location;
  mutable std::vector<ChargeModificationDefinition*> definitions;  // sorted by sortIndex; filled on first use
};

// Starts discounts on StartChargeModificationSignal, and ends them when their time is over. The player owns the item of
// a discount for as long as the discount runs.
class ChargeModificationController {
 public:
  void PostConstruct();

 private:
  void Start(ChargeModificationDefinition& definition);
  void StartOrExtend(ChargeModificationItem& modification);
  void End(TimerComponentItem& timer);

  Inject<IItemManager> items;
  Inject<IClock> clock;
  Inject<BookItemSignal> book;
  Inject<DebitItemSignal> debit;
  Inject<StartChargeModificationSignal> start;
  Inject<TimerStartTimerComponentSignal> startTimer;
  Inject<TimerElapsedTimerComponentItemSignal> timerElapsed;
  Inject<ChargeModificationStartedSignal> started;
  Inject<ChargeModificationExtendedSignal> extended;
  Inject<ChargeModificationFinishedSignal> finished;
  Connections connections;
};
