#pragma once
#include <cstdint>
#include <memory>

#include "gui/hud/HudContexts.h"

// A balance as shown in the HUD. Money that is earned or spent is shown at once. Gifts wait until no window hides the
// balance; then they fly there as coins, and the balance counts up.
class HudPurse {
 public:
  // Announces a gift that is already in the stock. `isHeap` shows more coins, for money earned during an absence.
  void Give(int64_t amount, bool isHeap = false);
  void SetStock(int64_t amount);
  // Called once a frame. Returns true in the frame in which the first coins arrive.
  bool Update(float delta, bool canBeSeen);

  const std::shared_ptr<HudPurseContext> context = std::make_shared<HudPurseContext>();

 private:
  void Show();

  int64_t stock = 0;
  int64_t waiting = 0;   // gifts that were not shown yet
  int64_t arriving = 0;  // part of the current gift that isn't shown in the balance yet
  bool hasHeap = false;
  float time = 0;
};
