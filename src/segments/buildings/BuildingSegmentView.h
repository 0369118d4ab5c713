#pragma once
#include "engine/ParticleEffect.h"
#include "engine/Sprite.h"
#include "playfield/UpgradeIndicator.h"
#include "playfield/input/IInteractable.h"
#include "states/Enumerations.h"

// Shows a building or a park, with the ground on which it stands. The parts that change with the building are optional
// in the template; parks have none of them. A view with a Box can be tapped as a whole.
class BuildingSegmentView final : public Component, public IInteractable {
 public:
  Signal<> Interacted;
  void Interact() override { Interacted.Dispatch(); }

  void Show(BuildingState state);
  void ShowBooster(bool isActive);
  void ShowAffordableUpgrades(int count);  // 0: no arrow

  float Width() const;
  // Where the overlay floats, in the world.
  Vector3 OverlayWorldPosition() const;
  // Where the building's money appears, in the world.
  Vector3 EffectPosition() const;
  void TryPlayDollarBlastEffect();
  void PlayCompletion();

  void Describe(Members& m) override;

 private:
  SceneObject* plot = nullptr;      // shown until the construction begins
  SceneObject* site = nullptr;      // during the construction
  SceneObject* finished = nullptr;  // after the construction
  SceneObject* scaffold = nullptr;  // during an upgrade
  UpgradeIndicator* upgradeIndicator = nullptr;
  ParticleEffect* moneyEffect = nullptr;
  ParticleEffect* completionEffect = nullptr;
  SceneObject* overlayPivot = nullptr;
  SceneObject* plotPivot = nullptr;  // place of the overlay while the plot is shown
  SceneObject* boosterAnimation = nullptr;
  Sprite* segmentBounds = nullptr;
};
