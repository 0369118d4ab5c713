/*
 * Shows one of several arrows, depending on how many upgrades are affordable, and lets it bob. The
 * setters do their work only when a value changes, while Update moves the common root of the
 * arrows each frame.
 */
#include "playfield/UpgradeIndicator.h"

#include <cmath>

void UpgradeIndicator::ArrowIndicator::Describe(Members& m) {
  m("arrow", arrow);
  m("minPurchaseOptions", minPurchaseOptions);
}

void UpgradeIndicator::Describe(Members& m) {
  m("arrowIndicators", arrowIndicators, "ArrowIndicator");
  m("animationRoot", animationRoot);
}

void UpgradeIndicator::Created() {
  originalPosition = animationRoot->LocalPosition();
  ShowArrow();
}

void UpgradeIndicator::SetActive(bool wanted) {
  if (wanted == active) return;
  active = wanted;
  animationRoot->SetActive(active);
  SetResting(!active || currentPurchaseOptions <= 0);
}

void UpgradeIndicator::SetUpgradeableLevelsCount(int count) {
  if (count == currentPurchaseOptions) return;
  currentPurchaseOptions = count;
  ShowArrow();
  SetResting(!active || currentPurchaseOptions <= 0);
}

// Shows the arrow with the highest threshold that is reached, and hides the others.
void UpgradeIndicator::ShowArrow() {
  bool isShown = false;
  // Goes from the highest threshold down, so the list must be sorted. With thresholds 1, 3 and 5
  // and a count of 4, only the second arrow is shown.
  for (size_t i = arrowIndicators.size(); i-- > 0;) {
    const ArrowIndicator& indicator = arrowIndicators[i];
    const bool isReached = !isShown && indicator.minPurchaseOptions <= currentPurchaseOptions;
    indicator.arrow->SetActive(isReached);
    isShown |= isReached;
  }
}

// Neighbours bob out of step.
void UpgradeIndicator::Update(float) {
  if (currentPurchaseOptions <= 0) return;
  // Taken from the world position once, then kept even if the object moves.
  if (!rhythm) rhythm = 0.5 * double(Object().Position().x);
  // Starts from the original position each time, so the offsets don't add up.
  animationRoot->SetLocalPosition(originalPosition + Vector3(0, 0.07f * float(std::sin(3 * time->seconds + *rhythm))));
}
