#pragma once
#include <map>

#include "base/Context.h"
#include "engine/Clock.h"
#include "services/INotificationService.h"

// Remembers pending notifications, but shows none: a desktop doesn't notify for a closed program. A notification that
// is due no longer counts as pending.
class LocalNotificationService final : public INotificationService {
 public:
  void RegisterChannel(const NotificationChannel&) override {}
  void Send(const Notification& notification, const std::string& channelId, int id) override;
  bool IsPending(int id) const override;
  void Cancel(int id) override { pending.erase(id); }
  void CancelAll() override { pending.clear(); }
  std::string ReceivedIntent() const override { return {}; }

 private:
  Inject<IClock> clock;
  std::map<int, Notification> pending;
};
