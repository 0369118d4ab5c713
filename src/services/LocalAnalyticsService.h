#pragma once
#include "base/Context.h"
#include "engine/Settings.h"
#include "services/IAnalyticsService.h"

// Writes events into the log if there is a key in the settings. The outside services have no software for desktops.
class LocalAnalyticsService : public IAnalyticsService {
 public:
  bool IsActive() const override;
  void LogEvent(std::string_view name, std::span<const AnalyticsValue> values) override;
  void LogLine(std::string_view line) override;
  void SetCustomKey(std::string_view key, std::string_view value) override;
  void ReportException(const Error& error) override;

 protected:
  explicit LocalAnalyticsService(AnalyticsDestination to) : destination(to) {}

 private:
  void Write(std::string_view text) const;

  Inject<Settings> settings;
  AnalyticsDestination destination;
};

template <AnalyticsDestination Destination>
class LocalAnalyticsServiceFor final : public LocalAnalyticsService {
 public:
  LocalAnalyticsServiceFor() : LocalAnalyticsService(Destination) {}
};
