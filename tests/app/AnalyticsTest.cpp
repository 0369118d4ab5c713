/*
 * Checks how one report is turned into different events for four analytics destinations. A
 * Recorder is bound to each destination and writes the calls it gets into one line of text, which
 * the test compares with the expected line. The composite is driven directly, after the start
 * command has run.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "analytics/AnalyticsComposite.h"
#include "base/Log.h"
#include "engine/Clock.h"
#include "engine/Error.h"
#include "services/IAnalyticsService.h"
#include "standins/Analytics.h"

namespace {

// Records the events that would be sent to an analytics service.
struct Recorder final : IAnalyticsService {
  std::string lines;
  bool isBroken = false;
  bool IsActive() const override { return true; }
  void LogEvent(std::string_view name, std::span<const AnalyticsValue> values) override {
    // Lets a test see whether a failure in one service keeps the event from the others.
    if (isBroken) throw std::runtime_error("broken on purpose");
    lines += std::string(name) + "(";
    for (const auto& [key, value] : values) {
      lines += key + "=";
      // Formats whatever type the value holds. The number 1 and the text "1" look the same in the
      // record, so the comparison covers contents and not types.
      std::visit([this](const auto& content) { lines += fmt::format("{}", content); }, value);
      lines += ",";
    }
    lines += ")";
  }
  void LogLine(std::string_view line) override { lines += "[" + std::string(line) + "]"; }
  void SetCustomKey(std::string_view key, std::string_view value) override {
    lines += std::string(key) + ":" + std::string(value);
  }
  void ReportException(const Error& error) override { lines += "!" + error.Message(); }
};

class AnalyticsTest : public ::testing::Test {
 protected:
  AnalyticsTest() {
    // One above the highest level used here silences the log. The destructor sets it back, since
    // the level is shared with later tests in the process.
    SetLogLevel(LogLevel(int(LogLevel::Exception) + 1));
    context.Bind<IAnalyticsService>(AnalyticsDestination::AppAnalytics).ToValue(app);
    context.Bind<IAnalyticsService>(AnalyticsDestination::Attribution).ToValue(attribution);
    context.Bind<IAnalyticsService>(AnalyticsDestination::SessionAnalytics).ToValue(session);
    context.Bind<IAnalyticsService>(AnalyticsDestination::SocialAppEvents).ToValue(social);
    context.Bind<IClock>().ToValue(clock);
    context.Bind<IGdprService>().ToValue(consent);
    context.AddConfig<AnalyticsCompositeConfig>();
  }
  ~AnalyticsTest() override { SetLogLevel(LogLevel::Information); }
  Recorder app, attribution, session, social;
  ExplicitClock clock;
  StandInConsent consent;
  // Declared last and so destroyed first, while the recorders, clock and consent that are bound to
  // it still exist.
  Context context;
};

TEST_F(AnalyticsTest, EveryServiceGetsReportsInItsOwnForm) {
  const auto composite = context.Get<AnalyticsComposite>();
  composite->ReceiveEvent("Too_Early");
  context.Make<StartAnalyticsCompositeCommand>()->Execute();

  // With a list of parameters the app's service gets only the last 40 of these 45 characters, for
  // the event as well as for the key: substr(5) drops the first five. The call with a single key
  // and value keeps the name whole.
  const std::string name(45, 'n');
  const AnalyticsEventParameter two[] = {{name, int64_t(1)}, {"b", std::string("x")}};
  struct Case {
    std::function<void()> report;
    std::string app, attribution, session, social;
  };
  // The expected texts are in the order app, attribution, session, social, and an empty one means
  // that the service must get nothing. An event without parameters is sent with Count=1. A failed
  // purchase reaches the session service alone, while a completed one reaches all four, each under
  // its own name or with its own values. An error goes to the app's service, with its log text set
  // as a key before the exception is reported.
  const Case cases[] = {
      {[&] { composite->ReceiveEvent("Tutorial_Step_DoubleBooster"); }, "Tutorial_Step_DoubleBooster(Count=1,)", "",
       "Tutorial_Step_DoubleBooster(Count=1,)", "tutorial_completion(Success=1,)"},
      {[&] { composite->ReceiveEvent(name, "Kind", "Truck"); }, name + "(Kind=Truck,)", "", name + "(Kind=Truck,)",
       name + "(Kind=Truck,)"},
      {[&] { composite->ReceiveEvent(name, two); }, name.substr(5) + "(" + name.substr(5) + "=1,b=x,)", "",
       name + "(" + name + "=1,b=x,)", name + "(" + name + "=1,b=x,)"},
      {[&] { composite->ReceiveEconomyEvent(Transaction::Sink, PurchaseType{}, "currency_soft", 5, ""); },
       "Economy_Sink(purchaseType=" + std::string(ToName(PurchaseType{})) + ",currency=currency_soft,value=5,)", "", "",
       "spend_virtual_currency(virtual_currency_name=currency_soft,value=5,item_name=,)"},
      {[&] { composite->ReceiveInAppEvent("hc01", InAppPurchaseState::PurchaseFailed, "1.99"); }, "", "",
       "InAppPurchase_PurchaseFailed(hc01=1,)", ""},
      {[&] { composite->ReceiveInAppEvent("hc01", InAppPurchaseState::PurchaseCompleted, "1.99"); },
       "ecommerce_purchase(hc01=1,)", "purchase(content_id=hc01,currency=USD,revenue=1.99,quantity=1,)",
       "InAppPurchase_PurchaseCompleted(hc01=1,)", "purchase(currency=USD,storeID=hc01,value=1.99,)"},
      // Milestones need the player's figures, which come with the playfield.
      {[&] { composite->ReceiveEvent("Application_Launched", "From", "Icon"); }, "Application_Launched(From=Icon,)",
       "launch(quantity=1,)", "Application_Launched(From=Icon,)", "Application_Launched(From=Icon,)"},
      {[&] { composite->ConsumeError(Error("Lost").Add("Log", "line")); }, "Log:line[line\n]!Lost", "", "", ""},
  };
  for (const Case& c : cases) {
    // Without this a case would also see the events of those before it.
    for (Recorder* service : {&app, &attribution, &session, &social}) service->lines.clear();
    c.report();
    EXPECT_EQ(app.lines, c.app);
    EXPECT_EQ(attribution.lines, c.attribution);
    EXPECT_EQ(session.lines, c.session);
    EXPECT_EQ(social.lines, c.social);
  }

  app.isBroken = true;  // the other services still get their events
  social.lines.clear();
  composite->ReceiveEvent("Sale");
  EXPECT_EQ(social.lines, "Sale(Count=1,)");
}

}  // namespace
