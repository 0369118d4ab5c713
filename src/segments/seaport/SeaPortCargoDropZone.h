#pragma once
#include "playfield/cargo/IDropReceiver.h"
#include "segments/machines/DropZoneIndicator.h"
#include "segments/machines/ICraneModel.h"
#include "segments/seaport/SeaPortShipView.h"

class SeaPortCargoDropZone;

// A place on the quay. It is taken until its cargo has been sold, also while a forklift carries that.
class SeaPortCargoDropZoneSlot final : public IDropReceiver {
 public:
  SeaPortCargoDropZoneSlot(SeaPortCargoDropZone& quay, Vector3 place, int column)
      : column(column), zone(quay), localPosition(place) {}

  // Of cargo from the ship.
  bool TryReceive(IPickUpable& object, DropType dropType) override;
  Vector3 Position() const override;

  const int column;  // from left to right
  Handle<CargoMono> cargo;

 private:
  SeaPortCargoDropZone& zone;
  Vector3 localPosition;
};

// The quay: cargo comes from the docked ship by the player's hand or by cranes, and waits here for the forklifts. Tells
// the cranes what to fetch, and where to put it.
class SeaPortCargoDropZone final : public Component, public IDropReceiver, public IDropHoverable {
 public:
  Signal<CargoMono&, DropType> CargoDropped;  // it lies in its slot

  // None while no ship lies at the quay.
  void SetShip(SeaPortShipView* docked) { ship = docked; }
  // Each crane of the port. They must outlive the zone.
  void AddCrane(const ICraneModel& crane) { cranes.push_back(&crane); }
  // It was sold: its slot is free.
  void RemoveCargoFromSlot(const CargoMono& cargo);

  // ---- For cranes

  // The cargo that it should fetch next, and a free slot for it.
  CargoMono* GetUnhandledCargo(const ICraneModel& crane);
  SeaPortCargoDropZoneSlot* GetFreeCargoDropSlot(const ICraneModel& crane) const;
  bool IsOnShip(const CargoMono& cargo) const { return ship && ship->Carries(cargo); }

  bool TryReceive(IPickUpable& object, DropType dropType) override;
  void OnHover(IPickUpable& object) override;
  Vector3 Position() const override { return Object().Position(); }

  void Describe(Members& m) override;
  void Created() override;
  void Update(float delta) override;

 private:
  // Cranes that work side by side share ship and quay: the first one begins at the left, all others at the right.
  struct Share {
    bool isAlone = true;
    bool fromLeft = true;
  };
  Share ShareOf(const ICraneModel& crane) const;

  Inject<DropZoneIndicatorController> indicatorController;

  // Of the template
  int32_t columns = 6;
  int32_t rows = 2;
  Vector2 pitch{0.84f, 0.72f};

  std::vector<std::unique_ptr<SeaPortCargoDropZoneSlot>> slots;  // from the lowest row up
  std::vector<const ICraneModel*> cranes;
  // Who fetches what from the column that both sides reach. The other one stays away until it lies on the quay.
  const ICraneModel* craneInTheMiddle = nullptr;
  Handle<CargoMono> cargoInTheMiddle;
  Handle<SeaPortShipView> ship;
  DropZoneIndicatorView* indicator = nullptr;
  bool isHovered = false;
};
