#pragma once
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "base/Context.h"
#include "engine/Assets.h"

// "Buttons/Green" is "GUI/Pictures/Buttons/Green"; pictures of the playfield keep their whole path.
std::string GuiPicturePath(std::string_view name);

// How far the edges of the pictures reach in that canvases stretch, from "GUI/Pictures/Borders.txt".
class PictureBorders {
 public:
  void PostConstruct();
  // In the picture's own units, the same on all sides; 0 for pictures that are scaled as a whole.
  float BorderOf(const std::string& picture) const;

 private:
  Inject<Assets> assets;
  std::unordered_map<std::string, float> borders;
};

// The pictures that stand for resources and other definitions, by their `Asset`: those of "GUI/Pictures/Catalogue".
// The first one also stands for whatever is missing.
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
