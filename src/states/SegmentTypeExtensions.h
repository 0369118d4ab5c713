#pragma once
#include <string_view>

#include "states/Enumerations.h"

// Returns true for the city's buildings except the research lab. The park counts only with `acceptPark`.
constexpr bool IsBuilding(SegmentType segment, bool acceptPark = false) {
  switch (segment) {
    case SegmentType::SalesOffice:
    case SegmentType::Hotel:
    case SegmentType::RestaurantBuilding:
    case SegmentType::Bank:
      return true;
    case SegmentType::Park:
      return acceptPark;
    default:
      return false;
  }
}

// Returns the key of the localized text that names a segment's vehicles.
constexpr std::string_view GetLocalizationTag(SegmentType segment) {
  switch (segment) {
    case SegmentType::TruckLoadingArea:
      return "Short_Term_Contracts_Transport_Trucks";
    case SegmentType::TrainStation:
      return "Short_Term_Contracts_Transport_Trains";
    case SegmentType::SeaPort:
      return "Short_Term_Contracts_Transport_Ships";
    case SegmentType::Airport:
      return "Short_Term_Contracts_Transport_Planes";
    default:
      return "Unavalible";
  }
}
