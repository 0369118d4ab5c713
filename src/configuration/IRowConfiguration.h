#pragma once

// Columns that are read by row, starting at 0. Past the end of a column its last row is returned, and the fallback when
// the column is missing or empty. T names the columns, see ConfigurationKeys.h. Missing values are logged only for
// research, rainbow boosters and packages.
template <class T>
class IRowConfiguration {
 public:
  virtual ~IRowConfiguration() = default;
  virtual double GetValue(int row, T type, double fallback) const = 0;
  // Returns the number of rows, 0 for a column that the sheets lack.
  virtual int GetValueMax(T type) const = 0;
};
