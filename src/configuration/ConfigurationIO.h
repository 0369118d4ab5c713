#pragma once
#include <string_view>
#include <vector>

#include "base/Context.h"
#include "configuration/IRemoteConfigurationProvider.h"
#include "engine/Files.h"
#include "runtime/IAnalytics.h"

// Keeps the sheets that were fetched last, for starts without a connection. Trouble with the disk is reported, and
// never stops anybody.
class ConfigurationIO {
 public:
  // Everything kept so far; nothing when a part of it can't be read.
  std::vector<SheetFile> Load() const;
  // Each file is replaced as a whole. Others stay as they are.
  void Save(const std::vector<SheetFile>& files);
  // Takes the sheets back: what was loaded before they were saved stands there again.
  void Restore(const std::vector<SheetFile>& before, const std::vector<SheetFile>& saved);

 private:
  void ReportFailure(const Error& error, std::string_view stage);

  Inject<Files> disk;
  Inject<IAnalyticsEventReceiver> AnalyticsEventReceiver;
};
