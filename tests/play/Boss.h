#pragma once
#include "Player.h"
#include "playfield/cargo/CargoMono.h"
#include "runtime/ITutorialManager.h"
#include "segments/trucks/TruckLoadingSlotView.h"
#include "standins/PinnedColumns.h"

// A player who loads trucks by hand and buys lanes. Prices are fixed, so that tests don't depend on the balancing.
class Boss : public Player {
 public:
  explicit Boss(const std::string& name, std::function<void(const std::filesystem::path& data)> prepare = {},
                std::function<void(Context& shared)> services = {})
      : Player(
            name,
            [prepare](const auto& data) {
              SaveColumns(data, firstYards);
              if (prepare) prepare(data);
            },
            std::move(services)) {}

  TutorialState State() { return Get<ITutorialManager>()->GetState(); }

  // Drags the line until `there` is in the middle of the screen. `height` is where the pointer drags, from 0 to 1.
  void GoTo(Vector3 there, float height = 0.97f) {
    const auto place = [&] { return At(there).x; };
    for (int drags = 0; drags < 30 && std::abs(place() - screen.x / 2) > 60; ++drags) {
      const float way = std::clamp(screen.x / 2 - place(), -300.f, 300.f);
      Drag({screen.x * 0.55f - way / 2, screen.y * height}, {screen.x * 0.55f + way / 2, screen.y * height}, 20);
      Wait(0.5);
    }
  }
  // Drags a crate to a truck that needs it. Returns false when no parked truck or no crate is ready.
  bool LoadByHand() {
    for (auto* slot : All<TruckLoadingSlotView>()) {
      TruckModel* truck = slot->Slot().Model();
      if (!truck || truck->ModelState() != TruckModelState::LoadingZoneParked || truck->IsFull()) continue;
      for (auto* cargo : All<CargoMono>()) {
        if (cargo->cargoType != truck->GetCargoType() || cargo->IsPickedUp() || !cargo->IsPickableByPlayer()) continue;
        Drag(At(cargo->Object()), At(slot->Object().Position() + Vector3(0, 0.7f, 0)));
        return true;
      }
    }
    return false;
  }
  // Loads a crate every 1.5 seconds until `holds` or the time is over. Returns whether it holds.
  bool WorkUntil(const std::function<bool()>& holds, double seconds) {
    for (const double end = game->time.realSeconds + seconds; game->time.realSeconds < end && !holds();) {
      LoadByHand();
      WaitUntil(holds, 1.5);
    }
    return holds();
  }
  // Drags as the hand shows it. False when there is no hand.
  bool FollowTheHand(const std::string& picture) {
    const std::string hand = "TutorialPointerMV/Target";
    const auto carries = [&] { return See(hand + "/Hand/Cargo") != nullptr; };
    if (!WaitUntil([&] { return See(hand) && !carries(); }, 30)) return false;
    Vector2 from, to;
    if (!WaitUntil([&] { return carries() || (from = PlaceOf(*See(hand)), false); }, 5)) return false;
    Wait(0.5);
    Photograph(picture);
    WaitUntil([&] { return !carries() || (to = PlaceOf(*See(hand)), false); }, 5);
    Drag(from, to);
    return true;
  }
  bool BuyLane() {
    const size_t lanes = All<TruckLoadingSlotView>().size();
    if (!WaitUntil([this] { return See("LanePurchaseButtonOverlayMV/Lane/Buy") != nullptr; }, 5)) return false;
    Wait(0.2);
    Tap("LanePurchaseButtonOverlayMV/Lane/Buy");
    if (!WaitUntil([this] { return See("LaneShopScreenMV/Card/Window") != nullptr; }, 2)) return false;
    Wait(0.6);
    Photograph("LaneShop" + std::to_string(lanes));
    Tap("LaneShopScreenMV/Card/Window/Content/Offers/OfferButton");
    Wait(0.6);
    return All<TruckLoadingSlotView>().size() == lanes + 1 && !See("LaneShopScreenMV");
  }
};
