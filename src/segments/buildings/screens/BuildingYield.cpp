/*
 * Holds what differs between the yields of hotel, restaurant and bank as data, and feeds it to a
 * shared stat row. BindTo gives the row functions that read the building when they are called, so
 * nothing is stored from the time of binding. Update then makes the row read them again.
 */
#include "segments/buildings/screens/BuildingYield.h"

#include "engine/Clock.h"
#include "playfield/IHotelSegment.h"
#include "segments/buildings/BankBuildingSegment.h"
#include "segments/buildings/RestaurantBuildingSegment.h"

const BuildingYield BuildingYield::hotel{
    "Idle_Gain",
    "Profit",
    ParameterType::IdleCash,
    [](const IBuilding& building, int level) {
      // The cast throws std::bad_cast for another kind of building, so a yield must be used with
      // buildings of its own kind.
      return dynamic_cast<const IHotelSegment&>(building).GetIdleBonusByLevel(level);
    },
    "Hotel_Description",
    false};
const BuildingYield BuildingYield::restaurant{
    "Restaurant_value_comment",
    "Restaurant_value_title",
    ParameterType::CashPerSecond,
    [](const IBuilding& building, int level) {
      return double(dynamic_cast<const RestaurantBuildingSegment&>(building).CalculateProfitPerSecond(level));
    },
    "Restaurant_Description",
    true};
const BuildingYield BuildingYield::bank{
    "Bank_Value_Comment",
    "Bank_Value_Title",
    ParameterType::Hours,
    [](const IBuilding& building, int level) {
      const int64_t ticks = dynamic_cast<const BankBuildingSegment&>(building).MaxIdleAccumulationTime(level);
      // Turns clock ticks into hours: ticks worth 7200 seconds give 2. The divisor is a double, so
      // parts of an hour are kept.
      return double(ticks) / (3600. * IClock::ticksPerSecond);
    },
    "Bank_Description",
    true};

// The sales office and the lab end in the default branch, so callers must test the result.
const BuildingYield* BuildingYield::Of(BuildingType type) {
  switch (type) {
    case BuildingType::Hotel:
      return &hotel;
    case BuildingType::Restaurant:
      return &restaurant;
    case BuildingType::Bank:
      return &bank;
    default:
      return nullptr;
  }
}

void BuildingYield::BindTo(StatUpgradeMV& row, const IEconomyController& economy,
                           std::function<IBuilding*()> building) const {
  row.isButtonHidden = true;
  row.isIncreaseDisplayingLevelValue = false;
  // Both functions are only called while there is a building.
  const auto price = [building](int) {
    return StatUpgradeMV::Price{double(building()->UpgradePrice()), &building()->UpgradePriceResource()};
  };
  // The economy is captured by reference and must live as long as the row may call this.
  const auto canAfford = [building, &economy](int) {
    return economy.CanAfford(building()->UpgradePrice(), &building()->UpgradePriceResource());
  };
  // Unlike the two functions above, this one handles a missing building and gives 0. `at` is
  // copied, so the function doesn't hold on to this object.
  const auto value = [building, at = at](int level) { return building() ? at(*building(), level) : 0; };
  row.Initialize({nameKey, price, canAfford}, {{parameterKey, type, value}});
}

void BuildingYield::Update(StatUpgradeMV& row, const IBuilding& building, float deltaTime) {
  row.UpdateState(deltaTime, building.BuildingLevel(), building.IsMaxlevel());
  row.RedrawParameters();  // the yield also depends on boosters, other buildings and waiting cargo
}

// For a sea port the restaurant's key becomes "Restaurant_Description_SeaPort", while the hotel's
// stays "Hotel_Description" for each line. Lines without a case of their own use the ending for
// trucks.
std::string BuildingYield::DescriptionKey(SegmentType line) const {
  const std::string key = descriptionKey;
  if (!hasDescriptionForEachLine) return key;
  switch (line) {
    case SegmentType::TrainStation:
      return key + "_Trains";
    case SegmentType::SeaPort:
      return key + "_SeaPort";
    case SegmentType::Airport:
      return key + "_Airport";
    default:
      return key + "_Trucks";
  }
}
