#include "architecture/items/OfferHelper.h"

#include <algorithm>

#include "architecture/items/Entities.h"
#include "architecture/items/IItemManager.h"
#include "base/Numbers.h"
#include "engine/Formats.h"
#include "engine/Strings.h"

namespace OfferHelper {

int64_t GetTotalAmount(const OfferItem& offer) {
  const double amount = offer.offerShare * double(offer.offerCount) * double(offer.Definition()->offeredAmount);
  return std::max<int64_t>(0, RoundUp(amount));
}

std::vector<OfferReward> GetRewards(const OfferItem& offer) {
  std::vector<OfferReward> rewards{{offer.Definition()->offeredDefinition, GetTotalAmount(offer)}};
  for (const RewardDefinition* reward : offer.Definition()->ExecutedRewards())
    rewards.push_back({reward->gainDefinition, RoundDown(reward->gainAmount)});
  return rewards;
}

size_t CountOwned(const OfferItem& offer) {
  const auto* machine = dynamic_cast<const EntityDefinition*>(offer.Definition()->offeredDefinition);
  const bool isOnlyOne = machine && machine->GetEntityComponent<OwnerComponentDefinition>();
  return isOnlyOne ? offer.manager->GetItems(machine).Size() : 0;
}

bool IsHardCurrencyChargeOffer(const OfferItem& offer) {
  const auto& charges = offer.Definition()->ChargeDefinitions();
  return std::any_of(charges.begin(), charges.end(), [](const ChargeDefinition* charge) {
    return charge->feeDefinition && EqualsIgnoringCase(charge->feeDefinition->name, "Currency.Hard");
  });
}

OfferDefinition* FindPaymentOffer(const IDefinitionManager& definitions, std::string_view productId) {
  for (OfferDefinition* offer : definitions.GetDefinitions<OfferDefinition>())
    if (!productId.empty() && offer->paymentIdentifier == productId) return offer;
  return nullptr;
}

int64_t GetRoundedValue(int64_t number, bool enableCeiling) {
  int64_t unit = 1;
  for (int64_t rest = number / 1000; rest != 0; rest /= 1000) unit *= 1000;
  const int64_t cut = number % unit;
  const int64_t further = enableCeiling ? cut > 0 : -(cut < 0);
  return MultiplySaturating(number / unit + further, unit);
}

std::string GetRoundedValueStringWithPrefixSI(int64_t number, std::span<const std::string> prefixes,
                                              bool enableCeiling) {
  return FormatCash(number, {prefixes.begin(), prefixes.end()}, enableCeiling);
}

}  // namespace OfferHelper
