/*
 * Translates the same reports into the form that each destination takes: names are cut or
 * replaced, values are typed or turned into text, and some reports are dropped. The adapters share
 * no state and don't call each other; each builds a list of values and hands it to its own
 * service, or a line of text to the log. ToValues keeps the type of a value, while TextOf flattens
 * it for destinations that get text. Only AttributionAdapter looks beyond the report itself, at
 * the player's counters and the clock.
 */
#include "analytics/AnalyticsAdapters.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "base/Log.h"
#include "engine/DateTimeOffset.h"
#include "engine/Decimal.h"
#include "engine/Error.h"
#include "engine/Strings.h"

namespace {

// Cuts only the parameter names to longestName; the values pass with their type unchanged, so
// numbers stay numbers for the service.
std::vector<AnalyticsValue> ToValues(std::span<const AnalyticsEventParameter> parameters, size_t longestName) {
  std::vector<AnalyticsValue> values;
  for (const auto& parameter : parameters)
    values.push_back({std::string(Truncate(parameter.ParameterName, longestName)), parameter.Value});
  return values;
}

// Visits whichever type the variant holds, so a new alternative in it must be one that fmt can
// format.
std::string TextOf(const AnalyticsEventParameter& parameter) {
  return std::visit([](const auto& value) { return fmt::format("{}", value); }, parameter.Value);
}

}  // namespace

void AppAnalyticsAdapter::ReceiveEvent(std::string_view eventName,
                                       std::span<const AnalyticsEventParameter> parameters) {
  // The limit holds for the event name and the parameter names alike. With two parameters a name
  // of 45 characters is cut to 40; with one or none it goes out whole.
  const size_t longest = parameters.size() > 1 ? MaxEventNameLength : std::string::npos;  // plain events are not cut
  service->LogEvent(Truncate(eventName, longest), ToValues(parameters, longest));
}

void AppAnalyticsAdapter::ReceiveEconomyEvent(Transaction transaction, PurchaseType purchaseType,
                                              std::string_view currencyName, int64_t valueDelta,
                                              std::string_view context) {
  std::vector<AnalyticsValue> values{{"purchaseType", std::string(ToName(purchaseType))},
                                     {"currency", std::string(currencyName)},
                                     {"value", valueDelta}};
  // The context is left out when empty, so the service gets three values or four.
  if (!context.empty()) values.push_back({"context", std::string(context)});
  service->LogEvent(transaction == Transaction::Sink ? "Economy_Sink" : "Economy_Source", values);
}

void AppAnalyticsAdapter::ReceiveInAppEvent(std::string_view productIdentifier, InAppPurchaseState state,
                                            std::string_view) {
  // Other states, such as a purchase that only began or failed, would otherwise count as sales.
  if (state != InAppPurchaseState::PurchaseCompleted) return;
  // The product is the name of the value and not its content: the service gets the identifier with
  // the number 1.
  const AnalyticsValue bought{std::string(productIdentifier), int64_t(1)};
  service->LogEvent("ecommerce_purchase", std::span(&bought, 1));
}

// Leaves only a line in the service's log; ConsumeError is the one that reports an exception.
void AppAnalyticsAdapter::LogError(const Error& error) { service->LogLine(error.ToString()); }

void AppAnalyticsAdapter::ConsumeError(const Error& error) {
  // Keys and log go first, so that the service already has them when the exception arrives.
  for (const auto& [key, value] : error.Data()) service->SetCustomKey(key, value);
  if (const std::string log = error.BuildLog(); !log.empty()) service->LogLine(log);
  service->ReportException(error);
}

