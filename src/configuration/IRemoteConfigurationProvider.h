#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

// A configuration sheet as a source hands it over.
struct SheetFile {
  std::string name;                 // decides what the sheet configures
  std::optional<std::string> text;  // nothing when the source could not read it
  bool operator==(const SheetFile&) const = default;
};

struct ConfigFetchResult {
  bool isSuccess = false;
  std::vector<SheetFile> filesStrings;
  bool areTrials = false;  // only tried out on this device: no copies are kept
};

// Fetches sheets that change the game's default ones. The initialization context chooses where from.
class IRemoteConfigurationProvider {
 public:
  virtual ~IRemoteConfigurationProvider() = default;
  // Answers once, from any thread.
  virtual void TryLoadConfiguration(std::function<void(ConfigFetchResult)> onResult) = 0;
};
