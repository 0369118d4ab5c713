#pragma once
#include <functional>
#include <string>
#include <vector>

enum class FetchStatus { Success, Failure, Pending };

// Configuration that is kept outside and can change between two starts.
class IRemoteConfigurationService {
 public:
  virtual ~IRemoteConfigurationService() = default;
  // Values fetched less than `cacheSeconds` ago are good enough. Calls back on a worker thread.
  virtual void Fetch(int cacheSeconds, std::function<void()> done) = 0;
  virtual FetchStatus LastFetchStatus() const = 0;
  // What was fetched becomes what is read. Calls back on a worker thread.
  virtual void Activate(std::function<void()> done) = 0;
  // Whether its values are only tried out on this device: they hold while they are there, and nobody keeps copies.
  virtual bool ServesTrials() const = 0;
  virtual std::vector<std::string> Keys() const = 0;
  virtual std::string GetText(const std::string& key) const = 0;
};
