#pragma once
#include <functional>
#include <string>
#include <vector>

enum class FetchStatus { Success, Failure, Pending };

// Configuration that is kept outside and can change between two starts.
class IRemoteConfigurationService {
 public:
  virtual ~IRemoteConfigurationService() = default;
  // Fetches new values, unless the last ones are less than `cacheSeconds` old. Calls back on a worker thread.
  virtual void Fetch(int cacheSeconds, std::function<void()> done) = 0;
  virtual FetchStatus LastFetchStatus() const = 0;
  // Makes the fetched values the ones that Keys and GetText return. Calls back on a worker thread.
  virtual void Activate(std::function<void()> done) = 0;
  // Returns true when the values are only tried out on this device. They count as long as they are there, and must not
  // be cached.
  virtual bool ServesTrials() const = 0;
  virtual std::vector<std::string> Keys() const = 0;
  virtual std::string GetText(const std::string& key) const = 0;
};
