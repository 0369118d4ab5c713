#pragma once
#include <span>

#include "states/Enumerations.h"

// The columns of one segment or building, read by level, starting at 0. Past the end of a column its last level is
// returned, and the fallback when the column is missing or empty. T names the columns, see ConfigurationKeys.h.
template <class T>
class ISegmentConfiguration {
 public:
  virtual ~ISegmentConfiguration() = default;
  // Identify the segment or building. For a building, GetSegmentType returns the kind of transport that it belongs to,
  // and SegmentIndex returns 0.
  virtual SegmentType GetSegmentType() const = 0;
  virtual int SegmentIndex() const = 0;
  virtual int LocationIndex() const = 0;
  virtual LocationType GetLocationType() const = 0;
  virtual double GetValue(int level, T type, double fallback) const = 0;
  // Returns the highest level, one less than the number of rows; 0 for a column that the sheets lack.
  virtual int GetValueMax(T type) const = 0;
};

// The sheets of any kind of transport, for code that handles all kinds in the same way.
class ISegmentSheets {
 public:
  struct Column {
    int number = 0;
    constexpr Column() = default;
    template <class Enum>
    requires std::is_enum_v<Enum>
    constexpr Column(Enum column) : number(int(column)) {}  // NOLINT: meant to convert
  };
  virtual ~ISegmentSheets() = default;
  virtual double ReadColumn(int segment, int level, Column column, double fallback, int locationIndex,
                            LocationType locationType) const = 0;
  virtual int LastLevel(int segment, Column column, int locationIndex, LocationType locationType) const = 0;
};

// The values of all segments of one kind of transport. `segment` is a segment's position among those of its location.
template <class T>
class ISegmentConfigurationDictionary : public ISegmentSheets {
 public:
  virtual double GetValue(int segment, int level, T type, double fallback, int locationIndex,
                          LocationType locationType) const = 0;
  // Returns the highest level; 0 for a column that the sheets lack.
  virtual int GetValueMax(int segment, T type, int locationIndex, LocationType locationType) const = 0;
  virtual int GetSegmentCount(int locationIndex, LocationType locationType) const = 0;
  // Returns the kinds of cargo that a segment loads. The span is never empty and always stays valid.
  virtual std::span<const CargoType> GetCargoTypes(int segment, int locationIndex, LocationType locationType) const = 0;

  double ReadColumn(int segment, int level, Column column, double fallback, int locationIndex,
                    LocationType locationType) const final {
    return GetValue(segment, level, T(column.number), fallback, locationIndex, locationType);
  }
  int LastLevel(int segment, Column column, int locationIndex, LocationType locationType) const final {
    return GetValueMax(segment, T(column.number), locationIndex, locationType);
  }
};
