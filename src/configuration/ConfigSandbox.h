#pragma once
#include "base/Context.h"
#include "engine/Preferences.h"
#include "engine/Settings.h"

// Lets developers load the configuration from the maker's own web service. A switch takes effect with the next load.
class ConfigSandbox {
 public:
  // Returns true when the sandbox is in use. Always false outside development builds.
  bool IsSandboxMode() const;
  // Returns the stored setting, in any build.
  bool GetMode() const;
  void SetMode(bool enabled);

 private:
  Inject<Preferences> preferences;
  Inject<Settings> settings;
};
