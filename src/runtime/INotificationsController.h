#pragma once
#include <string>
#include <string_view>

// Reminders for the player while the game is closed. One notification of each kind can be pending.
enum class NotificationType { IdleGains, SpecialEventStarted };

// Schedules notifications, and knows which one the player opened to start the game. Each carries a running number as
// its intent, so that reports can tell such a start from an ordinary one.
class INotificationsController {
 public:
  virtual ~INotificationsController() = default;

  virtual bool IsNotificationIntentExists() const = 0;
  virtual const std::string& LaunchNotificationIntent() const = 0;         // of this start, or empty
  virtual const std::string& LastScheduledNotificationIntent() const = 0;  // at first that of this start
  virtual std::string CurrentNotificationIntent() const = 0;               // of the player's last return to the game

  // Replaces a pending notification of the same kind. It is due after `coolDownMinutes`.
  virtual void ScheduleNotification(std::string_view title, std::string_view text, double coolDownMinutes,
                                    NotificationType kind) = 0;
  virtual void CancelNotification(NotificationType kind) = 0;
  virtual bool IsPending(NotificationType kind) const = 0;
  virtual void ClearScheduledNotifications() = 0;
};
