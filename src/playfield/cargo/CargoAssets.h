#pragma once
#include <string>
#include <vector>

#include "base/Context.h"
#include "engine/Curve.h"
#include "engine/Scene.h"
#include "states/Enumerations.h"

// How one kind of cargo looks.
struct CargoAssetConfiguration {
  std::string name;  // of the goods: "Bricks"
  CargoType type = CargoType::None;
  Color color;                 // of the body
  Color vehicleColor;          // of what carries the kind
  std::string logo;            // pictures
  std::string bodyHorizontal;  // as it lies on belts and in the hand
  std::string bodyVertical;    // as it stands on vehicles

  std::string LocalizationKey() const { return "Resource_" + name; }
  void Describe(Members& m);
};

// The looks of all kinds, as containers and as crates, from "Playfield/CargoConfiguration". One object for the
// playfield.
class CargoAssetsConfigurationCollection {
 public:
  void PostConstruct();

  // Nothing for a kind that the asset lacks.
  const CargoAssetConfiguration* GetConfiguration(CargoType cargoType, bool asContainer) const;
  // The look in a segment: the sea port has containers, all others have crates.
  const CargoAssetConfiguration* GetConfiguration(CargoType cargoType, SegmentType segmentType) const {
    return GetConfiguration(cargoType, segmentType == SegmentType::SeaPort);
  }
  // For boosted vehicles.
  const ColorGradient& RainbowGradient() const { return rainbowGradient; }

  void Describe(Members& m);

 private:
  Inject<Scene> scene;
  std::vector<CargoAssetConfiguration> containers;
  std::vector<CargoAssetConfiguration> crates;
  ColorGradient rainbowGradient;
};
