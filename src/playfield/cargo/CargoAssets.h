#pragma once
#include <string>
#include <vector>

#include "base/Context.h"
#include "engine/Curve.h"
#include "engine/Scene.h"
#include "states/Enumerations.h"

// How one kind of cargo looks.
struct CargoAssetConfiguration {
  std::string name;  // name of the goods: "Bricks"
  CargoType type = CargoType::None;
  Color color;                 // of the body
  Color vehicleColor;          // colour of vehicles that carry this cargo
  std::string logo;            // picture of the goods on the body
  std::string bodyHorizontal;  // picture of the cargo on belts and in the player's hand
  std::string bodyVertical;    // picture of the cargo on vehicles

  std::string LocalizationKey() const { return "Resource_" + name; }
  void Describe(Members& m);
};

// The looks of all kinds of cargo, as containers and as crates, from "Playfield/CargoConfiguration". The playfield has
// one object of this class.
class CargoAssetsConfigurationCollection {
 public:
  void PostConstruct();

  // Returns nullptr for a kind of cargo that the asset lacks.
  const CargoAssetConfiguration* GetConfiguration(CargoType cargoType, bool asContainer) const;
  // Returns the look of cargo in a segment: containers at sea ports, crates everywhere else.
  const CargoAssetConfiguration* GetConfiguration(CargoType cargoType, SegmentType segmentType) const {
    return GetConfiguration(cargoType, segmentType == SegmentType::SeaPort);
  }
  // The colours of boosted vehicles.
  const ColorGradient& RainbowGradient() const { return rainbowGradient; }

  void Describe(Members& m);

 private:
  Inject<Scene> scene;
  std::vector<CargoAssetConfiguration> containers;
  std::vector<CargoAssetConfiguration> crates;
  ColorGradient rainbowGradient;
};
