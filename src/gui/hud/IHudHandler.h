#pragma once

struct HudContext;

// Keeps one element of the HUD up to date, from the HUD's building until it is built anew.
class IHudHandler {
 public:
  virtual ~IHudHandler() = default;
  // Starts to follow the game, and fills its slot as soon as there is something to show.
  virtual void Register(HudContext& hud) = 0;
  // Stops listening and empties the slot.
  virtual void Unregister() = 0;
};
