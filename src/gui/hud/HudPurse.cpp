/*
 * Shows a balance that lags behind the real stock: gifts that are waiting, and the part of the
 * current gift still in flight, are subtracted until their coins land.
 */
#include "gui/hud/HudPurse.h"

#include <algorithm>

#include "base/Numbers.h"

namespace {

constexpr int32_t coinsOfHeap = 21, coinsOfGift = 7;
constexpr float firstArrives = 0.5f, lastArrives = 1.5f;  // seconds

}  // namespace

void HudPurse::Give(int64_t amount, bool isHeap) {
  waiting = AddSaturating(waiting, amount);
  hasHeap |= isHeap;
}

void HudPurse::SetStock(int64_t amount) {
  stock = amount;
  Show();
}

// The result would be negative if the player has spent a gift before it was shown.
void HudPurse::Show() { context->Amount = std::max<int64_t>(0, stock - waiting - arriving); }

bool HudPurse::Update(float delta, bool canBeSeen) {
  // A nonzero Gift marks a flight. Gifts announced meanwhile add up in waiting and fly together
  // afterwards.
  if (context->Gift == 0) {
    if (waiting == 0 || !canBeSeen) return false;
    time = 0;
    context->Coins = std::exchange(hasHeap, false) ? coinsOfHeap : coinsOfGift;
    context->Gift = arriving = std::exchange(waiting, 0);
  }
  const bool wasFlying = time < firstArrives;
  time += delta;
  const double left = std::clamp((lastArrives - time) / (lastArrives - firstArrives), 0.f, 1.f);
  // The hidden part shrinks with the cube of the time left: after 1 s, left is 0.5, so a gift of
  // 800 still hides 100.
  arriving = Truncate(double(context->Gift.Get()) * left * left * left);
  if (time >= lastArrives) {
    context->Coins = 0;
    context->Gift = 0;
    arriving = 0;
  }
  Show();
  return wasFlying && time >= firstArrives;
}
