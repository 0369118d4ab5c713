/*
 * Wraps offers in contexts for a purchase panel and passes taps on any of them to one signal.
 * SetOffers builds the contexts anew; UpdateOffers refreshes them in place, finding each by the
 * address of its offer.
 */
#include "shop/OfferItemsCollectionContext.h"

#include "architecture/items/OfferHelper.h"

namespace {

// What costs hard currency can be tapped without it: then more of it is offered.
void MarkBookable(OfferItemContext& context) {
  context.Bookable = OfferHelper::IsHardCurrencyChargeOffer(*context.model);
}

}  // namespace

void OfferItemsCollectionContext::SetOffers(const ::OfferItems& offers) {
  contexts.clear();
  // The old entries' listeners go first, or a tap on an entry still held elsewhere would be
  // dispatched here too.
  selections.Clear();
  std::vector<std::shared_ptr<OfferItemContext>> entries;
  for (const auto& offer : offers) {
    auto entry = std::make_shared<OfferItemContext>(offer);
    MarkBookable(*entry);
    selections += entry->OfferSelected.Add([this](OfferItemContext& selected) { OfferSelected.Dispatch(selected); });
    contexts.emplace(offer.get(), entry);
    entries.push_back(std::move(entry));
  }
  // Taken before the move below, which leaves entries without its contents. Null when there are no
  // offers.
  const std::shared_ptr<OfferItemContext> first = entries.empty() ? nullptr : entries.front();
  OfferItems = std::move(entries);
  FirstOfferItem = first;
  FirstChargeInvoice = first ? first->FirstChargeInvoice.Get() : nullptr;
}

void OfferItemsCollectionContext::UpdateOffers(const ::OfferItems& offers) {
  for (const auto& offer : offers) {
    const auto found = contexts.find(offer.get());
    if (found == contexts.end()) continue;
    found->second->Update(*offer);
    MarkBookable(*found->second);
  }
  // An update may have given the first offer another invoice, so the shortcut to it is set again.
  if (const auto& first = FirstOfferItem.Get()) FirstChargeInvoice = first->FirstChargeInvoice.Get();
}
