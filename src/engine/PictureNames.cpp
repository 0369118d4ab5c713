/*
 * Translates the names that definitions and layouts use into picture paths, and looks up the
 * borders of pictures. Both lookup classes fill their tables in PostConstruct(), which must run
 * before the first query.
 */
#include "engine/PictureNames.h"

#include <algorithm>
#include <sstream>

#include "base/Log.h"

std::string GuiPicturePath(std::string_view name) {
  if (name.empty() || name.starts_with("GUI/") || name.starts_with("Playfield/")) return std::string(name);
  return "GUI/Pictures/" + std::string(name);
}

void PictureBorders::PostConstruct() {
  // The text holds pairs of a name and a number, separated by blanks. Reading ends at the first
  // pair that doesn't parse, and a missing file leaves the table empty, so every border is 0.
  std::istringstream lines(assets->Read("GUI/Pictures/Borders", ".txt").value_or(""));
  std::string picture;
  float border = 0;
  while (lines >> picture >> border) borders[GuiPicturePath(picture)] = border;
}

float PictureBorders::BorderOf(const std::string& picture) const {
  const auto known = borders.find(picture);
  return known == borders.end() ? 0 : known->second;
}

void StringToSpriteConfigurationCollection::PostConstruct() {
  constexpr std::string_view first = "Currency_Soft";
  for (const std::string& name : assets->List("GUI/Pictures/Catalogue", ".svg"))
    Configurations.insert(name == first ? Configurations.begin() : Configurations.end(),
                          {name, "GUI/Pictures/Catalogue/" + name});
}

const std::string& StringToSpriteConfigurationCollection::GetSprite(std::string_view key) const {
  // The function returns a reference, so the empty result must outlive the call.
  static const std::string none;
  const auto found = std::find_if(Configurations.begin(), Configurations.end(),
                                  [key](const StringToSpriteConfiguration& entry) { return entry.Key == key; });
  if (found != Configurations.end()) return found->Sprite;
  LogError("StringToSpriteConfigurationCollection: Unable to provide sprite config for key: " + std::string(key) +
           ". Attempting to fall back on first available.");
  return Configurations.empty() ? none : Configurations.front().Sprite;
}
