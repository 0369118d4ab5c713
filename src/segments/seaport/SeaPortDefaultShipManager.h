#pragma once
#include <memory>

#include "economy/IEconomyUpgradesController.h"
#include "economy/IRainbowBoostManager.h"
#include "economy/ISpeedBoostManager.h"
#include "segments/machines/VehicleFleet.h"
#include "segments/seaport/SeaPortSegmentConfigurationReader.h"
#include "segments/seaport/SeaPortShipModel.h"

// The ships of one port, in the order in which they were bought, and the sale of the next one.
class SeaPortDefaultShipManager final : public VehicleFleet {
 public:
  void Initialize(SegmentItem& segment, const SeaPortSegmentConfigurationReader& columns);
  void SetState(const std::vector<SeaPortShipState>& states);
  std::vector<SeaPortShipState> GetState() const;
  // Advances the time of all ships. SeaPortShipZoneView calls this once a frame.
  void Update(float seconds);

  const std::vector<std::unique_ptr<SeaPortShipModel>>& Ships() const { return ships; }
  int Count() const override { return int(ships.size()); }

 protected:
  void AddBoughtItem(const OfferItem&) override { AddShip({}); }

 private:
  void AddShip(const SeaPortShipState& state);

  Inject<IEconomyController> economy;
  Inject<IEconomyUpgradesController> upgrades;
  Inject<ISpeedBoostManager> speedBoost;
  Inject<IRainbowBoostManager> rainbowBoost;
  Inject<ShipUpgradedSignal> upgraded;

  const SeaPortSegmentConfigurationReader* configuration = nullptr;
  std::vector<std::unique_ptr<SeaPortShipModel>> ships;
};
