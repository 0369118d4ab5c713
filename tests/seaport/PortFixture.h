/*
 * Builds a sea port for tests from a saved record and gives them the player's actions on it.
 * SavePort adds the record, and OpenPort then loads it and fills `port`, `zone` and `quay`, which
 * the other helpers use without a check, so they may be called only afterwards. Payments arrive
 * through two signals: `drops` collects those for unloading by hand, `deliveries` those for
 * finished cargo.
 */
#pragma once
#include "engine/Behaviours.h"
#include "segments/seaport/RailCraneView.h"
#include "segments/seaport/SeaPortSegment.h"
#include "segments/seaport/SeaPortSegmentViewMediator.h"
#include "standins/Texts.h"
#include "trucks/TrucksFixture.h"

// Tests the first sea port of location 2 together with its views.
class PortFixture : public TrucksFixture {
 protected:
  using Delivery = SeaPortShipState::ShipDeliveryState;

  PortFixture() {
    RegisterComponents<FlowBehaviour>();
    texts.Speak("English");
    context.Bind<ITexts>().ToValue(texts);
    // The real dictionary must be fetched before the next line binds `ports` in its place, or
    // `ports` would get itself.
    ports.real = context.Get<ISeaPortSegmentConfigurationDictionary>();
    context.Bind<ISeaPortSegmentConfigurationDictionary>().ToValue(ports);
    connections +=
        context.Get<SeaPortCargoPlacedManualSignal>()->Add([this](const auto& paid) { drops.push_back(paid); });
    connections +=
        context.Get<SeaPortFinishedCargoSignal>()->Add([this](const auto& paid) { deliveries.push_back(paid); });
  }

  // The returned state may be edited until OpenPort loads it. It lives on the heap, so the
  // reference survives growth of the list, but not a clear() of it.
  SeaPortSegmentPersistentState& SavePort(int ships, int cranes = 0) {
    auto state = std::make_unique<SeaPortSegmentPersistentState>();
    state->LocationIndex = 2;
    state->Ships.emplace(size_t(ships));
    state->Cranes.emplace(size_t(cranes), CraneState{.unlocked = true});
    saved.playfieldSegmentStates.push_back(std::move(state));
    return static_cast<SeaPortSegmentPersistentState&>(*saved.playfieldSegmentStates.back());
  }
  // Opens the port. Later calls load the saved profile again.
  void OpenPort() {
    if (!port) {
      context.Get<StartSessionSignal>()->Dispatch();
      StartSession();
      Switch(LocationType::Generic, 2);
    } else {
      context.Get<IProfileSignals>()->ProfileChanged.Dispatch(saved);
    }
    // Looked up after each load, because a reload may replace the objects. A failed ASSERT leaves
    // only this function, not the test that called it.
    port = dynamic_cast<SeaPortSegment*>(query->SeaPortSegments(2).First());
    zone = scene.Root().Find<SeaPortShipZoneView>();
    quay = scene.Root().Find<SeaPortCargoDropZone>();
    ASSERT_TRUE(port && zone && quay);
  }
  SeaPortShipModel& Ship(int index = 0) const { return *port->Ships().Ships()[size_t(index)]; }
  Delivery StateOf(int ship = 0) const { return Ship(ship).GetDeliveryState(); }
  // The check for a current ship comes first because FirstCargo needs the ship's view. An empty
  // ship gives false.
  bool IsUnloading() const { return zone->CurrentShip() && FirstCargo() && FirstCargo()->IsPickableByPlayer(); }

  // Returns the nearest cargo on board that the player can take, or nullptr.
  CargoMono* FirstCargo() const {
    for (const auto& slot : zone->ShipView()->CargoSlots())
      if (slot.cargo && !slot.IsCovered()) return slot.cargo.Get();
    return nullptr;
  }
  // Drags cargo onto the quay as the player does. Returns false when the quay refuses it.
  bool Unload(CargoMono& cargo, Vector3 place = {}) {
    // PickUpEnd follows even after a refusal, so that the cargo never stays in the player's hand.
    cargo.PickUpStart(PickUpType::Player);
    cargo.Drag(place);
    const bool isTaken = quay->TryReceive(cargo, DropType::Manual);
    cargo.PickUpEnd();
    return isTaken;
  }
  // Finds cargo by exclusion: what the ship does not carry counts, also when it hangs on a fork.
  std::vector<CargoMono*> OnQuay() {
    std::vector<CargoMono*> all = scene.Root().FindAll<CargoMono>(false);
    std::erase_if(all, [this](const CargoMono* cargo) { return zone->ShipView()->Carries(*cargo); });
    return all;
  }

  SheetTexts texts;
  ChangedColumns<SeaPortSegmentConfigType> ports;
  SeaPortSegment* port = nullptr;
  SeaPortShipZoneView* zone = nullptr;
  SeaPortCargoDropZone* quay = nullptr;
};
