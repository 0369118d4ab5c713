#pragma once
#include <vector>

#include "engine/Scene.h"
#include "playfield/IBuilding.h"

class BuildingSegmentView;

// The look of a kind of building, or of the park, on one line.
struct BuildingViewRecord {
  SegmentType segmentType = SegmentType::None;  // the transport kind that the building serves
  BuildingType buildingType = BuildingType::None;
  std::string viewTemplate;
  LocationType locationType = LocationType::Generic;
  int32_t locationIndex = 0;
  void Describe(Members& m);
};

// Creates the views of buildings and parks from "Playfield/BuildingViewConfig". The whole playfield shares one
// provider.
class BuildingViewProvider {
 public:
  void PostConstruct();

  // Creates a view from the records for the segment's own location, or else from those for any location of its type.
  // When several records fit, neighbours look different. Logs an error and returns nullptr when no record fits.
  BuildingSegmentView* GetView(SceneObject& root, const ISegment& segment, BuildingType buildingType) const;

  void Describe(Members& m) { m("Views", views, "View"); }

 private:
  const BuildingViewRecord* Choose(const ISegment& segment, BuildingType buildingType) const;

  Inject<Scene> scene;
  std::vector<BuildingViewRecord> views;
};
