#pragma once
#include "base/Random.h"
#include "engine/SkeletalPlayer.h"
#include "engine/Sprite.h"
#include "playfield/UpgradeIndicator.h"
#include "playfield/cargo/CargoMono.h"

// Greets whoever comes or goes, and finds something to do in between.
class SeaPortShipCaptainView final : public Component {
 public:
  // Greets when it changes.
  void SetDriving(bool wanted);

  void Describe(Members& m) override;
  void Update(float delta) override;

 private:
  Inject<Random> random;

  // Of the template
  SkeletalPlayer* skeletonAnimation = nullptr;
  std::string IdleAnimation;
  std::string DriveAnimation;
  std::string GreetAnimation;
  std::vector<std::string> IdleOneShotAnimations;

  std::optional<bool> isDriving;
  float untilOneShot = 0;
};

// A ship with its cargo, which stands two deep and in two layers. All ships of a port look alike but for their colour,
// and only one is there at a time: one view serves them all.
class SeaPortShipView final : public Component {
 public:
  // A place for one cargo. What stands on it or in front of it hides it.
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
  // The next free place. False when there is none.
  bool AddCargo(CargoMono& cargo);
  // False for one that is not on board.
  bool RemoveCargo(const CargoMono& cargo);
  bool Carries(const CargoMono& cargo) const;
  size_t CargoCount() const;
  // The player may take what has nothing on top.
  void OfferCargo();

  // Which of the port's ships it shows now.
  void ShowShip(int index);
  void ShowUpgrades(int count) { upgradeIndicator->SetUpgradeableLevelsCount(count); }
  void SetDriving(bool wanted) { captain->SetDriving(wanted); }

  void Describe(Members& m) override;
  void Created() override;
  void LateUpdate(float) override { PlaceCargo(); }

 private:
  void PlaceCargo() const;

  // Of the template
  SceneObject* deck = nullptr;  // bobs; its place is that of the lowest cargo at the back, in the first column
  int32_t columns = 2;
  Sprite* hull = nullptr;
  std::vector<Color> hullColors;  // taken in turn
  UpgradeIndicator* upgradeIndicator = nullptr;
  SeaPortShipCaptainView* captain = nullptr;

  std::vector<CargoSlot> slots;
};
