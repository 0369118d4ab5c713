/*
 * Loads the table of building looks once, then picks a record for each segment and instantiates
 * its template under the given root. PostConstruct has to run before GetView, since without
 * records nothing fits and GetView only logs an error.
 */
#include "segments/buildings/BuildingViewProvider.h"

#include <fmt/format.h>

#include "base/Log.h"
#include "engine/Templates.h"
#include "segments/buildings/BuildingSegmentView.h"

namespace {

const Vector3 placeOfBuildings{0, 0, -0.35f};

}  // namespace

void BuildingViewRecord::Describe(Members& m) {
  m("SegmentType", segmentType);
  m("BuildingType", buildingType);
  m("Template", viewTemplate);
  m("LocationType", locationType);
  m("LocationIndex", locationIndex);
}

void BuildingViewProvider::PostConstruct() {
  if (!scene->GetTemplates().Fill("Playfield/BuildingViewConfig", *this))
    LogError("BuildingViewProvider: there is no Playfield/BuildingViewConfig.");
}

BuildingSegmentView* BuildingViewProvider::GetView(SceneObject& root, const ISegment& segment,
                                                   BuildingType buildingType) const {
  const BuildingViewRecord* record = Choose(segment, buildingType);
  SceneObject* made = record ? scene->Instantiate(record->viewTemplate, root) : nullptr;
  auto* view = made ? made->Find<BuildingSegmentView>() : nullptr;
  if (view)
    made->SetLocalPosition(placeOfBuildings);
  else
    LogError(fmt::format("BuildingViewProvider: Unable to provide View for ContextType:{} BuildingType:{}.",
                         ToName(segment.ContextType()), ToName(buildingType)));
  return view;
}

const BuildingViewRecord* BuildingViewProvider::Choose(const ISegment& segment, BuildingType buildingType) const {
  std::vector<const BuildingViewRecord*> own, all;
  for (const BuildingViewRecord& record : views) {
    // Kind, transport and location type must all match. The location index is only a preference,
    // applied below.
    if (record.buildingType != buildingType || record.segmentType != segment.ContextType() ||
        record.locationType != segment.GetLocationType())
      continue;
    all.push_back(&record);
    if (record.locationIndex == segment.LocationIndex()) own.push_back(&record);
  }
  // Records for the segment's own location replace the general ones instead of joining them, so a
  // single own record is enough to fix the look there.
  const auto& fitting = own.empty() ? all : own;
  // The choice depends on the index alone and so stays the same each time. With three fitting
  // records, segments 3, 4 and 5 get records 0, 1 and 2.
  return fitting.empty() ? nullptr : fitting[size_t(segment.Index()) % fitting.size()];
}
