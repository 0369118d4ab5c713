#pragma once
#include "architecture/items/IDefinitionManager.h"
#include "configuration/catalogue/GoalDefinitions.h"
#include "economy/EconomySignals.h"
#include "economy/IIdleEconomyManager.h"
#include "engine/Clock.h"
#include "engine/ITexts.h"
#include "runtime/INotificationsController.h"

// Schedules a notification for six hours after a purchase or a return to the game. It tells what the crew will have
// earned by then.
class IdleGainsNotification {
 public:
  static constexpr int NotificationsDelayMinutes = 360;
  void PostConstruct();
  void Schedule();

 private:
  int64_t Amount() const;

  Inject<INotificationsController> notifications;
  Inject<IIdleEconomyManager> idleEconomy;
  Inject<IEconomySignals> economySignals;
  Inject<IDefinitionManager> catalogue;
  Inject<ITexts> texts;
  Connection purchases;
  int64_t lastAmount = 0;
};

// Part of the session's start.
class ScheduleIdleGainsNotificationCommand {
 public:
  void Execute() { notification->Schedule(); }

 private:
  Inject<IdleGainsNotification> notification;
};

// Runs when an event's countdown has begun, and schedules a notification for the start of the event.
class ScheduleSpecialEventStartedNotificationCommand {
 public:
  void Execute(const SpecialEventItem& event);

 private:
  Inject<INotificationsController> notifications;
  Inject<ITexts> texts;
  Inject<IClock> clock;
};
