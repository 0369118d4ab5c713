#pragma once
#include <cstdint>
#include <utility>
#include <vector>

#include "states/Enumerations.h"

class CargoMono;

// Creates cargo objects, and knows each cargo kind's level, what the level earns and what the next one costs. Levels
// belong to a kind of segment, and are the same at all locations.
class ICargoManager {
 public:
  virtual ~ICargoManager() = default;

  // Creates a cargo at the location. The caller must attach it in the same frame. Returns nullptr for a kind that has
  // no look.
  virtual CargoMono* GetNewCargo(CargoType cargoType, int locationIndex, LocationType locationType,
                                 bool getAsContainerVariant) = 0;
  // Creates a cargo of the rarest kind in `cargoTypes`, which lists kinds with the number of cargos that exist of each.
  // Kinds with three or more are first removed from the list. Returns nullptr when no kind is left.
  virtual CargoMono* GetCargoBalanced(std::vector<std::pair<CargoType, int>>& cargoTypes, SegmentType segmentType,
                                      int locationIndex, LocationType locationType) = 0;

  // Raises the level. The caller must check the maximum and take the money.
  virtual void UpgradeCargo(SegmentType segmentType, CargoType cargoType) = 0;
  virtual int32_t GetCargoLevel(SegmentType segmentType, CargoType cargoType) const = 0;

  // What a cargo earns in addition to its base value when it is delivered, or dropped by hand.
  virtual int64_t GetCargoDeliveryBonus(SegmentType segmentType, CargoType cargoType, int locationIndex,
                                        LocationType locationType) const = 0;
  virtual int64_t GetCargoDropBonus(SegmentType segmentType, CargoType cargoType, int locationIndex,
                                    LocationType locationType) const = 0;
  // The price of the next level, in soft currency.
  virtual int64_t GetCargoUpgradePrice(SegmentType segmentType, CargoType cargoType, int locationIndex,
                                       LocationType locationType) const = 0;
  virtual int32_t GetCargoMaxLevel(SegmentType segmentType, CargoType cargoType, int locationIndex,
                                   LocationType locationType) const = 0;
  // Returns whether the player can afford the next level of a cargo kind that the trucks carry.
  virtual bool GetIsAnyCargoUpgradeable(SegmentType segmentType, int locationIndex,
                                        LocationType locationType) const = 0;
};
