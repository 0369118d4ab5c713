#pragma once
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "base/Context.h"
#include "engine/Assets.h"

// Returns the path of a picture: "GUI/Pictures/Buttons/Green" for "Buttons/Green". Paths that begin with "GUI/" or
// "Playfield/" stay as they are.
std::string GuiPicturePath(std::string_view name);

// The borders of pictures that canvases stretch, from "GUI/Pictures/Borders.txt". A border keeps its size while the
// middle is stretched.
class PictureBorders {
 public:
  void PostConstruct();
  // Returns the width of the border on all four sides, in the picture's own units. 0 means that the whole picture is
  // scaled.
  float BorderOf(const std::string& picture) const;

 private:
  Inject<Assets> assets;
  std::unordered_map<std::string, float> borders;
};

// The pictures of resources and other definitions: the files in "GUI/Pictures/Catalogue". The key is the definition's
// `asset`. An unknown key is logged and gets the first picture.
struct StringToSpriteConfiguration {
  std::string Key;
  std::string Sprite;
};
class StringToSpriteConfigurationCollection {
 public:
  std::vector<StringToSpriteConfiguration> Configurations;

  void PostConstruct();
  const std::string& GetSprite(std::string_view key) const;

 private:
  Inject<Assets> assets;
};
