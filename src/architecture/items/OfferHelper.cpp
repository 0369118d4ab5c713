#include "architecture/items/OfferHelper.h"

#include <algorithm>
#include <cctype>

#include "base/Numbers.h"

namespace {

struct Shortened {
  int64_t mantissa;
  size_t thousands;  // how many groups of three digits were cut off
  int64_t unit;
};

Shortened Shorten(int64_t number, bool enableCeiling) {
  Shortened result{number, 0, 1};
  for (int64_t rest = number / 1000; rest != 0; rest /= 1000) {
    result.unit *= 1000;
    ++result.thousands;
  }
  result.mantissa = number / result.unit;
  const int64_t cut = number % result.unit;
  if (enableCeiling && cut > 0) ++result.mantissa;
  if (!enableCeiling && cut < 0) --result.mantissa;
  return result;
}

bool IsHardCurrency(const std::string& name) {
  constexpr std::string_view hard = "currency.hard";
  return std::equal(name.begin(), name.end(), hard.begin(), hard.end(),
                    [](unsigned char a, char b) { return std::tolower(a) == b; });
}

}  // namespace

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

bool IsHardCurrencyChargeOffer(const OfferItem& offer) {
  const auto& charges = offer.Definition()->ChargeDefinitions();
  return std::any_of(charges.begin(), charges.end(), [](const ChargeDefinition* charge) {
    return charge->feeDefinition && IsHardCurrency(charge->feeDefinition->name);
  });
}

int64_t GetRoundedValue(int64_t number, bool enableCeiling) {
  const Shortened shortened = Shorten(number, enableCeiling);
  return MultiplySaturating(shortened.mantissa, shortened.unit);
}

std::string GetRoundedValueStringWithPrefixSI(int64_t number, std::span<const std::string> prefixes,
                                              bool enableCeiling) {
  const Shortened shortened = Shorten(number, enableCeiling);
  std::string text = std::to_string(shortened.mantissa);
  return number != 0 && shortened.thousands < prefixes.size() ? text + prefixes[shortened.thousands] : text;
}

}  // namespace OfferHelper
