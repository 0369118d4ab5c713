#include "app/notifications/NotificationCommands.h"
#include "app/notifications/NotificationsConfig.h"
#include "app/rating/AppRatingConfig.h"
#include "architecture/ItemsFixture.h"
#include "configuration/IAppRatingConfiguration.h"
#include "configuration/ILocalizationController.h"
#include "engine/Settings.h"
#include "playfield/SpecialEventSignals.h"
#include "runtime/AppRatingSignals.h"
#include "runtime/IAppController.h"
#include "runtime/PopupSignals.h"
#include "runtime/UpdateSignals.h"
#include "services/INotificationService.h"
#include "standins/Application.h"
#include "standins/IdleEconomy.h"
#include "standins/Localization.h"
#include "standins/Profile.h"

namespace {

constexpr int64_t minute = 60 * IClock::ticksPerSecond;
constexpr int64_t noon = 638'000'000'000'000'000;

// Keeps the last notification sent under each id, so sending again under the same id replaces the
// earlier one. Nothing is ever shown: a notification counts as delivered once the clock reaches
// its fireTicks. It stays in the map after that, which is why readers have to ask IsPending as
// well.
struct PendingNotifications final : INotificationService {
  const IClock& clock;
  // The data of the notification that started the game. It is text, so a test can also supply
  // something that isn't a number.
  std::string received;
  std::map<int, Notification> all;
  explicit PendingNotifications(const IClock& now) : clock(now) {}
  void RegisterChannel(const NotificationChannel&) override {}
  void Send(const Notification& notification, const std::string&, int id) override { all[id] = notification; }
  bool IsPending(int id) const override { return all.contains(id) && all.at(id).fireTicks > clock.Ticks(); }
  void Cancel(int id) override { all.erase(id); }
  void CancelAll() override { all.clear(); }
  std::string ReceivedIntent() const override { return received; }
};

// Earns perMinute in the soft currency and nothing in others. The longest paid absence is given in
// ticks, 360 minutes unless a test changes it.
struct Crew final : StandInIdleEconomy {
  bool enabled = true;
  float perMinute = 0;
  int64_t longest = 360 * minute;
  bool IdleGainsEnabled() const override { return enabled; }
  int64_t MaxIdleTimeSpan() const override { return longest; }
  float GetResourceGainPerIdleMinute(const ResourceDefinition& resource) const override {
    return resource.name == "Currency.Soft" ? perMinute : 0;
  }
};

// Hands back the caller's fallback, so the tests run with the default values of the rating code.
struct RatingSheet final : IAppRatingConfiguration {
  double GetValue(AppRatingTypes, double fallback) const override { return fallback; }
};

class Reminders : public ItemsFixture {
 protected:
  Reminders() {
    clock.SetTicks(noon);
    settings.storePage = "store";
    settings.surveyPage = "survey";
    settings.surveyPageGerman = "umfrage";
    context.Bind<INotificationService>().ToValue(notifications);
    sheetTexts.texts["Notification_IdleMoneyCollected_Body"] = "Earned ${0}";
    texts.sheet = &sheetTexts;
    texts.language = Language::English;
    context.Bind<ILocalizationController, ITexts>().ToValue(texts);
    context.Bind<IIdleEconomyManager>().ToValue(crew);
    context.Bind<IAppController>().ToValue(browser);
    context.Bind<IAppRatingConfiguration>().ToValue(sheet);
    context.Bind<IProfileModel>().ToValue(player);
    context.Bind<Settings>().ToValue(settings);
    context.Bind<IEconomySignals>().ToValue(economy);
    context.AddConfig<NotificationsConfig>();
    context.AddConfig<AppRatingConfig>();
    // The listener is added before Start(), so a popup requested during the start would be
    // recorded too.
    popups = context.Get<CreatePopupSignal>()->Add([this](const IPopupParameters& popup) {
      asked += popup.PrefabName + " " + std::to_string(popup.SortingOrder);
    });
    Start();
  }
  // Reports a purchase as the economy would, without taking any money. A null currency stands for
  // the soft one.
  void Spend(PurchaseType purchase = PurchaseType::TruckLanePurchase, const ResourceDefinition* currency = nullptr) {
    economy.MoneySpent.Dispatch(1, currency ? *currency : *soft, purchase, "");
  }
  // Returns the texts and numbers of the pending notifications.
  std::string Pending() {
    std::string text;
    // The map yields the ids in rising order. The texts are joined without a separator, so an
    // unexpected second notification spoils the comparison.
    for (const auto& [id, notification] : notifications.all)
      if (notifications.IsPending(id)) text += notification.text + " #" + notification.intentData;
    return text;
  }

