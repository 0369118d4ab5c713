#pragma once
#include <span>

#include "engine/Clip.h"
#include "engine/ParticleEffect.h"
#include "playfield/cargo/CargoAssets.h"
#include "segments/machines/CharacterSkinView.h"

// A part of a truck or train: the engine with its driver, or a trolley with places for cargo. Each of these places
// shows what is loaded, or the money that a returning truck brings.
class VehicleSection final : public Component {
 public:
  std::vector<Handle<VehicleSection>>* home = nullptr;  // where it waits while nobody uses it

  // Where the next section's origin is, relative to this one's.
  Vector2 AttachmentPoint() const { return attachmentPoint; }
  int CargoPlaces() const { return int(containers.size()); }
  Vector3 PositionOf(int cargoPlace) const;

  void SetBody(std::string_view picture);
  void SetDriver(const CharacterSkinConfiguration* skin);
  // The colour and mark of what the vehicle carries; without any, its own white.
  void SetCargoType(CargoType cargoType);
  // All colours run through it while it is boosted.
  void SetBoosted(bool wanted);

  // As many as it has places for; none leaves one free.
  void ShowCargo(std::span<const CargoType> cargos);
  // So far away from its place.
  void ShiftCargo(int cargoPlace, Vector2 way);
  void ShowCash(int count);
  void SpawnCashParticles();

  // Shakes it a little further, as it drives.
  void Shake(float way);
  void StandStill() { shakePose.Sample(0); }

  void Describe(Members& m) override;
  void Created() override;

 private:
  const CargoAssetConfiguration* LookOf(CargoType cargoType) const {
    return assets->GetConfiguration(cargoType, false);
  }

  Inject<CargoAssetsConfigurationCollection> assets;
  Inject<Random> random;

  // Of the template
  Vector2 attachmentPoint;
  Sprite* body = nullptr;
  Sprite* badge = nullptr;  // engines only, as the driver
  CharacterSkinView* driver = nullptr;
  std::vector<Sprite*> containers;  // trolleys only, as the next three
  std::vector<Sprite*> containerMarks;
  std::vector<Sprite*> cashCargo;
  std::vector<ParticleEffect*> particles;
  Clip shake;

  std::vector<Vector3> cargoPlaces;
  ClipPose shakePose;
  float shakeTime = 0;
  int shownCash = 0;
};
