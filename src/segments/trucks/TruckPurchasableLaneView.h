#pragma once
#include "engine/WorldText.h"
#include "playfield/UpgradeIndicator.h"
#include "segments/trucks/TruckLoadingAreaManager.h"

// A lane that is not bought yet, with a padlock. The next lane to buy has an arrow instead when the player can afford
// it.
class TruckPurchasableLaneView final : public Component {
 public:
  // Must be called right after the view was made. `shown` and `seller` must outlive the view.
  void Initialize(TruckPurchasableLane& shown, const TruckLoadingAreaManager& seller);
  const TruckPurchasableLane& Lane() const { return *lane; }

  void Describe(Members& m) override;
  void Update(float delta) override;

 private:
  WorldText* laneNumber = nullptr;
  UpgradeIndicator* upgradeIndicator = nullptr;
  SceneObject* padlock = nullptr;
  TruckPurchasableLane* lane = nullptr;
  const TruckLoadingAreaManager* area = nullptr;
};
