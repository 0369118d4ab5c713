/*
 * Stands in for the playfield and the player's place in it, with plain fields that a test sets and
 * the interfaces read back. One object plays both a segment and its view, and a query holds
 * pointers to those that were last shown. The location owns such a query and passes its views on,
 * so code gets the same views from either. Updates do nothing, and a segment's state is neither
 * restored nor produced.
 */
#pragma once
#include <vector>

#include "playfield/ILocationMediator.h"
#include "playfield/ILocationProxy.h"
#include "playfield/IPlayfieldQuery.h"

// A segment and its view in one.
struct StandInSegment : ISegment, ISegmentViewMediator {
  SegmentType type = SegmentType::TruckLoadingArea;
  int index = 0;
  int locationIndex = 1;
  bool isLocked = false;
  Vector3 position;
  float width = 0;
  std::vector<OfferDefinition*> offers;
  SegmentType GetSegmentType() const override { return type; }
  int Index() const override { return index; }
  int LocationIndex() const override { return locationIndex; }
  LocationType GetLocationType() const override { return LocationType::Generic; }
  bool IsLocked() const override { return isLocked; }
  bool IsProgressionCompleted() const override { return false; }
  // Reports success without reading the state, so the fields keep what the test set.
  bool SetState(const SegmentPersistentState&, LocationType, int) override { return true; }
  std::unique_ptr<SegmentPersistentState> GetState() const override { return nullptr; }
  std::vector<OfferDefinition*> NextVehicleOffers() const override { return offers; }

  void Initialize(ISegment&, SceneObject&) override {}
  void Update(float) override {}
  // The segment of this view is the object itself. The cast is needed because the interface hands
  // out a mutable segment from a const method.
  ISegment& Segment() const override { return const_cast<StandInSegment&>(*this); }
  Vector3 Position() const override { return position; }
  void SetPosition(Vector3 newPosition) override { position = newPosition; }
  float WidthX() const override { return width; }
};

// Every query finds the segments that the test shows.
struct StandInQuery final : IPlayfieldQuery {
  std::vector<ISegment*> segments;
  std::vector<ISegmentViewMediator*> views;
  // Replaces what was shown before. Both lists get the same objects in the same order, each
  // pointer converted to the base that its list needs. The objects aren't owned, so they must
  // outlive their use through the query.
  void Show(std::initializer_list<StandInSegment*> shown) {
    segments.assign(shown.begin(), shown.end());
    views.assign(shown.begin(), shown.end());
  }
  std::span<ISegment* const> Segments() const override { return segments; }
  // The type is ignored, so a caller that asks for one type also gets segments of others if the
  // test shows them.
  std::span<ISegment* const> SegmentsOf(SegmentType) const override { return segments; }
  std::span<ISegmentViewMediator* const> ActiveViews() const override { return views; }
  std::span<ISegmentViewMediator* const> Views() const override { return views; }
  int GetSegmentsCount(SegmentType, int) const override { return 0; }
  int GetTotalUnlocksCount(int) const override { return 0; }
};

// The player is at the first location until the test says otherwise.
struct StandInLocation final : ILocationMediator, ILocationProxy {
  LocationType type = LocationType::Generic;
  int index = 1;
  // Must be set before GetLocationRoot is called, which dereferences it for whatever location is
  // asked.
  SceneObject* root = nullptr;
  StandInQuery query;
  SegmentLineData line{{0, 0, 0}, {40, 0}};
  int CurrentLocationIndex() const override { return index; }
  LocationType CurrentLocationType() const override { return type; }
  LocationType ActiveLocation() const override { return type; }
  int ActiveLocationIndex() const override { return index; }
  Rectangle ActiveLocationDimensions() const override { return line.GetRect(); }
  IPlayfieldQuery& ActiveLocationQuery() const override { return const_cast<StandInQuery&>(query); }
  const SegmentLineData& CurrentLine() const override { return line; }
  std::span<ISegmentViewMediator* const> ActiveViews() const override { return query.ActiveViews(); }
  std::span<ISegmentViewMediator* const> Views() const override { return query.Views(); }
  SceneObject& GetLocationRoot(LocationType, int) override { return *root; }
  void Initialize() override {}
  void Update(float) override {}
};
