#pragma once
#include <string>
#include <string_view>

// What the player is reminded of while the game is closed. Of each kind one notification can be pending.
enum class NotificationType { IdleGains, SpecialEventStarted };

// Schedules notifications, and knows the one through which the player came. Each carries a running number as its
// intent, by which reports tell such a start from an ordinary one.
class INotificationsController {
 public:
  virtual ~INotificationsController() = default;

  virtual bool IsNotificationIntentExists() const = 0;
  virtual const std::string& LaunchNotificationIntent() const = 0;         // of this start; empty when it was ordinary
  virtual const std::string& LastScheduledNotificationIntent() const = 0;  // or received with the start
  virtual std::string CurrentNotificationIntent() const = 0;               // of the last return to the game

  // Replaces a pending one of the kind. Due after so many minutes.
  virtual void ScheduleNotification(std::string_view title, std::string_view text, double coolDownMinutes,
                                    NotificationType kind) = 0;
  virtual void CancelNotification(NotificationType kind) = 0;
  virtual bool IsPending(NotificationType kind) const = 0;
  virtual void ClearScheduledNotifications() = 0;
};
