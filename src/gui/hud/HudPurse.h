#pragma once
#include <cstdint>
#include <memory>

#include "gui/hud/HudContexts.h"

// A balance as the player sees it. What he earns and spends shows at once. What he was given waits until no window
// hides the balance, flies there as coins, and runs up.
class HudPurse {
 public:
  // What came while he was away is a whole heap.
  void Give(int64_t amount, bool isHeap = false);
  void SetStock(int64_t amount);
  // True when coins arrive.
  bool Update(float delta, bool canBeSeen);

  const std::shared_ptr<HudPurseContext> context = std::make_shared<HudPurseContext>();

 private:
  void Show();

  int64_t stock = 0;
  int64_t waiting = 0;   // gifts that were not shown yet
  int64_t arriving = 0;  // what the running one still has to bring
  bool hasHeap = false;
  float time = 0;
};
