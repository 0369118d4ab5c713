#pragma once
#include <vector>

#include "engine/Geometry.h"

// The colours of a segment's vehicles, which take them in turn. The playfield and the screens read them from the same
// asset: vehicleColors="Playfield/SeaPort/ShipColors".
struct VehicleColors {
  std::vector<Color> colors;

  // Returns the colour of a vehicle, by its place in the fleet. White if there are no colours.
  Color Of(int place) const { return colors.empty() ? Color() : colors[size_t(place) % colors.size()]; }
  void Describe(Members& m) { m("colors", colors); }
};
