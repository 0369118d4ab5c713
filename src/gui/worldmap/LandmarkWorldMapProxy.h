#pragma once
#include <string_view>
#include <vector>

#include "architecture/items/IItemManager.h"

// Gives access to the landmarks that the player has won in special events. `name` is the name of the landmark's
// definition.
class LandmarkWorldMapProxy {
 public:
  bool HasLandmark(std::string_view name) const;
  // Returns true for a landmark that was won, but that the player hasn't seen on the map yet.
  bool FirstTimeEncounted(std::string_view name) const;
  void EncountLandmark(std::string_view name) const;
  // Returns the names of all landmarks that can be won.
  std::vector<std::string_view> LandmarksKeys() const;

 private:
  Inject<IItemManager> items;
};
