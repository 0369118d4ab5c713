#include "segments/machines/VehicleSounds.h"

void VehicleSounds::Play(std::string_view clip, float volume, Vector3 place, double& next, double pause) {
  if (time->realSeconds < next) return;
  const float across = camera->WorldSpaceToViewportSpace(place).x;
  if (across < 0 || across > 1) return;
  next = time->realSeconds + pause;
  sounds->PlayClip(clip, volume);
}
