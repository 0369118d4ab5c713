/*
 * Changes prices by the discounts that the player owns, and runs the life of such a discount. The
 * proxy multiplies an amount by the factor of each owned modification that fits the charged
 * resource and the current location. The controller books the discount's item and starts its
 * timer, extends the timer when the discount is started again while running, and debits the item
 * once the timer has elapsed.
 */
#include "economy/ChargeModifications.h"

#include <algorithm>
#include <cmath>

#include "architecture/items/Offers.h"

// Factors multiply each other: two of 0.5 turn 100 into 25. A factor of 0 is accepted and makes
// the charge free.
int64_t ChargeModificationProxy::ModifyAmount(int64_t amount, const DefinitionBase& charged) const {
  double modified = double(amount);
  bool isModified = false;
  for (const ChargeModificationDefinition* modification : Definitions()) {
    const auto& affected = modification->affectedResourceDefinitionIds;
    if (modification->locationIndex != location->CurrentLocationIndex() || !items->GetItem(modification) ||
        std::find(affected.begin(), affected.end(), charged.id) == affected.end())
      continue;
    const double factor = modification->modificationValue;
    if (!std::isfinite(factor) || factor < 0) continue;  // a mistake in the sheets
    modified *= factor;
    isModified = true;
  }
  // An unmodified amount is returned as it is: a double would lose digits of large amounts.
  return std::max<int64_t>(0, isModified ? Truncate(modified) : amount);
}

void ChargeModificationProxy::ModifyOffer(OfferItem& offer) const {
  // The amounts are overwritten in place, so a second call on the same invoices discounts again:
  // 100 becomes 50, then 25.
  for (ChargeInvoice& invoice : offer.allInvoices)
    invoice.totalFeeAmount = ModifyAmount(invoice.totalFeeAmount, *invoice.FeeDefinition());
}

ChargeModificationDefinition* ChargeModificationProxy::FindDiscountForAds(BoosterMenuPage page) const {
  const bool isEvent = page == BoosterMenuPage::Events;
  const std::string_view name = isEvent ? "DiscountForAds.ChargeModifier.Event" : "DiscountForAds.ChargeModifier.Soft";
  // The event discount is found at any location, the soft one only at its own.
  for (ChargeModificationDefinition* discount : Definitions())
    if (discount->name == name && (isEvent || discount->locationIndex == location->CurrentLocationIndex()))
      return discount;
  return nullptr;
}

int64_t ChargeModificationProxy::GetDurationLeft(const ChargeModificationDefinition& discount) const {
  const auto* running = items->GetItem<ChargeModificationItem>(&discount);
  return running ? running->GetEntityComponent<TimerComponentItem>()->GetTimeLeft(clock->Ticks()) : 0;
}

const std::vector<ChargeModificationDefinition*>& ChargeModificationProxy::Definitions() const {
  if (!definitions.empty()) return definitions;
  definitions = items->Definitions().GetDefinitions<ChargeModificationDefinition>().Copy();
  // Stable, so that definitions with equal sortIndex keep the catalogue's order.
  std::stable_sort(definitions.begin(), definitions.end(),
                   [](const auto* a, const auto* b) { return a->sortIndex < b->sortIndex; });
  return definitions;
}

void ChargeModificationController::PostConstruct() {
  connections += start->Add([this](ChargeModificationDefinition& definition) { Start(definition); });
  connections += timerElapsed->Add([this](TimerComponentItem* timer) { End(*timer); });
}

void ChargeModificationController::Start(ChargeModificationDefinition& definition) {
  if (auto* held = items->GetItem<ChargeModificationItem>(&definition)) return StartOrExtend(*held);
  book->Dispatch(&definition, 1, [this](const ItemList& booked) {
    for (ItemBase* item : booked)
      if (auto* modification = dynamic_cast<ChargeModificationItem*>(item)) return StartOrExtend(*modification);
  });
}

void ChargeModificationController::StartOrExtend(ChargeModificationItem& modification) {
  auto* timer = modification.GetEntityComponent<TimerComponentItem>();
  if (!timer) return;
  if (!timer->IsRunning(clock->Ticks())) {
    startTimer->Dispatch({timer});
    started->Dispatch(modification);
    return;
  }
  // The duration is added to the timer's present elapseTime, so no remaining time is lost: 1000
  // plus 600 ticks gives 1600.
  startTimer->Dispatch({timer, 0, AddSaturating(timer->elapseTime, TicksOf(timer->Definition()->duration))});
  extended->Dispatch(modification);
}

void ChargeModificationController::End(TimerComponentItem& timer) {
  auto* modification = dynamic_cast<ChargeModificationItem*>(timer.Entity());
  // Timers of other entities elapse through the same signal and are ignored.
  if (!modification) return;
  // The end is announced from the debit's callback, so that it follows the debit of the item.
  debit->Dispatch(modification, 1, [this, modification](const ItemList&) { finished->Dispatch(*modification); });
}
