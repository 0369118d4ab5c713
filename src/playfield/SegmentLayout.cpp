#include "playfield/SegmentLayout.h"

namespace {

using enum SegmentType;

// Whether a row is used depends on banks being enabled. Without banks, some of their places have a park.
enum class Place { Always, WithBank, WithoutBank };

struct Row : SegmentLayoutInstruction {
  Place place = Place::Always;
};

// Requires this many unlocked and completed segments of a kind.
constexpr SegmentCondition Has(SegmentType segmentType, int unlocked, int completed = 0) {
  return {segmentType, unlocked, completed};
}
constexpr SegmentConditions always;

constexpr Row oldWorld[] = {
    {{TruckLoadingArea, always, always}},
    {{SalesOffice, always, Has(TruckLoadingArea, 2), TruckLoadingArea}},
    {{TruckLoadingArea, always, Has(TruckLoadingArea, 1, 1)}},
    {{RestaurantBuilding, Has(TruckLoadingArea, 2), Has(TruckLoadingArea, 3, 3), TruckLoadingArea}},
    {{TruckLoadingArea, Has(TruckLoadingArea, 2), Has(TruckLoadingArea, 2, 2)}},
    {{Hotel, Has(TruckLoadingArea, 3), Has(TruckLoadingArea, 4), TruckLoadingArea}},
    {{TruckLoadingArea, Has(TruckLoadingArea, 3), Has(TruckLoadingArea, 3, 3)}},
    {{Bank, Has(TruckLoadingArea, 4), Has(TruckLoadingArea, 5), TruckLoadingArea}, Place::WithBank},
    {{Park, Has(TruckLoadingArea, 4), Has(TruckLoadingArea, 4), TruckLoadingArea}, Place::WithoutBank},
    {{TruckLoadingArea, Has(TruckLoadingArea, 4), Has(TruckLoadingArea, 4, 4)}},
    {{ResearchLab, always, Has(TruckLoadingArea, 5), TruckLoadingArea}},
    {{TrainStation, Has(TruckLoadingArea, 0), Has(TruckLoadingArea, 0)}},
    {{SalesOffice, Has(TrainStation, 1), Has(TrainStation, 2), TrainStation}},
    {{TrainStation, Has(TrainStation, 1), Has(TrainStation, 1, 1)}},
    {{RestaurantBuilding, Has(TrainStation, 2), Has(TrainStation, 3), TrainStation}},
    {{TrainStation, Has(TrainStation, 2), Has(TrainStation, 2, 2)}},
    {{Hotel, Has(TrainStation, 3), Has(TrainStation, 4), TrainStation}},
    {{TrainStation, Has(TrainStation, 3), Has(TrainStation, 3, 3)}},
    {{Bank, Has(TrainStation, 4), {Has(Bank, 1, 1), Has(TrainStation, 5)}, TrainStation}, Place::WithBank},
    {{Park, Has(TrainStation, 4), always, TrainStation}, Place::WithoutBank},
    {{TrainStation, Has(TrainStation, 4), Has(TrainStation, 4, 4)}},
    {{Park, Has(SeaPort, 0), Has(TrainStation, 2), TrainStation}},
    {{SeaPort, always, always}},
    {{SalesOffice, Has(SeaPort, 1), Has(SeaPort, 2), SeaPort}},
    {{SeaPort, Has(SeaPort, 1), Has(SeaPort, 1, 1)}},
    {{RestaurantBuilding, Has(SeaPort, 2), Has(SeaPort, 3), SeaPort}},
    {{SeaPort, Has(SeaPort, 2), Has(SeaPort, 2, 2)}},
    {{Hotel, Has(SeaPort, 3), Has(SeaPort, 4), SeaPort}},
    {{SeaPort, Has(SeaPort, 3), Has(SeaPort, 3, 3)}},
    {{Bank, Has(SeaPort, 4), {Has(Bank, 2, 2), Has(SeaPort, 5)}, SeaPort}, Place::WithBank},
    {{Park, Has(SeaPort, 4), Has(SeaPort, 4), SeaPort}, Place::WithoutBank},
    {{SeaPort, Has(SeaPort, 4), Has(SeaPort, 4, 4)}},
    {{Park, Has(Airport, 0), always, SeaPort}},
    {{Airport, always, always}},
    {{SalesOffice, Has(Airport, 1), Has(Airport, 2), Airport}},
    {{Airport, Has(Airport, 1), Has(Airport, 1, 1)}},
    {{RestaurantBuilding, Has(Airport, 2), Has(Airport, 3), Airport}},
    {{Airport, Has(Airport, 2), Has(Airport, 2, 2)}},
    {{Hotel, Has(Airport, 3), Has(Airport, 4), Airport}},
    {{Airport, Has(Airport, 3), Has(Airport, 3, 3)}},
    {{Bank, Has(Airport, 4), {Has(Bank, 3, 3), Has(Airport, 5)}, Airport}, Place::WithBank},
    {{Airport, Has(Airport, 4), Has(Airport, 4, 4)}},
};

constexpr Row firstLocation[] = {
    {{TruckLoadingArea, always, always}},
    {{Park, always, Has(TruckLoadingArea, 1), TruckLoadingArea}},
    {{TruckLoadingArea, always, Has(TruckLoadingArea, 1, 1)}},
    {{RestaurantBuilding, always, Has(TruckLoadingArea, 2, 2), TruckLoadingArea}},
    {{TrainStation, always, Has(RestaurantBuilding, 1)}},
    {{Park, Has(TrainStation, 1), Has(TrainStation, 1), TrainStation}},
    {{TrainStation, always, Has(TrainStation, 1, 1)}},
    {{Hotel, always, Has(TrainStation, 2, 2), TrainStation}},
    {{ResearchLab, Has(TruckLoadingArea, 1), Has(TruckLoadingArea, 1), TruckLoadingArea}},
    {{Bank, always, always, TruckLoadingArea}, Place::WithBank},
};

constexpr Row secondLocation[] = {
    {{TruckLoadingArea, always, always}},
    {{Park, always, Has(TruckLoadingArea, 1), TruckLoadingArea}},
    {{TruckLoadingArea, always, Has(TruckLoadingArea, 1, 1)}},
    {{Park, Has(TruckLoadingArea, 2), Has(TruckLoadingArea, 2), TruckLoadingArea}},
    {{TruckLoadingArea, Has(TruckLoadingArea, 2), Has(TruckLoadingArea, 2, 2)}},
    {{RestaurantBuilding, always, Has(TruckLoadingArea, 3, 3), TruckLoadingArea}},
    {{TrainStation, always, Has(RestaurantBuilding, 1)}},
    {{Park, Has(TrainStation, 1), Has(TrainStation, 1), TrainStation}},
    {{TrainStation, Has(TrainStation, 1), Has(TrainStation, 1, 1)}},
    {{Park, Has(TrainStation, 2), Has(TrainStation, 2), TrainStation}},
    {{TrainStation, Has(TrainStation, 2), Has(TrainStation, 2, 2)}},
    {{Hotel, always, Has(TrainStation, 3, 3), TrainStation}},
    {{SeaPort, always, Has(Hotel, 1)}},
    {{Park, Has(SeaPort, 1), Has(SeaPort, 1), SeaPort}},
    {{SeaPort, Has(SeaPort, 1), Has(SeaPort, 1, 1)}},
    {{Park, Has(SeaPort, 2), Has(SeaPort, 2), SeaPort}},
    {{SeaPort, Has(SeaPort, 2), Has(SeaPort, 2, 2)}},
    {{RestaurantBuilding, always, Has(SeaPort, 3, 3), SeaPort}},
    {{Bank, always, always, TruckLoadingArea}, Place::WithBank},
};

constexpr Row thirdLocation[] = {
    {{TruckLoadingArea, always, always}},
    {{Park, always, Has(TruckLoadingArea, 1), TruckLoadingArea}},
    {{TruckLoadingArea, always, Has(TruckLoadingArea, 1, 1)}},
    {{Park, Has(TruckLoadingArea, 2), Has(TruckLoadingArea, 2), TruckLoadingArea}},
    {{TruckLoadingArea, Has(TruckLoadingArea, 2), Has(TruckLoadingArea, 2, 2)}},
    {{Park, Has(TruckLoadingArea, 3), Has(TruckLoadingArea, 3), TruckLoadingArea}},
    {{TruckLoadingArea, Has(TruckLoadingArea, 3), Has(TruckLoadingArea, 3, 3)}},
    {{RestaurantBuilding, always, Has(TruckLoadingArea, 4, 4), TruckLoadingArea}},
    {{TrainStation, always, Has(RestaurantBuilding, 1)}},
    {{Park, Has(TrainStation, 1), Has(TrainStation, 1), TrainStation}},
    {{TrainStation, Has(TrainStation, 1), Has(TrainStation, 1, 1)}},
    {{Park, Has(TrainStation, 2), Has(TrainStation, 2), TrainStation}},
    {{TrainStation, Has(TrainStation, 2), Has(TrainStation, 2, 2)}},
    {{Park, Has(TrainStation, 3), Has(TrainStation, 3), TrainStation}},
    {{TrainStation, Has(TrainStation, 3), Has(TrainStation, 3, 3)}},
    {{Hotel, always, Has(TrainStation, 4, 4), TrainStation}},
    {{SeaPort, always, Has(Hotel, 1)}},
    {{Park, Has(SeaPort, 1), Has(SeaPort, 1), SeaPort}},
    {{SeaPort, Has(SeaPort, 1), Has(SeaPort, 1, 1)}},
    {{Park, Has(SeaPort, 2), Has(SeaPort, 2), SeaPort}},
    {{SeaPort, Has(SeaPort, 2), Has(SeaPort, 2, 2)}},
    {{Park, Has(SeaPort, 3), Has(SeaPort, 3), SeaPort}},
    {{SeaPort, Has(SeaPort, 3), Has(SeaPort, 3, 3)}},
    {{RestaurantBuilding, always, Has(SeaPort, 4, 4), SeaPort}},
    {{Airport, always, Has(RestaurantBuilding, 2)}},
    {{Park, Has(Airport, 1), Has(Airport, 1), Airport}},
    {{Airport, Has(Airport, 1), Has(Airport, 1, 1)}},
    {{Park, Has(Airport, 2), Has(Airport, 2), Airport}},
    {{Airport, Has(Airport, 2), Has(Airport, 2, 2)}},
    {{Park, Has(Airport, 3), Has(Airport, 3), Airport}},
    {{Airport, Has(Airport, 3), Has(Airport, 3, 3)}},
    {{Hotel, always, Has(Airport, 4, 4), Airport}},
    {{Bank, always, always, TruckLoadingArea}, Place::WithBank},
};

constexpr Row eventLocation[] = {
    {{TruckLoadingArea, always, Has(TruckLoadingArea, 0)}},
    {{Park, Has(TruckLoadingArea, 0), always, TruckLoadingArea}},
    {{TruckLoadingArea, Has(TruckLoadingArea, 1), Has(TruckLoadingArea, 0, 1)}},
    {{Park, Has(TruckLoadingArea, 1), always, TruckLoadingArea}},
    {{TruckLoadingArea, Has(TruckLoadingArea, 2), Has(TruckLoadingArea, 0, 2)}},
    {{Park, Has(TruckLoadingArea, 2), always, TruckLoadingArea}},
    {{TruckLoadingArea, Has(TruckLoadingArea, 3), Has(TruckLoadingArea, 0, 3)}},
    {{Park, Has(TruckLoadingArea, 3), always, TruckLoadingArea}},
    {{TruckLoadingArea, Has(TruckLoadingArea, 4), Has(TruckLoadingArea, 0, 4)}},
    {{Park, Has(TruckLoadingArea, 4), always, TruckLoadingArea}},
};

std::vector<SegmentLayoutInstruction> Choose(std::span<const Row> rows, bool isBankEnabled) {
  const Place leftOut = isBankEnabled ? Place::WithoutBank : Place::WithBank;
  std::vector<SegmentLayoutInstruction> chosen;
  for (const Row& row : rows)
    if (row.place != leftOut) chosen.push_back(row);
  return chosen;
}

}  // namespace

LayoutInstructions BuildLayoutInstructions(LocationType locationType, bool isBankEnabled) {
  if (locationType == LocationType::Event) return {Choose(eventLocation, isBankEnabled)};
  return {Choose(oldWorld, isBankEnabled), Choose(firstLocation, isBankEnabled), Choose(secondLocation, isBankEnabled),
          Choose(thirdLocation, isBankEnabled)};
}

Vector3 LineStartPoint(LocationType locationType) {
  return {1.631f, locationType == LocationType::Event ? 100.f : 0.f, 0};
}
