#pragma once
#include <optional>
#include <vector>

#include "engine/GameTime.h"
#include "engine/Scene.h"

// The bobbing arrow over a vehicle, machine or building that the player can afford to upgrade. The more levels, the
// taller the arrow. Templates get it with <UpgradeArrow name="Arrow"/>.
class UpgradeIndicator final : public Component {
 public:
  using Listed = UpgradeIndicator;

  bool IsActive() const { return active; }
  void SetActive(bool wanted);
  int UpgradeableLevelsCount() const { return currentPurchaseOptions; }
  void SetUpgradeableLevelsCount(int count);
  // Whether the player can see the arrow, and where its centre is.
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
  std::vector<ArrowIndicator> arrowIndicators;  // with growing thresholds
  SceneObject* animationRoot = nullptr;
  Vector3 originalPosition;  // of the animation root
  std::optional<double> rhythm;
  int currentPurchaseOptions = -1;
  bool active = true;
};
