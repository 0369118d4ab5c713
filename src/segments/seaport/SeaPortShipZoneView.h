#pragma once
#include "engine/Clip.h"
#include "playfield/cargo/ICargoManager.h"
#include "playfield/input/IInteractable.h"
#include "segments/seaport/SeaPortDefaultShipManager.h"
#include "segments/seaport/SeaPortQueuedShipsLogic.h"
#include "segments/seaport/SeaPortShipView.h"

// The look of one type of ship, from "Playfield/SeaPort/SeaPortShipAssetsConfigurations".
struct SeaPortShipAssetConfiguration {
  int32_t ShipType = 0;
  std::string Asset;      // a template with a SeaPortShipView
  std::string Thumbnail;  // a picture
  void Describe(Members& m);
};

// The water in front of the quay. One ship after the other drives in with its cargo, is unloaded, and leaves. The view
// also advances the time of all ships.
class SeaPortShipZoneView final : public Component, public IInteractable {
 public:
  Signal<> ShipArrived;  // the cargo can be taken
  Signal<> ShipLeaves;
  Signal<> Interacted;

  // Must be called right after the view is created. The manager must outlive the view. Cargo objects become children of
  // `cargoParent`.
  void Initialize(SeaPortDefaultShipManager& manager, std::span<const CargoType> cargoTypes, SceneObject& cargoParent);

  // The ship that came last, even while it leaves. Null before the first ship comes.
  SeaPortShipModel* CurrentShip() const { return currentShip; }
  SeaPortShipView* ShipView() const { return shipView; }
  const std::string& Thumbnail() const { return look.Thumbnail; }
  // Removes cargo that now lies on the quay. Returns false when it wasn't on board.
  bool UnloadCargo(CargoMono& cargo);

  void Interact() override { Interacted.Dispatch(); }
  void Describe(Members& m) override;
  void Update(float delta) override;

 private:
  void ChooseLook(int shipType);
  void AddNewShips();
  void StartMovingIn(SeaPortShipModel& ship);
  void LoadCargo(SeaPortShipModel& ship);
  void ForgetTakenCargo();
  void StartMovingOut();
  void Drive(float delta);
  void StartDriving(std::string_view clipName);

  Inject<SeaPortQueuedShipsLogic> queue;
  Inject<ICargoManager> cargoManager;

  // From the template
  ClipPlayer* animation = nullptr;  // moves the pivot in and out
  SceneObject* pivot = nullptr;

  SeaPortDefaultShipManager* ships = nullptr;
  SceneObject* cargoRoot = nullptr;
  SeaPortShipAssetConfiguration look;
  SeaPortShipView* shipView = nullptr;
  size_t queuedShips = 0;
  SeaPortShipModel* currentShip = nullptr;
  std::string_view playing;  // empty while the ship lies still
  float clipTime = 0;
};
