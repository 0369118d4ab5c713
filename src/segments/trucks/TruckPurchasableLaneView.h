#pragma once
#include "engine/WorldText.h"
#include "playfield/UpgradeIndicator.h"
#include "segments/trucks/TruckLoadingAreaManager.h"

// A lane that is not bought yet. The next one shows when the player has the money.
class TruckPurchasableLaneView final : public Component {
 public:
  // Right after it was made. Both must outlive the view.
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
