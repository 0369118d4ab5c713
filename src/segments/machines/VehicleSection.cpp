/*
 * Draws one section of a vehicle by switching and recolouring the sprites of its template.
 * Created() records where the cargo places rest and then empties the section. PositionOf() and
 * ShiftCargo() measure from these recorded places, so shifts don't add up.
 */
#include "segments/machines/VehicleSection.h"

#include <cmath>

void VehicleSection::Describe(Members& m) {
  m("attachmentPoint", attachmentPoint);
  m("body", body);
  m("badge", badge);
  m("driver", driver);
  m("containers", containers);
  m("containerMarks", containerMarks);
  m("cashCargo", cashCargo);
  m("particles", particles);
  m("shake", shake);
}

void VehicleSection::Created() {
  shakePose = ClipPose(shake, Object());
  shakeTime = random->Float(0, 1);  // so that vehicles don't shake in step
  // Recorded in the order of `containers`, because the other methods use one index for both lists.
  for (const Sprite* container : containers) cargoPlaces.push_back(container->Object().Parent()->LocalPosition());
  ShowCargo({});
  ShowCash(0);
}

void VehicleSection::SetBody(std::string_view picture) {
  if (body->Picture() == picture) return;
  body->SetPicture(picture);
  // The mask is found by the picture's name: a body "Red" needs a mask "Red_Tint".
  body->colorMask = std::string(picture) + "_Tint";
}

void VehicleSection::SetDriver(const CharacterSkinConfiguration* skin) {
  if (driver) driver->SetSkin(skin);
}

void VehicleSection::SetCargoType(CargoType cargoType) {
  const CargoAssetConfiguration* look = LookOf(cargoType);
  body->typeColor = look ? look->vehicleColor : Color{1, 1, 1, 1};
  if (badge) badge->SetPicture(look ? std::string_view(look->logo) : std::string_view());
}

void VehicleSection::SetBoosted(bool wanted) {
  const ColorGradient* rainbow = wanted ? &assets->RainbowGradient() : nullptr;
  body->rainbow = rainbow;
  for (Sprite* container : containers) container->rainbow = rainbow;
}

void VehicleSection::ShowCargo(std::span<const CargoType> cargos) {
  for (size_t i = 0; i < containers.size(); ++i) {
    // A place is hidden if the list is too short or its cargo has no look. With three places and
    // two cargos, the third stays empty.
    const CargoAssetConfiguration* look = i < cargos.size() ? LookOf(cargos[i]) : nullptr;
    // The marks are read with the containers' index, so the template must list a mark for each
    // container.
    containers[i]->visible = containerMarks[i]->visible = look != nullptr;
    if (!look) continue;
    containers[i]->SetPicture(look->bodyVertical);
    containers[i]->tint = look->color;
    containerMarks[i]->SetPicture(look->logo);
  }
}

// Each container shares a parent object with its mark. ShiftCargo() moves that object, so its own position can't be
// used here.
Vector3 VehicleSection::PositionOf(int cargoPlace) const {
  const SceneObject& stand = *containers[size_t(cargoPlace)]->Object().Parent();
  // The recorded place is relative to the stand's parent, so that object has to convert it.
  return stand.Parent()->ToWorld(cargoPlaces[size_t(cargoPlace)]);
}
void VehicleSection::ShiftCargo(int cargoPlace, Vector2 way) {
  // This counts from the resting place, so a `way` of zero puts the cargo back.
  containers[size_t(cargoPlace)]->Object().Parent()->SetLocalPosition(cargoPlaces[size_t(cargoPlace)] + Vector3(way));
}

void VehicleSection::ShowCash(int count) {
  shownCash = count;
  for (size_t i = 0; i < cashCargo.size(); ++i) cashCargo[i]->visible = int(i) < count;
}

void VehicleSection::SpawnCashParticles() {
  // The count comes from the last ShowCash(), so the particles must be spawned before the cash is
  // cleared.
  if (shownCash == 0) return;
  for (ParticleEffect* effect : particles) effect->Play();
}

void VehicleSection::Shake(float way) {
  // The phase stays within one cycle: 0.9 and a way of 0.3 give 0.2.
  shakeTime = std::fmod(shakeTime + way, 1.f);
  shakePose.Sample(shake.length * shakeTime);
}
