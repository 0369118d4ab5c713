#pragma once
#include <string_view>
#include <vector>

#include "architecture/items/IItemManager.h"

// The landmarks that the player has won in special events, by the names of their definitions.
class LandmarkWorldMapProxy {
 public:
  bool HasLandmark(std::string_view name) const;
  // Whether he has not seen it on the map yet.
  bool FirstTimeEncounted(std::string_view name) const;
  void EncountLandmark(std::string_view name) const;
  // All that can be won.
  std::vector<std::string_view> LandmarksKeys() const;

 private:
  Inject<IItemManager> items;
};
