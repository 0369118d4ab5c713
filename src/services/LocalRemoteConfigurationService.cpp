/*
 * Serves configuration in two stages: Fetch reads the folder into `fetched`, and Activate copies
 * that to `active`, which Keys and GetText read. Both stages run on the work queue, so `guard`
 * protects the values, the status and the time of the last fetch.
 */
#include "services/LocalRemoteConfigurationService.h"

#include "base/Log.h"

namespace {

const std::string sheetsFolder = "RemoteConfiguration";

}  // namespace

LocalRemoteConfigurationService::Values LocalRemoteConfigurationService::ReadFolder() const {
  Values values;
  // The key is the name up to its last dot: "prices.v2.csv" gives "prices.v2", and a name without
  // a dot is kept whole.
  for (const std::string& name : files->List(sheetsFolder))
    if (auto text = files->Read(sheetsFolder + "/" + name)) values[name.substr(0, name.rfind('.'))] = std::move(*text);
  return values;
}

void LocalRemoteConfigurationService::Fetch(int cacheSeconds, std::function<void()> done) {
  workQueue->Add([this, now = clock->Ticks(), cacheSeconds, done = std::move(done)] {
    {
      const std::lock_guard lock(guard);
      // Only a success counts as fresh, so a failure is tried again at once. With 60 cache
      // seconds, values 59 seconds old are kept and values 60 seconds old are read anew.
      const bool fresh = status == FetchStatus::Success && now - fetchedAt < cacheSeconds * IClock::ticksPerSecond;
      if (!fresh) try {
          // If reading throws, the earlier values stay in `fetched`.
          fetched = ReadFolder();
          fetchedAt = now;
          status = fetched.empty() ? FetchStatus::Failure : FetchStatus::Success;
        } catch (const Error& error) {
          LogException("LocalRemoteConfigurationService", error);
          status = FetchStatus::Failure;
        }
    }
    // Called after the lock is released, since the callback may ask for LastFetchStatus, which
    // takes the same mutex and would hang.
    done();
  });
}

FetchStatus LocalRemoteConfigurationService::LastFetchStatus() const {
  const std::lock_guard lock(guard);
  return status;
}

void LocalRemoteConfigurationService::Activate(std::function<void()> done) {
  workQueue->Add([this, done = std::move(done)] {
    {
      const std::lock_guard lock(guard);
      active = fetched;
    }
    done();
  });
}

std::vector<std::string> LocalRemoteConfigurationService::Keys() const {
  const std::lock_guard lock(guard);
  std::vector<std::string> keys;
  for (const auto& [key, text] : active) keys.push_back(key);
  return keys;
}

std::string LocalRemoteConfigurationService::GetText(const std::string& key) const {
  const std::lock_guard lock(guard);
  const auto found = active.find(key);
  return found == active.end() ? std::string() : found->second;
}
