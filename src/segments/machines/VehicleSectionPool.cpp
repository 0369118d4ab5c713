/*
 * Lends sections by the path of their template, and prefers a waiting one to a new instance.
 */
#include "segments/machines/VehicleSectionPool.h"

#include "engine/Scene.h"

VehicleSection* VehicleSectionPool::Take(const std::string& path, SceneObject& parent) {
  std::vector<Handle<VehicleSection>>& home = waiting[path];
  while (!home.empty()) {
    VehicleSection* section = home.back().Get();
    home.pop_back();
    // A waiting section may have been destroyed meanwhile, so the next one is tried.
    if (!section) continue;
    section->Object().SetParent(parent);
    return section;
  }
  SceneObject* made = scene->Instantiate(path, parent);
  auto* section = made ? made->Get<VehicleSection>() : nullptr;
  // Entries of a std::map keep their address when others are added, so the section can hold this
  // pointer.
  if (section) section->home = &home;
  return section;
}

void VehicleSectionPool::GiveBack(VehicleSection& section) {
  if (!store) {
    store = scene->Root().CreateChild("Vehicle sections");
    store->SetActive(false);
  }
  section.home->push_back(section);
  section.Object().SetParent(*store);
}
