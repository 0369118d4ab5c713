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
  std::vector<Handle<VehicleSection>>* home = nullptr;  // the pool's list in which the section waits while it is unused

  // Returns where the next section's origin is, relative to this section's.
  Vector2 AttachmentPoint() const { return attachmentPoint; }
  int CargoPlaces() const { return int(containers.size()); }
  Vector3 PositionOf(int cargoPlace) const;

  void SetBody(std::string_view picture);
  void SetDriver(const CharacterSkinConfiguration* skin);
  // Shows the colour and mark of a kind of cargo, or a plain white body for CargoType::None.
  void SetCargoType(CargoType cargoType);
  // Lets all colours run through the section while its vehicle is boosted.
  void SetBoosted(bool wanted);

  // Shows one cargo in each place, as far as there are places. CargoType::None leaves a place empty.
  void ShowCargo(std::span<const CargoType> cargos);
  // Shows the cargo of a place shifted by `way`, while it glides there from the player's hand.
  void ShiftCargo(int cargoPlace, Vector2 way);
  void ShowCash(int count);
  void SpawnCashParticles();

  // Continues the shaking of a driving vehicle. A `way` of 1 is a whole cycle.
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

  // From the template
  Vector2 attachmentPoint;
  Sprite* body = nullptr;
  Sprite* badge = nullptr;  // null for trolleys, as the driver
  CharacterSkinView* driver = nullptr;
  std::vector<Sprite*> containers;  // empty for engines, as the next three
  std::vector<Sprite*> containerMarks;
  std::vector<Sprite*> cashCargo;
  std::vector<ParticleEffect*> particles;
  Clip shake;

  std::vector<Vector3> cargoPlaces;
  ClipPose shakePose;
  float shakeTime = 0;
  int shownCash = 0;
};
