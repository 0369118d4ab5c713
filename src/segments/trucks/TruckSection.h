#pragma once
#include <span>

#include "engine/Clip.h"
#include "engine/ParticleEffect.h"
#include "playfield/cargo/CargoAssets.h"
#include "segments/machines/CharacterSkinView.h"

class TruckSection;
using TruckSectionPool = std::vector<Handle<TruckSection>>;

// A part of a truck: the engine with its driver, or a trolley with places for cargo. Each of these places shows what is
// loaded, or the money that a returning truck brings.
class TruckSection final : public Component {
 public:
  TruckSectionPool* home = nullptr;  // where it waits while nobody uses it

  // Where the next section's origin is, relative to this one's.
  Vector2 AttachmentPoint() const { return attachmentPoint; }
  int CargoPlaces() const { return int(containers.size()); }

  void SetEngine(std::string_view picture);
  void SetDriver(const CharacterSkinConfiguration* skin);
  // The colour and mark of what the truck carries.
  void SetCargoType(CargoType cargoType);
  // All colours run through it while it is boosted.
  void SetBoosted(bool wanted);

  // As many as it has places for.
  void ShowCargo(std::span<const CargoType> cargos);
  void ShowCash(int count);
  void SpawnCashParticles();

  // Shakes it a little further, as it drives.
  void Shake(float way);
  void StandStill() { shakePose.Sample(0); }

  void Describe(Members& m) override;
  void Created() override;

 private:
  const CargoAssetConfiguration* LookOf(CargoType cargoType) const {
    return assets->GetConfiguration(cargoType, SegmentType::TruckLoadingArea);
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

  ClipPose shakePose;
  float shakeTime = 0;
  int shownCash = 0;
};
