#pragma once
#include <map>
#include <string>

#include "segments/machines/VehicleSection.h"

// Makes the sections of vehicles from their templates, and keeps returned ones for later use. Vehicles turn and change
// too often to build their sections anew each time.
class VehicleSectionPool {
 public:
  // Returns a section as a child of `parent`, or nullptr if the template has no section.
  VehicleSection* Take(const std::string& path, SceneObject& parent);
  void GiveBack(VehicleSection& section);

 private:
  Inject<Scene> scene;
  std::map<std::string, std::vector<Handle<VehicleSection>>> waiting;  // by the template's path
  Handle<SceneObject> store;                                           // the inactive parent of the waiting sections
};
