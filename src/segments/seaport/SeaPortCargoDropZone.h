#pragma once
#include "playfield/cargo/IDropReceiver.h"
#include "segments/machines/DropZoneIndicator.h"
#include "segments/machines/ICraneModel.h"
#include "segments/seaport/SeaPortShipView.h"

class SeaPortCargoDropZone;

// A place for cargo on the quay. It stays taken until its cargo has been sold, even while a forklift carries the cargo.
class SeaPortCargoDropZoneSlot final : public IDropReceiver {
 public:
  SeaPortCargoDropZoneSlot(SeaPortCargoDropZone& quay, Vector3 place, int column)
      : column(column), zone(quay), localPosition(place) {}

  // Takes only cargo from the docked ship. Returns false for other objects, and when the slot is taken.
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
  Signal<CargoMono&, DropType> CargoDropped;  // the cargo now lies in its slot

  // Pass null while no ship lies at the quay.
  void SetShip(SeaPortShipView* docked) { ship = docked; }
  // Must be called for each crane of the port. The crane must outlive the zone.
  void AddCrane(const ICraneModel& crane) { cranes.push_back(&crane); }
  // Frees the slot of cargo that was sold.
  void RemoveCargoFromSlot(const CargoMono& cargo);

  // ---- For cranes

  // The cargo that the crane should fetch next, and a free slot for it. Both return nullptr when there is none.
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

  // From the template
  int32_t columns = 6;
  int32_t rows = 2;
  Vector2 pitch{0.84f, 0.72f};

  std::vector<std::unique_ptr<SeaPortCargoDropZoneSlot>> slots;  // from the lowest row up
  std::vector<const ICraneModel*> cranes;
  // The crane that fetches cargo from the middle column, which both sides reach, and that cargo. Other cranes stay away
  // from this column until the cargo lies on the quay.
  const ICraneModel* craneInTheMiddle = nullptr;
  Handle<CargoMono> cargoInTheMiddle;
  Handle<SeaPortShipView> ship;
  DropZoneIndicatorView* indicator = nullptr;
  bool isHovered = false;
};
