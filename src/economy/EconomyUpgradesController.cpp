/*
 * Works out how many upgrades in a row the player can pay for, starting at a given level. Prices
 * are read once per column and kept, while counts are kept per level and recalculated on demand.
 * Signals only mark the counts as outdated; the work is done at the next call of Count.
 */
#include "economy/EconomyUpgradesController.h"

#include <algorithm>

#include "architecture/items/Resources.h"

// Counts depend on the player's money, on discounts and on the location's currency. A new level needs no signal,
// because each level has a count of its own.
void EconomyUpgradesController::PostConstruct() {
  connections += stockChanged->Add([this](const std::vector<std::type_index>& changed) {
    if (std::find(changed.begin(), changed.end(), typeid(ResourceItem)) != changed.end()) ForgetCounts();
  });
  connections += discountStarted->Add([this](auto&&...) { ForgetCounts(); });
  connections += discountFinished->Add([this](auto&&...) { ForgetCounts(); });
  connections += locationChanged->Add([this](auto&&...) { ForgetCounts(); });
}

int EconomyUpgradesController::Count(const PriceColumn& prices, int currentLevel) {
  std::vector<Level>& levels = LevelsOf(prices);
  // A negative level and the last level of a column, which has no successor, give 0.
  if (currentLevel < 0 || size_t(currentLevel) + 1 >= levels.size()) return 0;
  Level& level = levels[size_t(currentLevel)];
  if (level.countedIn != state) level.count = CountAffordable(levels, size_t(currentLevel));
  level.countedIn = state;
  return level.count;
}

size_t EconomyUpgradesController::Hash::operator()(const PriceKey& key) const {
  const auto numbers = {key.column, int(key.segmentType), key.segmentIndex, key.locationIndex, int(key.locationType)};
  size_t hash = size_t(key.columns);
  for (const int number : numbers) hash = hash * 31 + size_t(number);
  return hash;
}

std::vector<EconomyUpgradesController::Level>& EconomyUpgradesController::LevelsOf(const PriceColumn& prices) {
  std::vector<Level>& levels = columns[prices.key];
  // An empty list means that the column has not been read yet.
  if (levels.empty())
    for (const double price : prices.readLevels(prices.configuration, prices.key.column))
      levels.push_back({Truncate(price)});
  return levels;
}

int EconomyUpgradesController::CountAffordable(const std::vector<Level>& levels, size_t level) const {
  const ResourceDefinition& currency = resources->GetLocationResourceDefinition();
  const size_t end = std::min(levels.size(), level + MaximumCount);
  int count = 0;
  for (int64_t total = 0; level < end; ++level, ++count) {
    total = AddSaturating(total, levels[level].price);
    // Tests the running total, not the single price. With prices of 100, 150 and 200, money for
    // 300 and no discount, the totals are 100, 250 and 450, so the count is 2.
    if (!economy->CanAfford(total, &currency)) break;
  }
  return count;
}