// Reports only launches and watched videos, with further events for milestones and for videos of the first day.
void AttributionAdapter::ReceiveEvent(std::string_view eventName, std::span<const AnalyticsEventParameter>) {
  constexpr std::array launches{1, 2, 3, 4, 5, 10, 15, 20};
  constexpr std::array videos{1, 2, 3, 4, 5, 7, 10, 15, 20};
  constexpr int firstDayVideos = 10;
  // Exact matches only: the sixth launch is no milestone, the tenth is.
  const auto isAmong = [](const auto& milestones, int count) {
    return std::find(milestones.begin(), milestones.end(), count) != milestones.end();
  };
  if (eventName == "Application_Launched") {
    Send("launch");
    // Without a provider the count is 0, which is no milestone, so only the plain launch event
    // goes out.
    const int count = player ? player->LaunchCount() : 0;
    // Pads to two digits: the fifth launch sends "sessions_05", the fifteenth "sessions_15".
    if (isAmong(launches, count)) Send(fmt::format("sessions_{:02}", count));
  }
  if (eventName == "Rewarded_Video_Watched") {
    Send("rewardVideoWatched");
    // The remaining video events need the player's figures; the plain one above has gone out
    // already.
    if (!player) return;
    const int count = player->AdsWatchedCount();
    if (isAmong(videos, count)) Send(fmt::format("video_finished_{:02}", count));
    const int64_t age = clock->Ticks() - player->ProfileCreationTime().UtcTicks();
    // Here each of the first ten videos counts, not just the milestones, if the profile is at most
    // 24 hours old. On the first day video 6 sends only "install_day_video_finished_06", while
    // video 7 sends "video_finished_07" too.
    if (count <= firstDayVideos && age <= 24 * 3600 * IClock::ticksPerSecond)
      Send(fmt::format("install_day_video_finished_{:02}", count));
  }
}

void AttributionAdapter::Send(const std::string& eventName) {
  // The quantity is text, as it is in the purchase event below.
  const AnalyticsValue quantity{"quantity", std::string("1")};
  service->LogEvent(eventName, std::span(&quantity, 1));
}

void AttributionAdapter::ReceiveInAppEvent(std::string_view productIdentifier, InAppPurchaseState state,
                                           std::string_view price) {
  if (state != InAppPurchaseState::PurchaseCompleted) return;
  // The price is passed on as the text it came in, without parsing, and the currency is fixed to
  // USD.
  const AnalyticsValue values[] = {{"content_id", std::string(productIdentifier)},
                                   {"currency", std::string("USD")},
                                   {"revenue", std::string(price)},
                                   {"quantity", std::string("1")}};
  service->LogEvent("purchase", values);
}

void SessionAnalyticsAdapter::ReceiveEvent(std::string_view eventName,
                                           std::span<const AnalyticsEventParameter> parameters) {
  std::vector<AnalyticsValue> texts;
  for (const auto& parameter : parameters) {
    // Keeps names unique: a repeated parameter replaces the earlier one and moves to the end. From
    // A=1, B=2, A=3 the service gets B=2, A=3.
    std::erase_if(texts, [&](const AnalyticsValue& known) { return known.name == parameter.ParameterName; });
    texts.push_back({parameter.ParameterName, TextOf(parameter)});
  }
  service->LogEvent(eventName, texts);
}

void SessionAnalyticsAdapter::ReceiveInAppEvent(std::string_view productIdentifier, InAppPurchaseState state,
                                                std::string_view) {
  const AnalyticsValue product{std::string(productIdentifier), std::string("1")};
  // Reports each state, not just completed purchases, with the state as part of the event name.
  service->LogEvent(fmt::format("InAppPurchase_{}", ToName(state)), std::span(&product, 1));
}

