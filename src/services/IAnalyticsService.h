#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <variant>

class Error;

// The outside services, for Inject<IAnalyticsService, AnalyticsDestination::Attribution>.
enum class AnalyticsDestination { AppAnalytics, Attribution, SessionAnalytics, SocialAppEvents };

struct AnalyticsValue {
  std::string name;
  std::variant<std::string, int64_t, double> value;
};

// Sends events and failures to an outside service. Does nothing without a key in the settings.
class IAnalyticsService {
 public:
  virtual ~IAnalyticsService() = default;
  virtual bool IsActive() const = 0;
  virtual void LogEvent(std::string_view name, std::span<const AnalyticsValue> values) = 0;
  // For crash reports
  virtual void LogLine(std::string_view line) = 0;
  virtual void SetCustomKey(std::string_view key, std::string_view value) = 0;
  virtual void ReportException(const Error& error) = 0;
};
