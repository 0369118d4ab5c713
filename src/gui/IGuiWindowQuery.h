#pragma once

// What the player has open, for those who wait for a free view or must not disturb.
class IGuiWindowQuery {
 public:
  virtual ~IGuiWindowQuery() = default;
  // A screen. HUD, popups and the screens of the airport don't count.
  virtual bool HasOpenedWindow() const = 0;
  // A popup, shown or still waiting for its turn; videos and the store's dialogs count too.
  virtual bool HasPopup() const = 0;
};
