#include "economy/UpgradeCargoCommand.h"

#include <fmt/format.h>

void UpgradeCargoCommand::Execute(SegmentType segmentType, CargoType cargoType, int locationIndex,
                                  LocationType locationType) {
  const int32_t level = cargoManager->GetCargoLevel(segmentType, cargoType);
  if (level >= cargoManager->GetCargoMaxLevel(segmentType, cargoType, locationIndex, locationType)) return;
  const int64_t price = cargoManager->GetCargoUpgradePrice(segmentType, cargoType, locationIndex, locationType);
  const std::string context = fmt::format("cargo_upgrade_{}_{}_{}", ToName(segmentType), ToName(cargoType), level);
  if (economy->TryPurchase(price, &resources->SoftCurrency(), PurchaseType::CargoTypeUpgrade, context))
    cargoManager->UpgradeCargo(segmentType, cargoType);
}
