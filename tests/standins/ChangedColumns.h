/*
 * Lets a test override single columns of a real configuration: GetValue looks in `changed` first,
 * and everything else is passed on to `real`.
 */
#pragma once
#include <map>
#include <memory>

#include "configuration/ISegmentConfiguration.h"

// The default sheets of one kind of traffic. The columns in `changed` have the same value everywhere.
template <class Column>
struct ChangedColumns final : ISegmentConfigurationDictionary<Column> {
  // Must be set before the first call that is passed on, because it is used without a check for
  // null.
  std::shared_ptr<ISegmentConfigurationDictionary<Column>> real;
  std::map<Column, double> changed;
  double GetValue(int segment, int level, Column column, double fallback, int index,
                  LocationType locationType) const override {
    // A changed column wins for every segment, level and index, and the fallback is ignored.
    const auto found = changed.find(column);
    return found == changed.end() ? real->GetValue(segment, level, column, fallback, index, locationType)
                                  : found->second;
  }
  // Changing a column's value doesn't change its maximum, which still comes from the real sheet.
  int GetValueMax(int segment, Column column, int index, LocationType locationType) const override {
    return real->GetValueMax(segment, column, index, locationType);
  }
  int GetSegmentCount(int index, LocationType locationType) const override {
    return real->GetSegmentCount(index, locationType);
  }
  std::span<const CargoType> GetCargoTypes(int segment, int index, LocationType locationType) const override {
    return real->GetCargoTypes(segment, index, locationType);
  }
};
