#pragma once
#include "configuration/ISegmentConfiguration.h"
#include "economy/IEconomyController.h"

// Returns how many of the remaining levels the player could afford now, each taken alone. Shown by the arrow over a
// lifter or the delivery car.
template <class Column>
int CountAffordableLevels(const IEconomyController& economy, const ISegmentConfiguration<Column>& columns,
                          Column prices, int level) {
  int count = 0;
  for (const int last = columns.GetValueMax(prices); level < last; ++level)
    count += economy.CanAfford(Truncate(columns.GetValue(level, prices, 0)));
  return count;
}
