#pragma once
#include <cstdint>
#include <utility>
#include <vector>

#include "states/Enumerations.h"

class CargoMono;

// Knows all about the kinds of cargo: makes cargo objects, and tells how far the player has upgraded a kind, what that
// earns and what the next level costs. Levels belong to the kind of segment, and are the same at all locations.
class ICargoManager {
 public:
  virtual ~ICargoManager() = default;

  // A new cargo at the location. The caller attaches it at once. None for a kind without a look.
  virtual CargoMono* GetNewCargo(CargoType cargoType, int locationIndex, LocationType locationType,
                                 bool getAsContainerVariant) = 0;
  // A new cargo of the kind that is rarest, given how many of each are there. Takes the kinds with three or more off
  // the list, and makes none when no other is left.
  virtual CargoMono* GetCargoBalanced(std::vector<std::pair<CargoType, int>>& cargoTypes, SegmentType segmentType,
                                      int locationIndex, LocationType locationType) = 0;

  // One level up. The caller has tested the maximum, and was paid.
  virtual void UpgradeCargo(SegmentType segmentType, CargoType cargoType) = 0;
  virtual int32_t GetCargoLevel(SegmentType segmentType, CargoType cargoType) const = 0;

  // What a unit brings beyond its base value when it is delivered, or dropped by hand.
  virtual int64_t GetCargoDeliveryBonus(SegmentType segmentType, CargoType cargoType, int locationIndex,
                                        LocationType locationType) const = 0;
  virtual int64_t GetCargoDropBonus(SegmentType segmentType, CargoType cargoType, int locationIndex,
                                    LocationType locationType) const = 0;
  // Of the next level, in soft currency.
  virtual int64_t GetCargoUpgradePrice(SegmentType segmentType, CargoType cargoType, int locationIndex,
                                       LocationType locationType) const = 0;
  virtual int32_t GetCargoMaxLevel(SegmentType segmentType, CargoType cargoType, int locationIndex,
                                   LocationType locationType) const = 0;
  // Whether the player can afford the next level of a kind that the trucks carry.
  virtual bool GetIsAnyCargoUpgradeable(SegmentType segmentType, int locationIndex,
                                        LocationType locationType) const = 0;
};
