#pragma once
#include <map>
#include <mutex>

#include "base/Context.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/WorkQueue.h"
#include "services/IRemoteConfigurationService.h"

// Takes sheets from the folder "RemoteConfiguration" of the data folder, one file for each key, so that values can be
// tried out without a server. Without that folder every fetch fails, as it does offline.
class LocalRemoteConfigurationService final : public IRemoteConfigurationService {
 public:
  void Fetch(int cacheSeconds, std::function<void()> done) override;
  FetchStatus LastFetchStatus() const override;
  void Activate(std::function<void()> done) override;
  bool ServesTrials() const override { return true; }
  std::vector<std::string> Keys() const override;
  std::string GetText(const std::string& key) const override;

 private:
  using Values = std::map<std::string, std::string>;
  Values ReadFolder() const;

  Inject<Files> files;
  Inject<IClock> clock;
  Inject<WorkQueue> workQueue;
  mutable std::mutex guard;
  Values fetched;
  Values active;
  FetchStatus status = FetchStatus::Pending;
  int64_t fetchedAt = 0;
};
