/*
 * Draws one part of a truck: body, driver, containers, cash and shaking. It holds no truck model
 * and shows just what its setters are told. The parts named in Describe must be filled in before
 * Created runs, which empties the load; driver and badge may be missing.
 */
#include "segments/trucks/TruckSection.h"

#include <cmath>

void TruckSection::Describe(Members& m) {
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

void TruckSection::Created() {
  shakePose = ClipPose(shake, Object());
  shakeTime = random->Float(0, 1);  // no two shake alike
  ShowCargo({});
  ShowCash(0);
}

void TruckSection::SetEngine(std::string_view picture) {
  // Nothing is set again while the picture stays the same.
  if (body->Picture() == picture) return;
  body->SetPicture(picture);
  body->colorMask = std::string(picture) + "_Tint";
}

void TruckSection::SetDriver(const CharacterSkinConfiguration* skin) {
  if (driver) driver->SetSkin(skin);
}

void TruckSection::SetCargoType(CargoType cargoType) {
  const CargoAssetConfiguration* look = LookOf(cargoType);
  // A kind without a look leaves the earlier colour and badge in place.
  if (!look) return;
  body->typeColor = look->vehicleColor;
  if (badge) badge->SetPicture(look->logo);
}

void TruckSection::SetBoosted(bool wanted) {
  const ColorGradient* rainbow = wanted ? &assets->RainbowGradient() : nullptr;
  body->rainbow = rainbow;
  for (Sprite* container : containers) container->rainbow = rainbow;
}

void TruckSection::ShowCargo(std::span<const CargoType> cargos) {
  for (size_t i = 0; i < containers.size(); ++i) {
    // Containers beyond the cargo, or with a kind that has no look, are hidden. Each container
    // needs a mark at the same index.
    const CargoAssetConfiguration* look = i < cargos.size() ? LookOf(cargos[i]) : nullptr;
    containers[i]->visible = containerMarks[i]->visible = look != nullptr;
    if (!look) continue;
    containers[i]->SetPicture(look->bodyVertical);
    containers[i]->tint = look->color;
    containerMarks[i]->SetPicture(look->logo);
  }
}

void TruckSection::ShowCash(int count) {
  shownCash = count;
  for (size_t i = 0; i < cashCargo.size(); ++i) cashCargo[i]->visible = int(i) < count;
}

void TruckSection::SpawnCashParticles() {
  // Depends on the last ShowCash, so it must be called before the cash is hidden.
  if (shownCash == 0) return;
  for (ParticleEffect* effect : particles) effect->Play();
}

void TruckSection::Shake(float way) {
  // Keeps only the fraction, so the clip loops: 0.9 plus 0.3 gives 0.2, which is 0.4 seconds into
  // a clip of 2 seconds.
  shakeTime = std::fmod(shakeTime + way, 1.f);
  shakePose.Sample(shake.length * shakeTime);
}
