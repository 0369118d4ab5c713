/*
 * Looks up the cargo types of a segment and the text key of each type. CargoTypesOf limits both
 * positions to the size of its tables, so an index of any size finds an entry, and returns a view
 * of constant data that stays valid for the whole run. Event locations share one table by segment,
 * while other locations also choose a row by their index.
 */
#include <algorithm>

#include "configuration/CargoTypeExtensions.h"
#include "configuration/SegmentTables.h"

namespace {

using enum CargoType;

constexpr size_t segmentsOfLocation = 5;

// The second location lists only two types for its first two segments. The third element is then
// zero-initialized, and CargoTypesOf relies on that value being None.
constexpr CargoType genericCargoTypes[][segmentsOfLocation][3] = {
    {{Red, Green, Violet},
     {Blue, Yellow, Pink},
     {White, Black, Gray},
     {DarkRed, LightGreen, LightViolet},
     {LightBlue, Brown, Rose}},
    {{Green, Violet},
     {Yellow, Blue},
     {White, Black, Gray},
     {DarkRed, LightGreen, LightViolet},
     {LightBlue, Brown, Rose}},
    {{Red, Green, Violet},
     {Pink, Yellow, Blue},
     {DarkRed, LightGreen, LightViolet},
     {DarkRed, LightGreen, LightViolet},
     {LightBlue, Brown, Rose}},
    {{Red, Green, Violet},
     {Pink, Yellow, Blue},
     {DarkRed, LightGreen, LightViolet},
     {LightBlue, Rose, Brown},
     {LightBlue, Brown, Rose}},
};

constexpr CargoType eventCargoTypes[segmentsOfLocation][5] = {
    {Strawberry, Lemon, Melon, Strawberry, Lemon}, {Melon, Strawberry, Lemon, Melon, Plum},
    {Strawberry, Plum, Lemon, Plum, Pineapple},    {Melon, Pineapple, Plum, Pineapple, Strawberry},
    {Lemon, Pineapple, Melon, Plum, Pineapple},
};

// Limits a position to the entries of a table: later positions use the last entry.
size_t Within(int position, size_t count) { return std::min(size_t(std::max(position, 0)), count - 1); }

}  // namespace

std::span<const CargoType> CargoTypesOf(int segment, int locationIndex, LocationType locationType) {
  // Within() raises negative positions to 0 before the conversion to size_t, which would otherwise
  // make them huge and select the last entry. Segment 7 becomes 4.
  const size_t position = Within(segment, segmentsOfLocation);
  if (locationType == LocationType::Event) return eventCargoTypes[position];
  // The table has four rows, so location 6 uses row 3.
  const std::span<const CargoType> cargo =
      genericCargoTypes[Within(locationIndex, std::size(genericCargoTypes))][position];
  // Location 1 with segment 0 holds Green, Violet and None, so the caller gets a span of two and
  // never sees the filler.
  return cargo.back() == None ? cargo.first(2) : cargo;
}

// The enumerators are colours for many goods, so the key can't be derived from the name: Red gives
// Resource_Bricks. None has no case and gets the default text.
std::string_view GetLocalizationTag(CargoType cargoType) {
  switch (cargoType) {
    case Red:
      return "Resource_Bricks";
    case Green:
      return "Resource_Wood";
    case Violet:
      return "Resource_Steel";
    case Blue:
      return "Resource_Tomatoes";
    case Yellow:
      return "Resource_Cucumber";
    case Pink:
      return "Resource_Corn";
    case White:
      return "Resource_Bananas";
    case Black:
      return "Resource_Oranges";
    case Gray:
      return "Resource_Coffee";
    case DarkRed:
      return "Resource_Coal";
    case LightGreen:
      return "Resource_Oil";
    case LightViolet:
      return "Resource_Gas";
    case LightBlue:
      return "Resource_Ice";
    case Brown:
      return "Resource_Cotton";
    case Rose:
      return "Resource_Water";
    case Strawberry:
      return "Resource_Strawberry";
    case Pineapple:
      return "Resource_Pineapple";
    case Plum:
      return "Resource_Plum";
    case Melon:
      return "Resource_Melon";
    case Lemon:
      return "Resource_Lemon";
    default:
      return "Unavalible";
  }
}