  PendingNotifications notifications{clock};
  SheetTexts sheetTexts;
  StandInLocalization texts;
  Crew crew;
  StandInApplication browser;
  RatingSheet sheet;
  StandInProfile player;
  Settings settings;
  IEconomySignals economy;
  std::string asked;
  Connection popups;
};

// An intent that isn't entirely a number is ignored and the count starts at 1. The amount is 10 a
// minute for 360 minutes.
TEST_F(Reminders, CountOnFromTheOneThatStartedTheGame) {
  crew.perMinute = 10;
  notifications.received = "7x";  // not a number
  context.Make<ScheduleIdleGainsNotificationCommand>()->Execute();
  EXPECT_EQ(Pending(), "Earned $3,600 #1");
}

TEST_F(Reminders, TellWhatTheCrewEarnsInSixHours) {
  crew.perMinute = 1234.9f;
  notifications.received = "7";
  context.Make<ScheduleIdleGainsNotificationCommand>()->Execute();
  // 1234.9 * 360 = 444,564. Cutting the income to 1234 before multiplying would give 444,240. The
  // number follows the 7 that started the game.
  EXPECT_EQ(Pending(), "Earned $444,564 #8");
  // Idle earnings use id 0 and fire when the paid time is used up.
  EXPECT_EQ(notifications.all[0].fireTicks, noon + 360 * minute);
  EXPECT_EQ(context.Get<INotificationsController>()->LaunchNotificationIntent(), "7");

  Spend();  // the income stays the same, so the notification does too
  EXPECT_EQ(Pending(), "Earned $444,564 #8");
  crew.perMinute = 10;
  Spend();
  // A changed amount replaces the pending notification, and each new one takes the next number.
  EXPECT_EQ(Pending(), "Earned $3,600 #9");
  crew.longest = 120 * minute;  // absences are paid for 120 minutes at most
  Spend();
  EXPECT_EQ(Pending(), "Earned $1,200 #10");
  crew.longest = 360 * minute;
  Spend();
  EXPECT_EQ(Pending(), "Earned $3,600 #11");

  // A notification that was shown or cancelled is scheduled again for the next absence.
  clock.SetTicks(noon + 400 * minute);
  // It was due 360 minutes after noon, so at 400 minutes it has been delivered.
  EXPECT_EQ(Pending(), "");
  // 24,000 seconds are the 400 minutes of the absence. The amount is the same as before, but
  // nothing is pending any more, so a new notification is due.
  context.Get<ApplicationUnPausedSignal>()->Dispatch(24'000, IdleTimeSource::Pause);
  EXPECT_EQ(Pending(), "Earned $3,600 #12");
  crew.enabled = false;
  Spend();
  EXPECT_EQ(Pending(), "");
  crew.enabled = true;
  Spend();
  EXPECT_EQ(Pending(), "Earned $3,600 #13");
}

TEST_F(Reminders, AnnounceAnEventUntilItRuns) {
  SpecialEventDefinition definition(900);
  definition.startNotificationBodyTag = "Island";
  SpecialEventItem event(901, definition);
  // The extra half minute shows that the notification fires at the exact end of the countdown, not
  // at a full minute.
  event.countdownFinishTime = noon + 90 * minute + minute / 2;
  const auto announce = [&] { context.Get<SpecialEventCountdownStarted>()->Dispatch(event); };
  announce();
  EXPECT_EQ(Pending(), "Island #1");
  EXPECT_EQ(notifications.all[1].fireTicks, event.countdownFinishTime);
  // Once the event has a start time, the same signal withdraws the announcement instead of
  // renewing it.
  event.runningStartedTime = noon;
  announce();
  EXPECT_EQ(Pending(), "");
}

TEST_F(Reminders, AskForARatingAtMomentsOfProgress) {
  context.Make<InitializeAppRatingCommand>()->Execute();
  player.profile.creationTimestamp = DateTimeOffset::FromUtcTicks(noon);
  struct Case {
    int minutes;  // after the profile was created
    PurchaseType purchase;
    const ResourceDefinition* currency;
    bool asks;
  };
  // The steps build on each other. At 700 minutes the wrong kind of purchase and the wrong
  // currency are refused first, then a train bought with soft currency brings the question. At 710
  // the last question is too recent, and at 1400 another 700 minutes have passed.
  const Case cases[] = {
      {699, PurchaseType::TruckLanePurchase, soft, false}, {700, PurchaseType::UpgradeTruckCargo, soft, false},
      {700, PurchaseType::PurchaseTrain, hard, false},     {700, PurchaseType::PurchaseTrain, soft, true},
      {710, PurchaseType::TruckLanePurchase, soft, false}, {1400, PurchaseType::TruckSegmentPurchase, soft, true},
  };
  for (const Case& step : cases) {
    asked.clear();
    clock.SetTicks(noon + step.minutes * minute);
    Spend(step.purchase, step.currency);
    EXPECT_EQ(asked, step.asks ? "PopupRateAppMV 1" : "") << step.minutes << " " << ToName(step.purchase);
  }
  asked.clear();
  // This is again 700 minutes after the last question, so the time alone would allow a new one.
  clock.SetTicks(noon + 2100 * minute);
  settings.storePage.clear();  // without a store page the player isn't asked for a rating
  Spend();
  EXPECT_EQ(asked, "");

  std::string results;
  Connection told =
      context.Get<IAppRatingSignals>()->RatingSubmitted.Add([&](bool good) { results += good ? '+' : '-'; });
  const auto rating = context.Get<IAppRatingController>();
  // Five stars lead to the store and are reported as good. Four and one lead to the survey in the
  // current language and are reported as not good. Feedback adds an entry to browser.opened but no
  // sign to results.
  rating->Rate(5);
  rating->Rate(4);
  texts.language = Language::German;
  rating->Rate(1);
  rating->SubmitFeedback(AppRatingFeedbackType::Technical);
  EXPECT_EQ(browser.opened, (std::vector<std::string>{"store", "survey", "umfrage", "Customer feedback (Technical)"}));
  EXPECT_EQ(results, "+--");
  asked.clear();
  clock.SetTicks(noon + 100'000 * minute);
  Spend();
  EXPECT_EQ(asked, "");
}

}  // namespace
