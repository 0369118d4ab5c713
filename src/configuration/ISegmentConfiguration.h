#pragma once
#include <span>

#include "states/Enumerations.h"

// The columns of one segment or building, read by level from 0. Past the end of a column its last level counts; the
// fallback is the answer when there is none. T names the columns, see ConfigurationKeys.h.
template <class T>
class ISegmentConfiguration {
 public:
  virtual ~ISegmentConfiguration() = default;
  // Whose they are: a building belongs to a kind of transport, and has no position there.
  virtual SegmentType GetSegmentType() const = 0;
  virtual int SegmentIndex() const = 0;
  virtual int LocationIndex() const = 0;
  virtual LocationType GetLocationType() const = 0;
  virtual double GetValue(int level, T type, double fallback) const = 0;
  // The highest level, one less than the number of rows; 0 for a column that the sheets lack.
  virtual int GetValueMax(T type) const = 0;
};

// The sheets of any kind of transport, for those who don't know its columns.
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

// All segments of one kind of transport. `segment` is the position among those of its location.
template <class T>
class ISegmentConfigurationDictionary : public ISegmentSheets {
 public:
  virtual double GetValue(int segment, int level, T type, double fallback, int locationIndex,
                          LocationType locationType) const = 0;
  // The highest level, as above.
  virtual int GetValueMax(int segment, T type, int locationIndex, LocationType locationType) const = 0;
  virtual int GetSegmentCount(int locationIndex, LocationType locationType) const = 0;
  // Never empty, and valid for ever.
  virtual std::span<const CargoType> GetCargoTypes(int segment, int locationIndex, LocationType locationType) const = 0;

  double ReadColumn(int segment, int level, Column column, double fallback, int locationIndex,
                    LocationType locationType) const final {
    return GetValue(segment, level, T(column.number), fallback, locationIndex, locationType);
  }
  int LastLevel(int segment, Column column, int locationIndex, LocationType locationType) const final {
    return GetValueMax(segment, T(column.number), locationIndex, locationType);
  }
};
