#pragma once
#include <cstdint>
#include <limits>
#include <span>

#include "playfield/ISegmentViewMediator.h"

// Sets of segment kinds
using SegmentKinds = uint32_t;
constexpr SegmentKinds KindsOf(SegmentType segmentType) { return 1u << uint32_t(segmentType); }
template <class... More>
constexpr SegmentKinds KindsOf(SegmentType first, More... more) {
  return KindsOf(first) | KindsOf(more...);
}
inline constexpr SegmentKinds allSegmentKinds = ~0u;
inline constexpr SegmentKinds transportSegmentKinds =
    KindsOf(SegmentType::TruckLoadingArea, SegmentType::TrainStation, SegmentType::SeaPort, SegmentType::Airport);
inline constexpr SegmentKinds buildingSegmentKinds =
    KindsOf(SegmentType::SalesOffice, SegmentType::Hotel, SegmentType::RestaurantBuilding, SegmentType::Bank,
            SegmentType::ResearchLab);

// A filtered view of a live list of segments or their views, as class T. Nothing is copied. T may be any interface that
// all segments of the wanted kinds have.
//
//   for (ITruckLoadingZoneSegment& area : query->TruckSegments()) ...
template <class T, class Entry = ISegment>
class SegmentList {
 public:
  static constexpr int anyLocation = std::numeric_limits<int>::min();  // not -1: callers ask for the one before 0

  SegmentList(std::span<Entry* const> all, SegmentKinds wanted, int location = anyLocation)
      : list(all), kinds(wanted), locationIndex(location) {}

  class Iterator {
   public:
    Iterator(const SegmentList& walked, size_t start) : segments(walked), index(start) { Settle(); }
    bool operator!=(std::nullptr_t) const { return index < segments.list.size(); }
    void operator++() {
      ++index;
      Settle();
    }
    T& operator*() const { return As(*segments.list[index]); }

   private:
    void Settle() {
      while (index < segments.list.size() && !segments.Contains(*segments.list[index])) ++index;
    }
    const SegmentList& segments;
    size_t index;
  };
  Iterator begin() const { return Iterator(*this, 0); }
  std::nullptr_t end() const { return nullptr; }

  T* First() const {
    const Iterator first = begin();
    return first != nullptr ? &*first : nullptr;
  }
  bool IsEmpty() const { return !(begin() != nullptr); }
  int Count() const {
    int count = 0;
    for (const Entry* entry : list) count += Contains(*entry);
    return count;
  }

 private:
  bool Contains(const Entry& entry) const {
    return (kinds & KindsOf(entry.GetSegmentType())) &&
           (locationIndex == anyLocation || entry.LocationIndex() == locationIndex);
  }
  static T& As(Entry& entry) {
    if constexpr (std::is_same_v<T, Entry>)
      return entry;
    else
      return dynamic_cast<T&>(entry);
  }

  std::span<Entry* const> list;
  SegmentKinds kinds;
  int locationIndex;
};

template <class T = ISegmentViewMediator>
using SegmentViewList = SegmentList<T, ISegmentViewMediator>;
