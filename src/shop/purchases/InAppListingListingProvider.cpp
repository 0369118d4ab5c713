#include "shop/purchases/InAppListingListingProvider.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <stdexcept>

#include "base/Names.h"
#include "engine/Strings.h"

namespace {

constexpr std::array consumables{"tollbrook.currency.hc01",
                                 "tollbrook.currency.hc02",
                                 "tollbrook.currency.hc03",
                                 "tollbrook.currency.hc04",
                                 "tollbrook.currency.hc05",
                                 "tollbrook.currency.hc06",
                                 "tollbrook.special.bundle01",
                                 "tollbrook.special.bundle02",
                                 "tollbrook.special.bundle03",
                                 "tollbrook.special.bundle04",
                                 "tollbrook.special.bundle05",
                                 "tollbrook.special.bundle06",
                                 "tollbrook.special.bundle07.tropical",
                                 "tollbrook.special.bundle08.tropical",
                                 "tollbrook.resource.skipads01"};
// Indexed by SubscriptionOption
constexpr std::array subscriptions{"subscription_investor_0.99", "tollbrook.subscription.investor02",
                                   "tollbrook.subscription.investor03"};

}  // namespace

const StoreProduct* IInAppListingProvider::Find(std::string_view id) const {
  const auto all = GetAll();
  const auto found = std::find_if(all.begin(), all.end(),
                                  [id](const StoreProduct& product) { return EqualsIgnoringCase(product.id, id); });
  return found == all.end() ? nullptr : &*found;
}

InAppListingListingProvider::InAppListingListingProvider() {
  for (const char* id : consumables) products.push_back({id, id, ProductKind::Consumable});
  for (const char* id : subscriptions) products.push_back({id, id, ProductKind::Subscription});
}

const StoreProduct& InAppListingListingProvider::GetSubscription(SubscriptionOption option) const {
  if (size_t(option) >= subscriptions.size())
    throw std::out_of_range(
        fmt::format("GetSubscription key not found for {} with value {}.", ToName(option), int(option)));
  return products[consumables.size() + size_t(option)];
}

bool InAppListingListingProvider::HasAvailableSubscription() const {
  return std::all_of(products.begin() + consumables.size(), products.end(),
                     [](const StoreProduct& product) { return product.isAvailable; });
}

void InAppListingListingProvider::Update(const StoreProduct& known) {
  for (StoreProduct& product : products)
    if (product.id == known.id) product = known;
}
