#pragma once
#include <optional>

#include "engine/Sprite.h"
#include "engine/WorldText.h"
#include "playfield/UpgradeIndicator.h"
#include "playfield/input/IInteractable.h"

// The board beside the tracks, the quay or the apron: a row for each vehicle that there can be, with the time until it
// comes back, and an arrow when something can be bought. Whoever puts it up says every frame what it shows.
class VehicleInfoBoard final : public Component, public IInteractable {
 public:
  Signal<> Clicked;
  bool enabled = true;  // whether it can be tapped

  // Without a time, which is in seconds, the row keeps the one that it shows; at first that is none left.
  void ShowVehicle(size_t row, std::optional<float> timeLeft);
  void ShowUpgrades(int count);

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
