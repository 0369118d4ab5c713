/*
 * Creates the scene object, view and shade of a park, and decides when the shade is visible.
 * Initialize sets the shade once and then repeats the decision whenever the playfield reports
 * changed segments.
 */
#include "segments/buildings/ParkSegmentViewMediator.h"

#include "playfield/OverlayMesh.h"

namespace {

using Neighbour = ISegment* (IPlayfieldQuery::*)(const ISegment&) const;

// Whether the nearest segment on one side is locked, not counting parks. False when there is no such segment.
bool EndsAtLock(const IPlayfieldQuery& query, const ISegment& park, Neighbour next) {
  // The direction is a pointer to a query method, so one walk serves both sides.
  const ISegment* neighbour = (query.*next)(park);
  while (neighbour && neighbour->GetSegmentType() == SegmentType::Park) neighbour = (query.*next)(*neighbour);
  // At the edge of the playfield there is no neighbour, so a park there stays unshaded.
  return neighbour && neighbour->IsLocked();
}

}  // namespace

void ParkSegmentViewMediator::Initialize(ISegment& segment, SceneObject& locationRoot) {
  model = &segment;
  root = locationRoot.CreateChild("Segment: Park");
  view = views->GetView(*root, segment, BuildingType::Park);
  shade = CreateOverlayMesh(*root);
  // WidthX reads the view, so the view must be fetched first.
  if (shade) shade->SetSize(WidthX(), 0);
  UpdateOverlay();
  segmentsChanged = Query().SegmentsChanged.Add([this] { UpdateOverlay(); });
}

ParkSegmentViewMediator::~ParkSegmentViewMediator() {
  if (root) root->Destroy();
}

IPlayfieldQuery& ParkSegmentViewMediator::Query() const {
  return model->GetLocationType() == LocationType::Event ? *eventQuery : *genericQuery;
}

void ParkSegmentViewMediator::UpdateOverlay() {
  if (model->IsGone() || !shade) return;
  shade->visible = EndsAtLock(Query(), *model, &IPlayfieldQuery::GetPrevSegment) &&
                   EndsAtLock(Query(), *model, &IPlayfieldQuery::GetNextSegment);
}
