/*
 * Answers queries about the segments of one location type, which is fixed at construction.
 * Segments come straight from that type's controller, while the lists by kind are copies that are
 * renewed on SegmentsChangedSignal.
 */
#pragma once
#include <map>

#include "playfield/ILocationMediator.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/ISegmentsController.h"
#include "playfield/PlayfieldSignals.h"
#include "playfield/TrafficKind.h"

class PlayfieldQueryManager : public IPlayfieldQuery {
 public:
  explicit PlayfieldQueryManager(LocationType type) : locationType(type) {}
  // Subscribes to segment changes. Until the first one arrives, SegmentsOf returns empty spans.
  void PostConstruct();

  std::span<ISegment* const> Segments() const override { return Controller().Segments(); }
  std::span<ISegment* const> SegmentsOf(SegmentType segmentType) const override;
  // Views come from the location on screen, even if it is of the other type.
  std::span<ISegmentViewMediator* const> ActiveViews() const override { return locationMediator->ActiveViews(); }
  std::span<ISegmentViewMediator* const> Views() const override { return locationMediator->Views(); }
  int GetSegmentsCount(SegmentType segmentType, int locationIndex) const override;
  int GetTotalUnlocksCount(int locationIndex) const override;

 private:
  void OnSegmentsChanged();
  int CountUnlocks(int locationIndex) const;
  const ISegmentsController& Controller() const {
    return locationType == LocationType::Event ? *eventController : *genericController;
  }

  Inject<ISegmentsController> genericController;
  Inject<ISegmentsController, LocationType::Event> eventController;
  Inject<ILocationMediator> locationMediator;
  Inject<SegmentsChangedSignal> segmentsChanged;
  Inject<TrafficKinds> traffic;

  const LocationType locationType;
  // The controller owns these segments; the pointers are valid until it replaces them.
  std::map<SegmentType, std::vector<ISegment*>> byKind;
  // Mutable because const queries fill it; the key is location, then kind.
  mutable std::map<std::pair<int, SegmentType>, int> segmentCounts;
  mutable std::map<int, int> totalUnlocksCounts;  // by location
  Connection connection;
};
