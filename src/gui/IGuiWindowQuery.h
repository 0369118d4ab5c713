#pragma once

// Whether the player has a screen open. HUD, popups and the screens of the airport don't count.
class IGuiWindowQuery {
 public:
  virtual ~IGuiWindowQuery() = default;
  virtual bool HasOpenedWindow() const = 0;
};
