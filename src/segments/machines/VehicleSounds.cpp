#include "segments/machines/VehicleSounds.h"

// Three coin sounds take turns, so that a busy hub doesn't repeat a single note.
void VehicleSounds::PlayPayment(Vector3 place) {
  constexpr std::string_view coins[] = {"Sound/CoinLow", "Sound/Coin", "Sound/CoinHigh"};
  if (Play(coins[nextCoin], 0.25f, place, nextPayment, 0.1)) nextCoin = (nextCoin + 1) % std::size(coins);
}

bool VehicleSounds::Play(std::string_view clip, float volume, Vector3 place, double& next, double pause) {
  if (time->realSeconds < next) return false;
  const float across = camera->WorldSpaceToViewportSpace(place).x;
  if (across < 0 || across > 1) return false;
  next = time->realSeconds + pause;
  sounds->PlayClip(clip, volume);
  return true;
}
