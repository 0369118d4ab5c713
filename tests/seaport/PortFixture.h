#pragma once
#include "engine/Behaviours.h"
#include "segments/seaport/RailCraneView.h"
#include "segments/seaport/SeaPortSegment.h"
#include "segments/seaport/SeaPortSegmentViewMediator.h"
#include "standins/Texts.h"
#include "trucks/TrucksFixture.h"

// The first sea port of location 2, with all that is seen of it.
class PortFixture : public TrucksFixture {
 protected:
  using Delivery = SeaPortShipState::ShipDeliveryState;

  // The default sheets of ports, with some columns at one value.
  struct PortSheets final : ISeaPortSegmentConfigurationDictionary {
    std::shared_ptr<ISeaPortSegmentConfigurationDictionary> real;
    std::map<SeaPortSegmentConfigType, double> changed;
    double GetValue(int segment, int level, SeaPortSegmentConfigType type, double fallback, int index,
                    LocationType locationType) const override {
      const auto found = changed.find(type);
      return found == changed.end() ? real->GetValue(segment, level, type, fallback, index, locationType)
                                    : found->second;
    }
    int GetValueMax(int segment, SeaPortSegmentConfigType type, int index, LocationType locationType) const override {
      return real->GetValueMax(segment, type, index, locationType);
    }
    int GetSegmentCount(int index, LocationType locationType) const override {
      return real->GetSegmentCount(index, locationType);
    }
    std::span<const CargoType> GetCargoTypes(int segment, int index, LocationType locationType) const override {
      return real->GetCargoTypes(segment, index, locationType);
    }
  };

  PortFixture() {
    RegisterComponents<FlowBehaviour>();
    texts.Speak("English");
    context.Bind<ITexts>().ToValue(texts);
    ports.real = context.Get<ISeaPortSegmentConfigurationDictionary>();
    context.Bind<ISeaPortSegmentConfigurationDictionary>().ToValue(ports);
    connections +=
        context.Get<SeaPortCargoPlacedManualSignal>()->Add([this](const auto& paid) { drops.push_back(paid); });
    connections +=
        context.Get<SeaPortFinishedCargoSignal>()->Add([this](const auto& paid) { deliveries.push_back(paid); });
  }

  SeaPortSegmentPersistentState& SavePort(int ships, int cranes = 0) {
    auto state = std::make_unique<SeaPortSegmentPersistentState>();
    state->LocationIndex = 2;
    state->Ships.emplace(size_t(ships));
    state->Cranes.emplace(size_t(cranes), CraneState{.unlocked = true});
    saved.playfieldSegmentStates.push_back(std::move(state));
    return static_cast<SeaPortSegmentPersistentState&>(*saved.playfieldSegmentStates.back());
  }
  // Also again, with another profile.
  void OpenPort() {
    if (!port) {
      context.Get<StartSessionSignal>()->Dispatch();
      StartSession();
      Switch(LocationType::Generic, 2);
    } else {
      context.Get<IProfileSignals>()->ProfileChanged.Dispatch(saved);
    }
    port = dynamic_cast<SeaPortSegment*>(query->SeaPortSegments(2).First());
    zone = scene.Root().Find<SeaPortShipZoneView>();
    quay = scene.Root().Find<SeaPortCargoDropZone>();
    ASSERT_TRUE(port && zone && quay);
  }
  SeaPortShipModel& Ship(int index = 0) const { return *port->Ships().Ships()[size_t(index)]; }
  Delivery StateOf(int ship = 0) const { return Ship(ship).GetDeliveryState(); }
  bool IsUnloading() const { return zone->CurrentShip() && FirstCargo() && FirstCargo()->IsPickableByPlayer(); }

  // Cargo on board that the player could take; the nearest one.
  CargoMono* FirstCargo() const {
    for (const auto& slot : zone->ShipView()->CargoSlots())
      if (slot.cargo && !slot.IsCovered()) return slot.cargo.Get();
    return nullptr;
  }
  // As the player drags it onto the quay.
  bool Unload(CargoMono& cargo, Vector3 place = {}) {
    cargo.PickUpStart(PickUpType::Player);
    cargo.Drag(place);
    const bool isTaken = quay->TryReceive(cargo, DropType::Manual);
    cargo.PickUpEnd();
    return isTaken;
  }
  std::vector<CargoMono*> OnQuay() {
    std::vector<CargoMono*> all = scene.Root().FindAll<CargoMono>(false);
    std::erase_if(all, [this](const CargoMono* cargo) { return zone->ShipView()->Carries(*cargo); });
    return all;
  }

  SheetTexts texts;
  PortSheets ports;
  SeaPortSegment* port = nullptr;
  SeaPortShipZoneView* zone = nullptr;
  SeaPortCargoDropZone* quay = nullptr;
};
