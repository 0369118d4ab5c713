#include "architecture/items/OfferController.h"

#include <algorithm>
#include <stdexcept>

#include "architecture/items/OfferHelper.h"
#include "base/Numbers.h"

namespace {

bool IsLimitExceeded(const OfferItem& offer, const OfferDefinition& definition) {
  const int64_t added =
      AddSaturating(MultiplySaturating(offer.offerCount, definition.offeredAmount), offer.limitOffset);
  return added > 0 && definition.offeredDefinition && definition.offeredDefinition->LimitReached(*offer.manager, added);
}

OfferState StateOf(OfferItem& offer) {
  const OfferDefinition* definition = offer.Definition();
  if (!definition || offer.offerCount < 1) return OfferState::Unknown;
  if (IsLimitExceeded(offer, *definition)) return OfferState::LimitExceeded;
  const auto invoices = offer.Invoices();
  if (std::any_of(invoices.begin(), invoices.end(), [](const ChargeInvoice* i) { return i->IsDeficiency(); }))
    return OfferState::NoChargeBalance;
  return definition->paymentIdentifier.empty() ? OfferState::OK : OfferState::RequiresPayment;
}

}  // namespace

std::vector<std::shared_ptr<OfferItem>> OfferController::Create(const std::vector<OfferDefinition*>& definitions,
                                                                int16_t limitOffset) {
  std::vector<std::shared_ptr<OfferItem>> offers;
  for (OfferDefinition* definition : definitions) {
    auto offer = CreateSingle(definition, 1, 1, limitOffset);
    if (offer->state != OfferState::Unknown) offers.push_back(std::move(offer));
  }
  return offers;
}

std::shared_ptr<OfferItem> OfferController::CreateSingle(OfferDefinition* definition, int64_t count, double share,
                                                         int16_t limitOffset) {
  auto offer = items->CreateMemory<OfferItem>(definition);
  offer->limitOffset = limitOffset;
  UpdateOffer(*offer, count, share);
  return offer;
}

void OfferController::UpdateOffer(OfferItem& offer, std::optional<int64_t> count, std::optional<double> share) {
  if (count) offer.offerCount = *count;
  if (share) offer.offerShare = *share;
  offer.allInvoices = ChargeItem::CheckBalance(offer);
  UpdateOfferState(offer);
}

void OfferController::UpdateOfferState(OfferItem& offer) { offer.state = StateOf(offer); }

OfferExecution OfferController::Execute(OfferItem& offer) {
  if (offer.state == OfferState::Booked) throw std::invalid_argument("Given offer was already executed");
  if (offer.state != OfferState::OK && offer.state != OfferState::Purchased) return {};

  OfferExecution done{true};
  done.debitedItems = controller->DebitCharge(offer.Invoices());
  const OfferDefinition& definition = *offer.Definition();
  if (definition.offeredDefinition)
    done.bookedItems = controller->Book(definition.offeredDefinition->id, OfferHelper::GetTotalAmount(offer));
  done.rewards =
      controller->Reward(definition.ExecutedRewards(), offer.offerShare * double(offer.offerCount), clock->Ticks());
  offer.state = OfferState::Booked;
  return done;
}
