#include "playfield/SegmentMediatorsHandler.h"

#include <fmt/format.h>

#include <algorithm>

namespace {

const char* EnvironmentOf(LocationType locationType) {
  return locationType == LocationType::Event ? "Playfield/Environment_FruitPound" : "Playfield/Environment_ParkingLot";
}

}  // namespace

SegmentMediatorsHandler::SegmentMediatorsHandler(const ISegmentsController& shownSegments, Context& binder,
                                                 SceneObject& contextRoot)
    : segments(shownSegments),
      context(binder),
      root(contextRoot),
      line{LineStartPoint(segments.GetLocationType()), {}} {}

SceneObject& SegmentMediatorsHandler::GetLocationRoot(int locationIndex) {
  Handle<SceneObject>& location = rootByLocationIndex[locationIndex];
  if (!location) {
    location = root.CreateChild(fmt::format("Location {} {}", ToName(segments.GetLocationType()), locationIndex));
    location->SetActive(isOnScreen && locationIndex == activeLocationIndex);
  }
  return *location;
}

// The objects of a location that is not on screen are inactive, so they cost no time.
void SegmentMediatorsHandler::LocationSwitch(LocationType locationType, int locationIndex) {
  isOnScreen = locationType == segments.GetLocationType();
  if (isOnScreen) activeLocationIndex = locationIndex;
  for (const auto& [index, location] : rootByLocationIndex)
    if (location) location->SetActive(isOnScreen && index == activeLocationIndex);
  if (isOnScreen && !environment) {
    environment = root.GetScene().Instantiate(EnvironmentOf(locationType), root);
    if (environment) environment->SetPosition(line.StartPoint);
  }
  if (environment) environment->SetActive(isOnScreen);
  HandleSegmentsChanged();
}

void SegmentMediatorsHandler::HandleSegmentsChanged() {
  RemoveViewsWithoutSegment();
  for (ISegment* segment : segments.Segments())
    if (isOnScreen && segment->LocationIndex() == activeLocationIndex && IsVisible(*segment)) Show(*segment);
  ListViews();
  if (isOnScreen) PlaceViews();
}

// The views leave the lists before they are destroyed: their end (of a cargo in the player's hand, for example) makes
// other code read the lists.
void SegmentMediatorsHandler::RemoveViewsWithoutSegment() {
  const auto all = segments.Segments();
  const auto first = std::stable_partition(entries.begin(), entries.end(), [all](const Entry& entry) {
    return std::find(all.begin(), all.end(), entry.segment) != all.end();
  });
  const std::vector<Entry> leaving(std::make_move_iterator(first), std::make_move_iterator(entries.end()));
  entries.erase(first, entries.end());
  ListViews();
}

// With a world map, banks and labs are opened from there and have no place on the line.
bool SegmentMediatorsHandler::IsVisible(const ISegment& segment) const {
  const SegmentType type = segment.GetSegmentType();
  return (type != SegmentType::Bank && type != SegmentType::ResearchLab) || segments.HasOldSegments();
}

void SegmentMediatorsHandler::Show(ISegment& segment) {
  const auto isItsView = [&segment](const Entry& entry) { return entry.segment == &segment; };
  if (std::any_of(entries.begin(), entries.end(), isItsView)) return;
  std::shared_ptr<ISegmentViewMediator> view = context.Get<ISegmentViewMediator>(segment.GetSegmentType());
  view->Initialize(segment, GetLocationRoot(segment.LocationIndex()));
  Connection widthChanged = view->SpaceWidthChanged.Add([this] { PlaceViews(); });
  entries.push_back({&segment, std::move(view), std::move(widthChanged)});
}

void SegmentMediatorsHandler::ListViews() {
  views.clear();
  activeViews.clear();
  for (const Entry& entry : entries) {
    views.push_back(entry.view.get());
    if (isOnScreen && entry.segment->LocationIndex() == activeLocationIndex) activeViews.push_back(entry.view.get());
  }
}

void SegmentMediatorsHandler::PlaceViews() {
  Vector3 place = line.StartPoint;
  for (const ISegment* segment : segments.Segments())
    for (ISegmentViewMediator* view : activeViews)
      if (&view->Segment() == segment) {
        view->SetPosition(place);
        place.x += view->WidthX();
      }
  line.Dimensions = {place.x, 0};
  SegmentsChanged.Dispatch();
}

void SegmentMediatorsHandler::Update(float deltaTime) {
  for (size_t i = 0; i < activeViews.size(); ++i) activeViews[i]->Update(deltaTime);
}
