/*
 * Schedules notifications and keeps the one about idle income current. A purchase or a return to
 * the application makes IdleGainsNotification work out the coming income, and then schedule, keep
 * or cancel its notification. The start of an event's countdown schedules one for the event
 * itself. Both go through the controller, which turns a delay in minutes into an absolute time in
 * ticks and numbers the notifications through their intents. The notification's type serves as the
 * number by which it is later cancelled or looked up.
 */
#include "app/notifications/NotificationsConfig.h"

#include <algorithm>

#include "app/notifications/NotificationCommands.h"
#include "architecture/items/Resources.h"
#include "base/Numbers.h"
#include "engine/Formats.h"
#include "engine/Strings.h"
#include "playfield/SpecialEventSignals.h"
#include "runtime/UpdateSignals.h"
#include "services/INotificationService.h"

namespace {

constexpr double ticksPerMinute = 60.0 * IClock::ticksPerSecond;

class NotificationsControllerAndroid final : public INotificationsController {
 public:
  void PostConstruct() {
    service->RegisterChannel({ChannelId, "Tollbrook_CHANNEL", "Tollbrook_NOTIFICATIONS"});
    // Numbering goes on from the intent received here. The launch intent is kept apart because
    // lastIntent changes with each scheduled notification.
    launchIntent = lastIntent = service->ReceivedIntent();
  }

  bool IsNotificationIntentExists() const override { return !service->ReceivedIntent().empty(); }
  const std::string& LaunchNotificationIntent() const override { return launchIntent; }
  const std::string& LastScheduledNotificationIntent() const override { return lastIntent; }
  std::string CurrentNotificationIntent() const override { return service->ReceivedIntent(); }

  void ScheduleNotification(std::string_view title, std::string_view text, double coolDownMinutes,
                            NotificationType kind) override {
    int64_t number = 0;
    // If the last intent isn't a number, counting starts at 0 and this notification gets "1";
    // after "41" comes "42".
    if (!ReadNumber(lastIntent, number)) number = 0;
    lastIntent = std::to_string(AddSaturating(number, 1));
    // A delay of 1.5 minutes adds 90 seconds' worth of ticks. The saturating sum keeps a huge
    // delay from wrapping round to a time in the past.
    const int64_t fireTicks = AddSaturating(clock->Ticks(), Truncate(coolDownMinutes * ticksPerMinute));
    service->Send({std::string(title), std::string(text), "icon_0", "icon_1", fireTicks, lastIntent}, ChannelId,
                  int(kind));
  }
  void CancelNotification(NotificationType kind) override { service->Cancel(int(kind)); }
  bool IsPending(NotificationType kind) const override { return service->IsPending(int(kind)); }
  void ClearScheduledNotifications() override { service->CancelAll(); }

 private:
  static constexpr const char* ChannelId = "Tollbrook_CHANNEL_ID";
  Inject<INotificationService> service;
  Inject<IClock> clock;
  std::string launchIntent;
  std::string lastIntent;
};

}  // namespace

void IdleGainsNotification::PostConstruct() {
  // The details of the purchase are ignored, because Schedule reads the economy afresh each time.
  purchases = economySignals->MoneySpent.Add(
      [this](int64_t, const ResourceDefinition&, PurchaseType, std::string_view) { Schedule(); });
}

void IdleGainsNotification::Schedule() {
  constexpr auto kind = NotificationType::IdleGains;
  const int64_t amount = Amount();
  // A notification that is still pending would promise an income that no longer comes, so it is
  // withdrawn.
  if (amount <= 0) return notifications->CancelNotification(kind);
  if (amount == lastAmount && notifications->IsPending(kind)) return;  // the pending notification shows the same amount
  lastAmount = amount;
  notifications->ScheduleNotification(
      texts->GetText("Notification_IdleMoneyCollected_Title"),
      FillPlaces(texts->GetText("Notification_IdleMoneyCollected_Body"), {FormatWhole(amount)}),
      NotificationsDelayMinutes, kind);
}

// Multiplies the gain per minute by the shorter of two spans: the longest idle time that is paid,
// and the 360 minutes until the notification. At 2.5 per minute, 120 paid minutes give 300, while
// 480 paid minutes count as 360 and give 900. The result is 0, which makes Schedule cancel, when
// the currency is unknown or idle gains are off.
int64_t IdleGainsNotification::Amount() const {
  const auto* currency = catalogue->GetDefinition<ResourceDefinition>("Currency.Soft");
  if (!currency || !idleEconomy->IdleGainsEnabled()) return 0;
  const double paid = double(idleEconomy->MaxIdleTimeSpan()) / ticksPerMinute;
  return Truncate(idleEconomy->GetResourceGainPerIdleMinute(*currency) *
                  float(std::min(paid, double(NotificationsDelayMinutes))));
}

void ScheduleSpecialEventStartedNotificationCommand::Execute(const SpecialEventItem& event) {
  constexpr auto kind = NotificationType::SpecialEventStarted;
  // Comes before the checks, so that an event without a definition, or one that already runs,
  // leaves no earlier notification pending.
  notifications->CancelNotification(kind);
  const auto* definition = event.Definition();
  if (!definition || event.IsRunningStarted()) return;
  const double minutes = double(event.countdownFinishTime - clock->Ticks()) / ticksPerMinute;
  notifications->ScheduleNotification(texts->GetText(definition->startNotificationTitleTag),
                                      texts->GetText(definition->startNotificationBodyTag), minutes, kind);
}

void NotificationsConfig::Configure(Context& context) {
  context.Bind<INotificationsController>().To<NotificationsControllerAndroid>().AsSingleton();
  // Must be a singleton: the subscription to purchases and the last amount live in the object, and
  // the command has to reach that same object.
  context.Bind<IdleGainsNotification>().To<IdleGainsNotification>().AsSingleton();
  context.OnSignal<ApplicationUnPausedSignal>().Run<ScheduleIdleGainsNotificationCommand>();
  context.OnSignal<SpecialEventCountdownStarted>().Run<ScheduleSpecialEventStartedNotificationCommand>();
}
