/*
 * Passes location switches, segment changes and frames on to two handlers, one for each location
 * type, and answers from the handler of the active type. Initialize must run before a location
 * root is requested.
 */
#include "playfield/LocationMediator.h"

void LocationMediator::Initialize() {
  // A second call would subscribe twice, so it ends here.
  if (handlers.front()) return;
  handlers[size_t(LocationType::Generic)] =
      std::make_unique<SegmentMediatorsHandler>(*genericSegments, *context, *contextView);
  handlers[size_t(LocationType::Event)] =
      std::make_unique<SegmentMediatorsHandler>(*eventSegments, *context, *contextView);
  for (const auto& handler : handlers) {
    connections += handler->SegmentsChanged.Add([this] { positionsChanged->Dispatch(); });
    // The query facades have subscribed earlier, so they learn of a change before the views do.
    connections += segmentsChanged->Add([&handler = *handler] { handler.HandleSegmentsChanged(); });
    // The handler catches up with the location that the proxy already holds. The subscriptions
    // above come first, so position changes during this step are passed on too.
    handler->LocationSwitch(ActiveLocation(), ActiveLocationIndex());
  }
  connections +=
      locationSwitched->Add([this](LocationType type, int locationIndex) { OnLocationSwitched(type, locationIndex); });
}

void LocationMediator::OnLocationSwitched(LocationType locationType, int locationIndex) {
  // Both handlers must switch before the dispatch, because the dimensions sent with it come from
  // the active handler's line.
  for (const auto& handler : handlers) handler->LocationSwitch(locationType, locationIndex);
  activeLocationChanged->Dispatch(locationType, locationIndex, ActiveLocationDimensions(), ActiveLocationQuery());
  if (locationType == LocationType::Event) NoticeVisit();
}

// A running event that is marked as visited causes no signal. The mark is set after the dispatch,
// so receivers still find it unset.
void LocationMediator::NoticeVisit() {
  SpecialEventItem* event = specialEvents->RunningEvent();
  if (event && event->visited) return;
  visitedFirstTime->Dispatch(LocationType::Event);
  if (event) event->visited = true;
}

void LocationMediator::Update(float deltaTime) {
  for (const auto& handler : handlers)
    if (handler) handler->Update(deltaTime);
}

IPlayfieldQuery& LocationMediator::ActiveLocationQuery() const {
  return ActiveLocation() == LocationType::Event ? *eventQuery : *genericQuery;
}

// Before Initialize this is an empty line. It is static, so the returned reference stays valid.
const SegmentLineData& LocationMediator::CurrentLine() const {
  static const SegmentLineData none;
  return Current() ? Current()->Line() : none;
}

std::span<ISegmentViewMediator* const> LocationMediator::ActiveViews() const {
  return Current() ? Current()->ActiveViews() : std::span<ISegmentViewMediator* const>();
}

std::span<ISegmentViewMediator* const> LocationMediator::Views() const {
  return Current() ? Current()->Views() : std::span<ISegmentViewMediator* const>();
}

SceneObject& LocationMediator::GetLocationRoot(LocationType locationType, int locationIndex) {
  return handlers[size_t(locationType)]->GetLocationRoot(locationIndex);
}
