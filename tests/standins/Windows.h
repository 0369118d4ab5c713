#pragma once
#include "gui/IGuiWindowQuery.h"

// Says whether the player has a screen or a popup open.
struct StandInWindows final : IGuiWindowQuery {
  bool isOpen = false;
  bool isPopupOpen = false;
  bool HasOpenedWindow() const override { return isOpen; }
  bool HasOpenedScreen() const override { return isOpen; }
  bool HasPopup() const override { return isPopupOpen; }
  bool HasPopup(std::string_view) const override { return isPopupOpen; }
};
