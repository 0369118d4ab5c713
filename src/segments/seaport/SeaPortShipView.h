#pragma once
#include "base/Random.h"
#include "engine/SkeletalPlayer.h"
#include "engine/Sprite.h"
#include "playfield/UpgradeIndicator.h"
#include "playfield/cargo/CargoMono.h"
#include "segments/machines/VehicleColors.h"

// The captain on a ship. Greets when the ship starts or stops, and plays random idle animations while it lies still.
class SeaPortShipCaptainView final : public Component {
 public:
  // The captain greets whenever the value changes.
  void SetDriving(bool wanted);

  void Describe(Members& m) override;
  void Update(float delta) override;

 private:
  Inject<Random> random;

  // From the template
  SkeletalPlayer* skeletonAnimation = nullptr;
  std::string IdleAnimation;
  std::string DriveAnimation;
  std::string GreetAnimation;
  std::vector<std::string> IdleOneShotAnimations;

  std::optional<bool> isDriving;
  float untilOneShot = 0;
};

// Shows a ship with its cargo in two rows and two layers. All ships of a port look alike except for their colour, and
// only one is there at a time: one view serves them all.
class SeaPortShipView final : public Component {
 public:
  // A place for one unit of cargo. Cargo above it or in front of it covers it.
  struct CargoSlot {
    Vector3 place;  // on the deck
    int column = 0;
    const CargoSlot* above = nullptr;
    const CargoSlot* inFront = nullptr;
    Handle<CargoMono> cargo;
    bool IsCoveredAbove() const { return above && above->cargo; }
    bool IsCovered() const { return IsCoveredAbove() || (inFront && inFront->cargo); }
  };

  // From the lowest layer up.
  const std::vector<CargoSlot>& CargoSlots() const { return slots; }
  int LastColumn() const { return columns - 1; }
  // Puts cargo on the next free place. Returns false when there is none.
  bool AddCargo(CargoMono& cargo);
  // Returns false when the cargo isn't on board.
  bool RemoveCargo(const CargoMono& cargo);
  bool Carries(const CargoMono& cargo) const;
  size_t CargoCount() const;
  // Lets the player take all cargo that has no other cargo on top.
  void OfferCargo();

  // Gives the hull the colour of the port's ship with this index.
  void ShowShip(int index) { hull->typeColor = vehicleColors.Of(index); }
  void ShowUpgrades(int count) { upgradeIndicator->SetUpgradeableLevelsCount(count); }
  void SetDriving(bool wanted) { captain->SetDriving(wanted); }

  void Describe(Members& m) override;
  void Created() override;
  void LateUpdate(float) override { PlaceCargo(); }

 private:
  void PlaceCargo() const;

  // From the template
  SceneObject* deck = nullptr;  // bobs; its origin is the lowest place at the back, in the first column
  int32_t columns = 2;
  Sprite* hull = nullptr;
  VehicleColors vehicleColors;
  UpgradeIndicator* upgradeIndicator = nullptr;
  SeaPortShipCaptainView* captain = nullptr;

  std::vector<CargoSlot> slots;
};
