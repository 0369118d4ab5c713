#pragma once
#include <string_view>

#include "states/Enumerations.h"

// The city's buildings, the lab not among them; the park counts when asked for.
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

// The key of the text that names a segment's vehicles.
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
