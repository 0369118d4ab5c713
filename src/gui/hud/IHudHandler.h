#pragma once

struct HudContext;

// Keeps an element of the HUD up to date. Each time the HUD is built, it gets new handlers.
class IHudHandler {
 public:
  virtual ~IHudHandler() = default;
  // Starts to listen to the game, and fills the element's slot as soon as there is something to show.
  virtual void Register(HudContext& hud) = 0;
  // Stops listening and empties the slot.
  virtual void Unregister() = 0;
};
