#pragma once
#include <span>

#include "architecture/items/Offers.h"

class IDefinitionManager;

// Questions about offers that screens and formatters ask.
namespace OfferHelper {

struct OfferReward {
  DefinitionBase* definition;
  int64_t amount;
};

// How much of the offered definition an offer grants.
int64_t GetTotalAmount(const OfferItem& offer);
// The offered definition, then the rewards, each taken once.
std::vector<OfferReward> GetRewards(const OfferItem& offer);
bool IsHardCurrencyChargeOffer(const OfferItem& offer);
// The first offer that a product of the platform's store pays for, or none.
OfferDefinition* FindPaymentOffer(const IDefinitionManager& definitions, std::string_view productId);

// To whole thousands, millions and so on: 1234567 gives 1000000, or 2000000 with `enableCeiling`.
int64_t GetRoundedValue(int64_t number, bool enableCeiling);
// The same in short: "1M" when the prefixes are "", "K", "M".
std::string GetRoundedValueStringWithPrefixSI(int64_t number, std::span<const std::string> prefixes,
                                              bool enableCeiling);

}  // namespace OfferHelper
