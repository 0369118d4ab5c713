#pragma once
#include <functional>

class IRemoteConfigurationProvider;

// Loads all sheets at the start of the game. Newly fetched sheets, or else the stored ones of the last fetch, replace
// values of the default sheets.
class IConfigurationManager {
 public:
  virtual ~IConfigurationManager() = default;
  // Starts to load. One of the two callbacks is called during a later Update. After a failure, LoadConfiguration can be
  // called again.
  virtual void LoadConfiguration(IRemoteConfigurationProvider& provider, std::function<void()> onLoaded,
                                 std::function<void()> onFailed) = 0;
  // Called once a frame.
  virtual void Update(float delta) = 0;
};
