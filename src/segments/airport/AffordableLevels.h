#pragma once
#include "configuration/ISegmentConfiguration.h"
#include "economy/IEconomyController.h"

// For the arrow over a lifter or the delivery car: how many of the levels that are left the player could pay now, each
// for itself.
template <class Column>
int CountAffordableLevels(const IEconomyController& economy, const ISegmentConfiguration<Column>& columns,
                          Column prices, int level) {
  int count = 0;
  for (const int last = columns.GetValueMax(prices); level < last; ++level)
    count += economy.CanAfford(Truncate(columns.GetValue(level, prices, 0)));
  return count;
}
