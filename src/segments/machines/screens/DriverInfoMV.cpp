/*
 * Picks the worker's photo by matching profession and active location each time the panel is
 * enabled, so AttachCrane() must come before that to have an effect.
 */
#include "segments/machines/screens/DriverInfoMV.h"

#include <algorithm>

void WorkerPhotoVariant::Describe(Members& m) {
  m("workerProfession", workerProfession);
  m("location", location);
  m("Photo", Photo);
}

void DriverInfoMV::Describe(Members& m) {
  m("currentProfession", currentProfession);
  m("photos", photos, "WorkerPhotoVariant");
}

void DriverInfoMV::Enabled() {
  const LocationType location = locations->ActiveLocation();
  const auto found = std::find_if(photos.begin(), photos.end(), [&](const WorkerPhotoVariant& variant) {
    return variant.workerProfession == currentProfession && variant.location == location;
  });
  // Without a match, or with an empty photo name, the earlier photo stays.
  if (found != photos.end() && !found->Photo.empty()) WorkerPhoto = found->Photo;
}
