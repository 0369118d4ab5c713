#pragma once
#include <functional>

class IRemoteConfigurationProvider;

// Loads all sheets at the start of the game: fetched ones, else those fetched last, over the default ones.
class IConfigurationManager {
 public:
  virtual ~IConfigurationManager() = default;
  // One of the two is called, in a later Update. After a failure the load can be started again.
  virtual void LoadConfiguration(IRemoteConfigurationProvider& provider, std::function<void()> onLoaded,
                                 std::function<void()> onFailed) = 0;
  // The frame step.
  virtual void Update(float delta) = 0;
};
