#pragma once
#include <functional>

#include "playfield/ISegment.h"

class ConstructionProcess;
class ResourceDefinition;

enum class BuildingType { None, SalesOffice, Restaurant, Hotel, Park, Bank, Lab };

// A building of the city as screens and overlays see it. The player buys it once; construction and upgrades take time.
// Parks are not buildings in this sense.
class IBuilding : public ISegment {
 public:
  using Callback = std::function<void(bool succeeded)>;  // called at most once, perhaps much later

  Signal<IBuilding&, BuildingState /*previous*/> BuildingStateChanged;
  Signal<IBuilding&> UpgradeStarted;  // a purchase was attempted

  virtual BuildingType GetBuildingType() const = 0;
  virtual bool IsMaxlevel() const = 0;
  virtual bool IsWorldMapBuilding() const = 0;  // opened from the world map, without a place on the line
  virtual bool IsSuperBuildingBoostActive() const = 0;

  virtual int64_t ConstructionPrice() const = 0;
  virtual ResourceDefinition& ConstructionPriceResource() const = 0;
  virtual int64_t UpgradePrice() const = 0;
  virtual ResourceDefinition& UpgradePriceResource() const = 0;
  // How many purchases in a row the player can afford now, up to 8.
  virtual int GetAvailableUpgradesCount() const = 0;

  virtual ConstructionProcess& GetConstructionProcess() = 0;
  virtual ConstructionProcess& GetUpgradeProcess() = 0;

  // Buy the building, or its next level. StartConstruction fails when the player can't pay. TryUpgrade first offers the
  // player to buy missing gems.
  virtual void StartConstruction(Callback callback) = 0;
  virtual void TryUpgrade(Callback callback) = 0;
  // Shorten the process as the reward for a watched video.
  virtual void SpeedUpConstruction() = 0;
  virtual void SpeedUpUpgrade() = 0;
};
