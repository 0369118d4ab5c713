#pragma once
#include <vector>

#include "engine/Scene.h"
#include "playfield/IBuilding.h"

class BuildingSegmentView;

// How a kind of building, or the park, looks on one line.
struct BuildingViewRecord {
  SegmentType segmentType = SegmentType::None;  // the transport kind that the building serves
  BuildingType buildingType = BuildingType::None;
  std::string viewTemplate;
  LocationType locationType = LocationType::Generic;
  int32_t locationIndex = 0;
  void Describe(Members& m);
};

// Makes the views of buildings and parks, as "Playfield/BuildingViewConfig" has them. One object for the playfield.
class BuildingViewProvider {
 public:
  void PostConstruct();

  // From the records for the segment's own location, or else from those for any location of its type. When there are
  // several, neighbours look different. None, and a line in the log, without any.
  BuildingSegmentView* GetView(SceneObject& root, const ISegment& segment, BuildingType buildingType) const;

  void Describe(Members& m) { m("Views", views, "View"); }

 private:
  const BuildingViewRecord* Choose(const ISegment& segment, BuildingType buildingType) const;

  Inject<Scene> scene;
  std::vector<BuildingViewRecord> views;
};
