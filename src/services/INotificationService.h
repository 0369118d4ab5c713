#pragma once
#include <cstdint>
#include <string>

struct NotificationChannel {
  std::string id;
  std::string name;
  std::string description;
};

struct Notification {
  std::string title;
  std::string text;
  std::string smallIcon;
  std::string largeIcon;
  int64_t fireTicks = 0;  // UTC
  std::string intentData;
};

// Reminds the player while the game is closed.
class INotificationService {
 public:
  virtual ~INotificationService() = default;
  virtual void RegisterChannel(const NotificationChannel& channel) = 0;
  // Replaces a pending notification with the same id.
  virtual void Send(const Notification& notification, const std::string& channelId, int id) = 0;
  virtual bool IsPending(int id) const = 0;
  virtual void Cancel(int id) = 0;
  virtual void CancelAll() = 0;
  // Returns the intent data of the notification that the player opened to come here; empty when there was none.
  virtual std::string ReceivedIntent() const = 0;
};
