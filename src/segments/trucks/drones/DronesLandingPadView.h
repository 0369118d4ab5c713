#pragma once
#include "engine/Scene.h"
#include "playfield/UpgradeIndicator.h"
#include "playfield/input/IInteractable.h"
#include "segments/machines/PriceTagView.h"
#include "segments/trucks/drones/DroneManager.h"

// The landing pad beside a truck area. Until the player buys the drone, its outline and its price stand there. A tap
// opens the drone's screen.
class DronesLandingPadView final : public Component, public IInteractable {
 public:
  Signal<> Interacted;

  // Must be called right after the pad was made.
  void Init(const DroneManager& drones);
  // Called once a frame.
  void ModelUpdate(const DroneManager& drones);
  void HideGhost();

  void Interact() override { Interacted.Dispatch(); }
  void Describe(Members& m) override;

 private:
  // How the pad looks at a type of location.
  struct Skin {
    LocationType locationType = LocationType::Generic;
    SceneObject* bodyTransform = nullptr;
    SceneObject* dronePreview = nullptr;
    void Describe(Members& m);
  };
  UpgradeIndicator* upgradeIndicator = nullptr;
  PriceTagView* priceTag = nullptr;  // hidden together with the outline
  std::vector<SceneObject*> objectsToHide;
  std::vector<Skin> skins;
};
