#pragma once
#include <span>

#include "architecture/items/Offers.h"

class IDefinitionManager;

// Functions about offers for screens and formatters.
namespace OfferHelper {

struct OfferReward {
  DefinitionBase* definition;
  int64_t amount;
};

// Returns how much of the offered definition an offer grants.
int64_t GetTotalAmount(const OfferItem& offer);
// Returns the offered definition with its total amount, then each reward with its amount for taking the offer once.
std::vector<OfferReward> GetRewards(const OfferItem& offer);
// Returns how many the player owns of the offered lane, crane or vehicle, which can be bought only once. Returns 0 for
// all other offers.
size_t CountOwned(const OfferItem& offer);
bool IsHardCurrencyChargeOffer(const OfferItem& offer);
// Returns the first offer for a product of the platform's store, or nullptr.
OfferDefinition* FindPaymentOffer(const IDefinitionManager& definitions, std::string_view productId);

// Rounds down to whole thousands, millions and so on, or up with `enableCeiling`: 1234567 gives 1000000 or 2000000.
int64_t GetRoundedValue(int64_t number, bool enableCeiling);
// Returns the rounded value in short form: "1M" when the prefixes are "", "K", "M".
std::string GetRoundedValueStringWithPrefixSI(int64_t number, std::span<const std::string> prefixes,
                                              bool enableCeiling);

}  // namespace OfferHelper
