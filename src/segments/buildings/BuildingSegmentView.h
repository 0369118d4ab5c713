#pragma once
#include "engine/ParticleEffect.h"
#include "engine/Sprite.h"
#include "playfield/UpgradeIndicator.h"
#include "playfield/input/IInteractable.h"
#include "states/Enumerations.h"

// A building or a park, with the ground on which it stands. Its template has the parts that change with the building,
// as far as it needs them; parks have none. With a Box it can be tapped as a whole.
class BuildingSegmentView final : public Component, public IInteractable {
 public:
  Signal<> Interacted;
  void Interact() override { Interacted.Dispatch(); }

  void Show(BuildingState state);
  void ShowBooster(bool isActive);
  void ShowAffordableUpgrades(int count);  // 0: no arrow

  float Width() const;
  // Where its overlay floats.
  Vector3 OverlayWorldPosition() const;
  // Where its money comes out.
  Vector3 EffectPosition() const;
  void TryPlayDollarBlastEffect();
  void PlayCompletion();

  void Describe(Members& m) override;

 private:
  SceneObject* plot = nullptr;      // until the construction begins
  SceneObject* site = nullptr;      // while it is going on
  SceneObject* finished = nullptr;  // ever after
  SceneObject* scaffold = nullptr;  // during an upgrade
  UpgradeIndicator* upgradeIndicator = nullptr;
  ParticleEffect* moneyEffect = nullptr;
  ParticleEffect* completionEffect = nullptr;
  SceneObject* overlayPivot = nullptr;
  SceneObject* plotPivot = nullptr;  // its place on the plot
  SceneObject* boosterAnimation = nullptr;
  Sprite* segmentBounds = nullptr;
};
