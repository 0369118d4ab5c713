#pragma once
#include <optional>
#include <vector>

#include "engine/GameTime.h"
#include "engine/Scene.h"

// The bobbing arrow over a vehicle, machine or building that the player can afford to upgrade. It is taller if the
// player can afford more levels. Templates contain it as <UpgradeArrow name="Arrow"/>.
class UpgradeIndicator final : public Component {
 public:
  using Listed = UpgradeIndicator;

  bool IsActive() const { return active; }
  void SetActive(bool wanted);
  int UpgradeableLevelsCount() const { return currentPurchaseOptions; }
  void SetUpgradeableLevelsCount(int count);
  // IsShown returns whether the arrow is visible, Place the position of its centre in the world.
  bool IsShown() const { return currentPurchaseOptions > 0 && animationRoot->IsActive(); }
  Vector2 Place() const { return animationRoot->Position().Flat(); }

  void Describe(Members& m) override;
  void Created() override;
  void Update(float delta) override;

 private:
  struct ArrowIndicator {
    SceneObject* arrow = nullptr;
    int32_t minPurchaseOptions = 0;
    void Describe(Members& m);
  };
  void ShowArrow();

  Inject<GameTime> time;
  std::vector<ArrowIndicator> arrowIndicators;  // sorted by threshold, lowest first
  SceneObject* animationRoot = nullptr;
  Vector3 originalPosition;  // local position of `animationRoot`
  std::optional<double> rhythm;
  int currentPurchaseOptions = -1;
  bool active = true;
};
