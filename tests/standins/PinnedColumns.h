#pragma once
#include <filesystem>
#include <string>
#include <vector>

#include "configuration/IRemoteConfigurationProvider.h"
#include "engine/Files.h"

// Replaces a column of the default sheets, so that the numbers in a test don't depend on the game's balance. A column
// of a segment also names its sheet and the segment.
struct PinnedColumn {
  std::string key;
  std::vector<double> values;  // an empty list makes the column missing
  std::string sheet;
  std::string segment;

  SheetFile AsSheet() const {
    std::string text = "," + key + "\n," + segment + "\n,\n,";
    for (const double value : values) text += "\n," + std::to_string(value);
    return {sheet + segment + key, text};
  }
};
using PinnedColumns = std::vector<PinnedColumn>;

// Saves the columns in a data folder, where the whole game finds them.
inline void SaveColumns(const std::filesystem::path& data, const PinnedColumns& columns) {
  Files files(data);
  files.CreateFolder("RemoteConfiguration");
  for (const PinnedColumn& column : columns) {
    const SheetFile sheet = column.AsSheet();
    files.Write("RemoteConfiguration/" + sheet.name, *sheet.text);
  }
}

// What the truck yards of the first location cost and pay.
inline const PinnedColumns firstYards = [] {
  const std::string sheet = "LocSegment_Trucks_Location1";
  return PinnedColumns{{"LaneCost", {1000, 40, 150, 600, 1500}, sheet, "S1"},
                       {"CargoValue", {10, 14, 20, 27, 38, 54, 75, 105}, sheet, "S1"},
                       {"CargoDragV", {5, 7, 10, 14, 19, 27, 38, 53}, sheet, "S1"},
                       {"CargoDragVReduced", {2, 3, 4, 5, 8, 11, 15, 21}, sheet, "S1"},
                       {"CargoCost", {60, 120, 240, 480, 960, 1920, 3840, 7680}, sheet, "S1"},
                       {"CraneUnlock", {500}, sheet, "S1"},
                       {"CraneCost", {150, 270, 486, 875, 1575, 2834, 5102, 9183, 16530, 29754}, sheet, "S1"},
                       {"ConveyorCost", {100, 180, 324, 583, 1050, 1890, 3401, 6122, 11020, 19836}, sheet, "S1"},
                       {"DroneUnlockCost", {6000}, sheet, "S1"},
                       {"LaneCost", {3000, 120, 450, 1800, 4500}, sheet, "S2"},
                       {"CraneUnlock", {1500}, sheet, "S2"}};
}();

// What the hotel of the first station earns in a minute.
inline const PinnedColumn firstHotel{
    "HotelIdleProfit", {0, 800, 1600, 2400, 3200, 4000}, "LocSegment_Building_Train_Location1", "Hotel"};
