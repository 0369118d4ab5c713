#pragma once
#include <memory>
#include <vector>

// Keeps one element of the HUD up to date: fills its slot when it is registered, and follows the game until the HUD is
// built anew.
class IHudHandler {
 public:
  virtual ~IHudHandler() = default;
  // Stops listening and empties the slot.
  virtual void Unregister() = 0;
};

// The handlers of one HUD. None of them can keep the others from leaving.
class HudHandlers {
 public:
  void Add(std::shared_ptr<IHudHandler> handler) { handlers.push_back(std::move(handler)); }
  void UnregisterAll();

 private:
  std::vector<std::shared_ptr<IHudHandler>> handlers;
};
