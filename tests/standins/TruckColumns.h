#pragma once
#include <vector>

#include "configuration/ITruckSegmentConfiguration.h"

// The columns of a truck area, which all have the same values. Counts how often they are read.
struct StandInTruckColumns final : ITruckSegmentConfiguration {
  explicit StandInTruckColumns(std::vector<double> values = {100, 200, 300}) : levels(std::move(values)) {}
  std::vector<double> levels;
  int index = 0;
  mutable int reads = 0;
  SegmentType GetSegmentType() const override { return SegmentType::TruckLoadingArea; }
  int SegmentIndex() const override { return index; }
  int LocationIndex() const override { return 1; }
  LocationType GetLocationType() const override { return LocationType::Generic; }
  double GetValue(int level, TruckSegmentConfigType, double) const override {
    ++reads;
    return levels.at(size_t(level));
  }
  int GetValueMax(TruckSegmentConfigType) const override { return int(levels.size()) - 1; }
};
