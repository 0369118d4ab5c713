#pragma once
#include <optional>

#include "engine/Sprite.h"
#include "engine/WorldText.h"
#include "playfield/UpgradeIndicator.h"
#include "playfield/input/IInteractable.h"

// The board beside the tracks, the quay or the apron. It has a row for each vehicle that the segment can have, with the
// time until the vehicle comes back, and an arrow when the player can buy something. The segment's view keeps it up to
// date.
class VehicleInfoBoard final : public Component, public IInteractable {
 public:
  Signal<> Clicked;
  bool enabled = true;  // whether it can be tapped

  // Shows a vehicle that the player owns, with the seconds until it comes back. Without a time, the row keeps showing
  // its last one, or 00:00 at first.
  void ShowVehicle(size_t row, std::optional<float> timeLeft);
  void ShowUpgrades(int count);
  bool HasArrow() const { return upgradeIndicator && upgradeIndicator->IsActive(); }

  void Interact() override {
    if (enabled) Clicked.Dispatch();
  }
  void Describe(Members& m) override;
  void Created() override;

 private:
  struct Row {
    Sprite* icon = nullptr;
    WorldText* timeText = nullptr;
    WorldText* numberText = nullptr;
    int shownTime = -1;
    bool isVehicle = true;
    void Describe(Members& m);
    void SetVehicle(bool wanted);
  };
  std::vector<Row> displayElements;
  UpgradeIndicator* upgradeIndicator = nullptr;
};
