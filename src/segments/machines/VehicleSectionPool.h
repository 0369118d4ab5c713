#pragma once
#include <map>
#include <string>

#include "segments/machines/VehicleSection.h"

// Makes the parts of vehicles from their templates, and takes them back: vehicles turn and change too often to build
// them each time.
class VehicleSectionPool {
 public:
  // Below the parent. None, with an error line, for one that can't be made.
  VehicleSection* Take(const std::string& path, SceneObject& parent);
  void GiveBack(VehicleSection& section);

 private:
  Inject<Scene> scene;
  std::map<std::string, std::vector<Handle<VehicleSection>>> waiting;  // by template
  Handle<SceneObject> store;                                           // above them
};
