/*
 * Fills two rows from the unlock conditions of a building and keeps their counts current. AttachTo
 * resets the rows and picks icons and texts, which stay until the next call or a change of
 * language. ModelUpdate then asks the playfield for the counts in each frame, so a row shows no
 * value until the first frame after AttachTo.
 */
#include "segments/buildings/screens/BuildingRequesitesScreenMV.h"

#include "segments/buildings/screens/BuildingHeaderImages.h"

namespace {

const char* NameKeyOf(BuildingType type) {
  switch (type) {
    case BuildingType::SalesOffice:
      return "Cargo_shop_window_title";
    case BuildingType::Restaurant:
      return "Restaurant_Header";
    case BuildingType::Hotel:
      return "Hotel_Header";
    case BuildingType::Bank:
      return "Bank_Header";
    default:
      return "";
  }
}

struct Transport {
  const char* requiredKey;
  size_t icon;
};
// The icon number is an index into segmentIcons, so the order of that list and these numbers must
// change together.
Transport TransportOf(SegmentType type) {
  switch (type) {
    case SegmentType::TruckLoadingArea:
      return {"Requisites_Window_TruckRequired", 0};
    case SegmentType::TrainStation:
      return {"Requisites_Window_TrainsRequired", 1};
    case SegmentType::SeaPort:
      return {"Requisites_Window_SeaportsRequired", 2};
    case SegmentType::Airport:
      return {"Requisites_Window_AirportsRequired", 3};
    case SegmentType::Bank:
      return {"", 4};
    default:
      return {"", 0};
  }
}

}  // namespace

void BuildingRequesitesScreenMV::Describe(Members& m) {
  m("buildingHeaderImages", buildingHeaderImages);
  m("segmentIcons", segmentIcons);
}

void BuildingRequesitesScreenMV::Start() {
  Keep(texts->Changed.Add([this] { ShowTexts(); }));
}

void BuildingRequesitesScreenMV::AttachTo(BuildingType building, const SegmentConditions& unlockConditions) {
  buildingType = building;
  auto condition = unlockConditions.begin();
  for (Row& row : rows) {
    // Takes conditions in their order and ignores those after the second. A row that is left over
    // gets a default condition, which clears what an earlier building put there.
    row.condition = condition != unlockConditions.end() ? *condition++ : SegmentCondition();
    // No count is -1, so the first Count writes the text even when the count is 0.
    row.current = -1;
    row.value = "";
    row.isFulfilled = false;
    const size_t icon = TransportOf(row.condition.segmentType).icon;
    // A list with too few icons gives an empty name instead of a read past its end.
    const bool hasIcon = row.condition.segmentType != SegmentType::None && icon < segmentIcons.size();
    row.icon = hasIcon ? segmentIcons[icon] : std::string();
  }
  HasSecondCondition = rows[1].condition.segmentType != SegmentType::None;
  ShowHeaderImage(buildingHeaderImages, building);
  ShowTexts();
}

void BuildingRequesitesScreenMV::ShowTexts() {
  LocalizedBuildingName = texts->GetText(NameKeyOf(buildingType));
  for (Row& row : rows) row.description = texts->GetText(TransportOf(row.condition.segmentType).requiredKey);
}

void BuildingRequesitesScreenMV::ModelUpdate(float) {
  for (Row& row : rows)
    if (row.condition.segmentType != SegmentType::None) Count(row);
}

// Counts the completed segments, or the unlocked ones if more of them are required.
void BuildingRequesitesScreenMV::Count(Row& row) {
  const auto& [segmentType, unlocked, completed] = row.condition;
  // With unlocked 3 and completed 1, three are required and unlocked segments are counted, so two
  // of them show "2/3". With both at 3, the completed ones are counted.
  const int required = std::max(unlocked, completed);
  const int current = completed < unlocked ? query->GetUnlockedCount(segmentType, location->CurrentLocationIndex())
                                           : query->GetCompletedCount(segmentType, location->CurrentLocationIndex());
  row.isFulfilled = current >= required;
  // The string is built anew when the count changes, not in each frame. The required number can't
  // change without AttachTo, which resets the count.
  if (std::exchange(row.current, current) != current)
    row.value = std::to_string(current) + "/" + std::to_string(required);
}
