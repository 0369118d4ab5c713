/*
 * Connects the location that the proxy reports with the segment views that are shown there. Type
 * and index are not stored here but read from the proxy on each call, and the type selects the
 * handler that answers. Queries for the line and the views give empty results until Initialize has
 * created the handlers.
 */
#pragma once
#include <array>

#include "architecture/MVCSSConfigurableContext.h"
#include "playfield/ILocationProxy.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/ISpecialEventProxy.h"
#include "playfield/PlayfieldSignals.h"
#include "playfield/SegmentMediatorsHandler.h"

class LocationMediator final : public ILocationMediator {
 public:
  LocationType ActiveLocation() const override { return locationProxy->CurrentLocationType(); }
  int ActiveLocationIndex() const override { return locationProxy->CurrentLocationIndex(); }
  // Derived from the current line on each call, so it follows the line's present width.
  Rectangle ActiveLocationDimensions() const override { return CurrentLine().GetRect(); }
  IPlayfieldQuery& ActiveLocationQuery() const override;
  const SegmentLineData& CurrentLine() const override;
  std::span<ISegmentViewMediator* const> ActiveViews() const override;
  std::span<ISegmentViewMediator* const> Views() const override;
  SceneObject& GetLocationRoot(LocationType locationType, int locationIndex) override;

  void Initialize() override;
  void Update(float deltaTime) override;

 private:
  void OnLocationSwitched(LocationType locationType, int locationIndex);
  void NoticeVisit();
  // Null until Initialize, so callers must check the result.
  const SegmentMediatorsHandler* Current() const { return handlers[size_t(ActiveLocation())].get(); }

  Inject<Context> context;
  Inject<SceneObject, ContextElement::ContextView> contextView;
  Inject<ISpecialEventProxy> specialEvents;
  Inject<ILocationProxy> locationProxy;
  Inject<ISegmentsController> genericSegments;
  Inject<ISegmentsController, LocationType::Event> eventSegments;
  Inject<IPlayfieldQuery> genericQuery;
  Inject<IPlayfieldQuery, LocationType::Event> eventQuery;
  Inject<SegmentsChangedSignal> segmentsChanged;
  Inject<SegmentsPositionsChangedSignal> positionsChanged;
  Inject<LocationSwitchedSignal> locationSwitched;
  Inject<ActiveLocationChangedSignal> activeLocationChanged;
  Inject<LocationVisitedFirstTimeSignal> visitedFirstTime;

  std::array<std::unique_ptr<SegmentMediatorsHandler>, 2> handlers;  // by location type; null until Initialize
  // Declared after the handlers and therefore destroyed before them, since the subscriptions refer
  // to the handlers.
  Connections connections;
};
