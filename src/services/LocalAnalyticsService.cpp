/*
 * Writes analytics calls as lines into the log, prefixed with the destination's name. Every call
 * ends in Write, which drops the text when the destination has no key.
 */
#include "services/LocalAnalyticsService.h"

#include <fmt/format.h>

#include "base/Log.h"
#include "engine/Error.h"

bool LocalAnalyticsService::IsActive() const {
  switch (destination) {
    case AnalyticsDestination::AppAnalytics:
      return !settings->appAnalyticsKey.empty();
    case AnalyticsDestination::Attribution:
      return !settings->attributionKey.empty();
    case AnalyticsDestination::SessionAnalytics:
      return !settings->sessionAnalyticsKey.empty();
    case AnalyticsDestination::SocialAppEvents:
      return !settings->socialAppEventsKey.empty();
  }
  // Reached only with a value outside the enum; the switch has no default, so compilers can warn
  // about a destination that was forgotten.
  return false;
}

void LocalAnalyticsService::Write(std::string_view text) const {
  if (IsActive()) LogInformation(fmt::format("{}: {}", ToName(destination), text));
}

void LocalAnalyticsService::LogEvent(std::string_view name, std::span<const AnalyticsValue> values) {
  // Write would drop the line as well; asking here saves building it.
  if (!IsActive()) return;
  std::string line(name);
  // Values are appended in the given order: "buy" with item "hat" and gems 5 becomes "buy item=hat
  // gems=5".
  for (const AnalyticsValue& value : values)
    line +=
        std::visit([&value](const auto& content) { return fmt::format(" {}={}", value.name, content); }, value.value);
  Write(line);
}

void LocalAnalyticsService::LogLine(std::string_view line) { Write(line); }

void LocalAnalyticsService::SetCustomKey(std::string_view key, std::string_view value) {
  Write(fmt::format("{} = {}", key, value));
}

void LocalAnalyticsService::ReportException(const Error& error) { Write(error.Message()); }
