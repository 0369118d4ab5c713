#pragma once
#include <string_view>
#include <vector>

#include "base/Context.h"
#include "configuration/IRemoteConfigurationProvider.h"
#include "engine/Files.h"
#include "runtime/IAnalytics.h"

// Stores the sheets that were fetched last, for starts without a connection. Errors of the disk are only reported,
// never thrown.
class ConfigurationIO {
 public:
  // Returns all stored sheets, or an empty list when one of them can't be read.
  std::vector<SheetFile> Load() const;
  // Replaces each of these files as a whole. Other stored files stay.
  void Save(const std::vector<SheetFile>& files);

 private:
  void ReportFailure(const Error& error, std::string_view stage);

  Inject<Files> disk;
  Inject<IAnalyticsEventReceiver> AnalyticsEventReceiver;
};
