#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

// A configuration sheet as text, before it is parsed.
struct SheetFile {
  std::string name;                 // tells which part of the game the sheet configures
  std::optional<std::string> text;  // nullopt when the source could not read the sheet
  bool operator==(const SheetFile&) const = default;
};

struct ConfigFetchResult {
  bool isSuccess = false;
  std::vector<SheetFile> filesStrings;
  bool areTrials = false;  // sheets that are only tried out on this device; they are not stored
};

// Fetches sheets that replace values of the default ones. The initialization context binds the source.
class IRemoteConfigurationProvider {
 public:
  virtual ~IRemoteConfigurationProvider() = default;
  // Calls `onResult` once, on any thread.
  virtual void TryLoadConfiguration(std::function<void(ConfigFetchResult)> onResult) = 0;
};