void SocialAppEventsAdapter::ReceiveEvent(std::string_view eventName,
                                          std::span<const AnalyticsEventParameter> parameters) {
  struct StandardEvent {
    std::string_view received;
    std::string_view sent;
    std::string_view parameter;
    std::variant<std::string, int64_t, double> value;
  };
  // Maps received names to the network's own. An empty parameter name means that the event is sent
  // without any parameter.
  static const StandardEvent standardEvents[] = {
      {"Rewarded_Video_Watched", "AdImpression", "", int64_t(0)},
      {"Tutorial_Step_DoubleBooster", "tutorial_completion", "Success", int64_t(1)},
      {"ads_rv_watched_6_in_12h", "achievement_unlocked", "AchievementName", std::string("ads_rv_watched_6_in_12h")},
      {"ads_rv_watched_10_in_24h", "level_achieved", "Name", std::string("ads_rv_watched_10_in_24h")}};
  // Only events with a single whole number are translated. The same name with text, or with a
  // second parameter, falls through to the end and keeps its own name.
  const bool isCount = parameters.size() == 1 && std::holds_alternative<int64_t>(parameters[0].Value);
  for (const auto& standard : standardEvents) {
    if (!isCount || standard.received != eventName) continue;
    // The value comes from the table, not from the report, so the received number is dropped.
    const AnalyticsValue value{std::string(standard.parameter), standard.value};
    return service->LogEvent(standard.sent, std::span(&value, standard.parameter.empty() ? 0 : 1));
  }
  // Names without a translation go out uncut, with all their parameters.
  service->LogEvent(eventName, ToValues(parameters, std::string::npos));
}

void SocialAppEventsAdapter::ReceiveEconomyEvent(Transaction, PurchaseType, std::string_view currencyName,
                                                 int64_t valueDelta, std::string_view context) {
  const AnalyticsValue values[] = {
      {"virtual_currency_name", std::string(currencyName)}, {"value", valueDelta}, {"item_name", std::string(context)}};
  service->LogEvent("spend_virtual_currency", values);
}

void SocialAppEventsAdapter::ReceiveInAppEvent(std::string_view productIdentifier, InAppPurchaseState state,
                                               std::string_view price) {
  if (state != InAppPurchaseState::PurchaseCompleted) return;
  // This service gets the price as a number, so the text is read as a Decimal first and turned
  // into a double last.
  Decimal amount;
  FromText(price, amount);
  const AnalyticsValue values[] = {
      {"currency", std::string("USD")}, {"storeID", std::string(productIdentifier)}, {"value", amount.ToDouble()}};
  service->LogEvent("purchase", values);
}

void LogAdapter::ReceiveEvent(std::string_view eventName, std::span<const AnalyticsEventParameter> parameters) {
  // Only a hint for developers: the name is still logged in full below, and exactly 40 characters
  // pass without it.
  if (eventName.size() > MaxEventCharacters)  // services may cut the name
    LogInformation(fmt::format("Event name {} exceeds max {} character limit.", eventName, MaxEventCharacters));
  std::string line = fmt::format("Analytics: {}", eventName);
  // A lone parameter called "Count" is left out to keep plain events short; next to other
  // parameters it is shown.
  for (const auto& parameter : parameters)
    if (parameters.size() > 1 || parameter.ParameterName != "Count")
      line += fmt::format(" {}: {}", parameter.ParameterName, TextOf(parameter));
  LogInformation(line);
}

void LogAdapter::ReceiveEconomyEvent(Transaction transaction, PurchaseType purchaseType, std::string_view currencyName,
                                     int64_t valueDelta, std::string_view context) {
  LogInformation(fmt::format("Analytics: Economy {} {} {}:{} {}", ToName(transaction), ToName(purchaseType),
                             currencyName, valueDelta, context));
}

void LogAdapter::ReceiveInAppEvent(std::string_view productIdentifier, InAppPurchaseState state, std::string_view) {
  LogInformation(fmt::format("Analytics: InAppPurchase_{} {}", ToName(state), productIdentifier));
}

// The leading :: picks the free function. Without it the lookup would stop at this class's own
// LogError.
void LogAdapter::LogError(const Error& error) { ::LogError(error.ToString()); }
void LogAdapter::ConsumeError(const Error& error) { ::LogError(error.ToString()); }
