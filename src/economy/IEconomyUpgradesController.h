#pragma once
#include <vector>

#include "base/Context.h"
#include "configuration/ISegmentConfiguration.h"

// Tells upgrade arrows and buttons how many levels in a row the player could buy right now, in the currency of the
// location on screen. Cheap enough to be asked in every frame.
class IEconomyUpgradesController {
 public:
  static constexpr int MaximumCount = 9;

  virtual ~IEconomyUpgradesController() = default;

  // `upgradeKey` is the column with the prices of the levels. Returns 0 from the last level on.
  template <class Column>
  int GetUpgradesCountByType(Column upgradeKey, const ISegmentConfiguration<Column>& configuration, int currentLevel) {
    const PriceColumn prices{
        {&typeTag<Column>, int(upgradeKey), configuration.GetSegmentType(), configuration.SegmentIndex(),
         configuration.LocationIndex(), configuration.GetLocationType()},
        &configuration,
        &ReadLevels<Column>};
    return Count(prices, currentLevel);
  }

 protected:
  // Identifies a column of prices. A configuration's address can't do that, since configurations are made anew with
  // their segments.
  struct PriceKey {
    const std::string_view* columns;
    int column;
    SegmentType segmentType;
    int segmentIndex;
    int locationIndex;
    LocationType locationType;
    auto operator<=>(const PriceKey&) const = default;
  };
  struct PriceColumn {
    PriceKey key;
    const void* configuration;
    std::vector<double> (*readLevels)(const void* configuration, int column);
  };
  virtual int Count(const PriceColumn& prices, int currentLevel) = 0;

 private:
  template <class Column>
  static std::vector<double> ReadLevels(const void* configuration, int column) {
    const auto& levels = *static_cast<const ISegmentConfiguration<Column>*>(configuration);
    std::vector<double> prices(size_t(levels.GetValueMax(Column(column))) + 1);
    for (size_t level = 0; level < prices.size(); ++level)
      prices[level] = levels.GetValue(int(level), Column(column), 0);
    return prices;
  }
};
