/*
 * Notifications stay in the map after they are due; IsPending tells them apart by the clock.
 */
#include "services/LocalNotificationService.h"

void LocalNotificationService::Send(const Notification& notification, const std::string&, int id) {
  pending[id] = notification;
}

bool LocalNotificationService::IsPending(int id) const {
  const auto found = pending.find(id);
  return found != pending.end() && found->second.fireTicks > clock->Ticks();
}
