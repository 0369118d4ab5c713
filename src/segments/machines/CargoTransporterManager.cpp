/*
 * Builds the vehicles of one segment from saved states and from purchases, and boils their
 * possible upgrades down to one number for the building. Initialize must come first, because Add
 * hands the columns to each new model. Restored and bought vehicles both pass through Add, so both
 * announce a changed count.
 */
#include "segments/machines/CargoTransporterManager.h"

#include <algorithm>

void CargoTransporterManager::Initialize(SegmentItem& segment, const ICargoTransporterConfiguration& columns) {
  static constexpr Sale forklifts{&ISegmentsProxy::GetForkliftOffers, PurchaseType::PurchaseSeaPortForklift};
  static constexpr Sale transporters{&ISegmentsProxy::GetTransporterOffers, PurchaseType::PurchaseAirportTransporter};
  configuration = &columns;
  InitializeSale(segment, columns.GetSegmentType() == SegmentType::SeaPort ? forklifts : transporters,
                 columns.GetValueMax(CargoTransporterConfigType::PurchaseCost) + 1);
}

void CargoTransporterManager::Add(const CargoTransporterState& state) {
  const CargoTransporterServices services{*economy, *upgrades, *speedBoost, *rainbowBoost};
  items.push_back(std::make_unique<CargoTransporterModel>(state, ParentSegment(), *configuration, services));
  ItemCountChanged.Dispatch();
}

int CargoTransporterManager::GetAvailableUpgradesCount() const {
  if (items.empty())
    return upgrades->GetUpgradesCountByType(CargoTransporterConfigType::SpeedUpgradeCost, *configuration, 0);
  int count = CanAffordNewItem() ? 1 : 0;
  // Takes the highest count, not the sum: vehicles with 2 and 3 levels to buy give 3.
  for (const auto& item : items) count = std::max(count, item->GetAvailableUpgradesCount());
  return count;
}

CargoTransporterModel* CargoTransporterManager::FirstToManage() const {
  if (!MaxItemsReached() || GetAvailableUpgradesCount() > 0) return nullptr;
  // Reached only with a full fleet and no level on offer, so the next level of the vehicle found
  // here is one that can't be bought yet.
  for (const auto& item : items)
    if (!item->ReachedMaxSpeedLevel()) return item.get();
  return items.empty() ? nullptr : items.back().get();
}
