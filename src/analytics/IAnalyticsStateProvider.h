#pragma once
#include <cstdint>

struct DateTimeOffset;

// The player's present figures, for services that group players by them.
class IAnalyticsStateProvider {
 public:
  virtual ~IAnalyticsStateProvider() = default;
  virtual int LaunchCount() const = 0;      // including this session
  virtual int AdsWatchedCount() const = 0;  // videos watched to the end; tickets don't count
  virtual bool IsSubscriptionActive() const = 0;
  virtual int AccountLevel() const = 0;       // unlocked segments
  virtual int SecondaryLevel() const = 0;     // trucks
  virtual int64_t Resource1() const = 0;      // soft currency
  virtual int64_t Resource2() const = 0;      // hard currency
  virtual int64_t Resource3() const = 0;      // soft currency earned by a minute's absence
  virtual int64_t Resource4() const = 0;      // research points
  virtual int PowerMeasurement1() const = 0;  // the best traffic of the location: 1 trucks to 4 airplanes
  virtual int PowerMeasurement2() const = 0;  // the boosters' factor
  virtual bool SpeedBoosterEnabled() const = 0;
  virtual bool ConstructionReductionBoostEnabled() const = 0;
  virtual bool IsTester() const = 0;
  virtual DateTimeOffset ProfileCreationTime() const = 0;
};

class IAnalyticsPlayfieldDataReader {
 public:
  virtual ~IAnalyticsPlayfieldDataReader() = default;
  virtual void InjectPlayfieldDataGetters(const IAnalyticsStateProvider& provider) = 0;
};
