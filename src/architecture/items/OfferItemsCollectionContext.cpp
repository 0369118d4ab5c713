#include "architecture/items/OfferItemsCollectionContext.h"

#include "architecture/items/OfferHelper.h"

namespace {

// Offers for hard currency can be tapped even if the player has too little: the game then offers to sell more of it.
void MarkBookable(OfferItemContext& context) {
  context.Bookable = OfferHelper::IsHardCurrencyChargeOffer(*context.model);
}

}  // namespace

void OfferItemsCollectionContext::SetOffers(const ::OfferItems& offers) {
  selections.Clear();
  std::vector<std::shared_ptr<OfferItemContext>> entries;
  for (const auto& offer : offers) {
    auto entry = std::make_shared<OfferItemContext>(offer);
    MarkBookable(*entry);
    selections += entry->OfferSelected.Add([this](OfferItemContext& selected) { OfferSelected.Dispatch(selected); });
    entries.push_back(std::move(entry));
  }
  const std::shared_ptr<OfferItemContext> first = entries.empty() ? nullptr : entries.front();
  OfferItems = std::move(entries);
  FirstOfferItem = first;
  FirstChargeInvoice = first ? first->FirstChargeInvoice.Get() : nullptr;
}

void OfferItemsCollectionContext::UpdateOffers(IOfferController& controller) {
  for (const auto& entry : OfferItems) {
    controller.UpdateOffer(*entry->model);
    entry->Update(*entry->model);
    MarkBookable(*entry);
  }
  if (const auto& first = FirstOfferItem.Get()) FirstChargeInvoice = first->FirstChargeInvoice.Get();
}
