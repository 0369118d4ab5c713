#pragma once
#include <map>

#include "base/Context.h"
#include "engine/Clock.h"
#include "services/INotificationService.h"

// Keeps account of what is pending. A desktop shows nothing for a program that is closed, so what comes due is over.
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
