#include "architecture/items/Offers.h"

#include <algorithm>
#include <stdexcept>

#include "architecture/items/IItemManager.h"
#include "base/Numbers.h"

int64_t ChargeDefinition::GetFeeAmount(int64_t count, double share) const {
  return RoundUp(double(count) * double(feeAmount) * share);
}

int64_t RewardDefinition::GetTotalAmount(double factor) const {
  const double amount = double(gainAmount) * factor;
  return gainAmount > 0 ? std::max(RoundDown(amount), gainMinimumAmount) : RoundUp(amount);
}

const std::vector<ChargeDefinition*>& OfferDefinition::ChargeDefinitions() const {
  if (!charges) charges = Manager().GetDefinitions<ChargeDefinition>(chargeDefinitionIds);
  return *charges;
}

const std::vector<DefinitionBase*>& OfferDefinition::OfferOwnerDefinitions() const {
  if (!owners) owners = Manager().GetDefinitions<DefinitionBase>(offerOwnerDefinitionIds);
  return *owners;
}

const std::vector<CategoryDefinition*>& OfferDefinition::CategoryDefinitions() const {
  if (!categories) categories = Manager().GetDefinitions<CategoryDefinition>(categoryDefinitionIds);
  return *categories;
}

const std::vector<RewardDefinition*>& OfferDefinition::ExecutedRewards() const {
  if (!rewards) rewards = Manager().GetDefinitions<RewardDefinition>(executedRewardsIds);
  return *rewards;
}

int64_t ChargeInvoice::DeficiencyAmount() const { return SubtractSaturating(totalFeeAmount, totalStockAmount); }

std::string ToText(const ChargeInvoice& invoice) {
  return "ChargeDefinition: " + invoice.chargeDefinition->name +
         ", TotalStockAmount: " + std::to_string(invoice.totalStockAmount) +
         ", TotalFeeAmount: " + std::to_string(invoice.totalFeeAmount);
}

std::vector<ChargeInvoice> ChargeItem::CheckBalance(const OfferItem& offer) {
  std::vector<ChargeInvoice> invoices;
  const OfferDefinition* definition = offer.Definition();
  if (!definition) return invoices;
  for (ChargeDefinition* charge : definition->ChargeDefinitions()) {
    const DefinitionBase* fee = charge->feeDefinition;
    if (!fee) throw std::logic_error("Given FeeDefinition of charge(" + std::to_string(charge->id) + ") is invalid!");
    auto invoice = std::find_if(invoices.begin(), invoices.end(),
                                [fee](const ChargeInvoice& other) { return other.FeeDefinition()->id == fee->id; });
    if (invoice == invoices.end())
      invoice = invoices.insert(invoice, {charge, offer.manager->GetDefinitionTotalStockAmount(fee), 0});
    invoice->totalFeeAmount =
        AddSaturating(invoice->totalFeeAmount, charge->GetFeeAmount(offer.offerCount, offer.offerShare));
  }
  return invoices;
}

std::vector<ChargeInvoice*> OfferItem::Invoices() {
  std::vector<ChargeInvoice*> charging;
  for (ChargeInvoice& invoice : allInvoices)
    if (invoice.totalFeeAmount > 0) charging.push_back(&invoice);
  return charging;
}
