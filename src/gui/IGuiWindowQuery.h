#pragma once
#include <string_view>

// Tells which windows are open, for code that must not disturb the player or waits for a free view.
class IGuiWindowQuery {
 public:
  virtual ~IGuiWindowQuery() = default;
  // Returns true when a screen is open. The HUD, popups and the screens of the airport don't count.
  virtual bool HasOpenedWindow() const = 0;
  // Returns true when any screen is open, also one of the airport. Nothing may open or point in front of a screen.
  virtual bool HasOpenedScreen() const = 0;
  // Returns true when a popup is shown or queued. Videos and the store's dialogs count, too.
  virtual bool HasPopup() const = 0;
  // Returns true when the popup of this template is shown or queued.
  virtual bool HasPopup(std::string_view prefabName) const = 0;
};
