#pragma once

// Columns that are read by row, from 0. Past the end of a column its last row counts; the fallback is the answer when
// there is none. T names the columns, see ConfigurationKeys.h. Research, rainbow boosters and packages log what they
// can't find, the others stay silent.
template <class T>
class IRowConfiguration {
 public:
  virtual ~IRowConfiguration() = default;
  virtual double GetValue(int row, T type, double fallback) const = 0;
  // The number of rows, 0 for a column that the sheets lack.
  virtual int GetValueMax(T type) const = 0;
};
