#pragma once
#include "base/Context.h"
#include "engine/Preferences.h"
#include "engine/Settings.h"

// Developers can switch to the configuration of the maker's own web service. Takes effect with the next load.
class ConfigSandbox {
 public:
  // Whether it is in use: never outside development builds.
  bool IsSandboxMode() const;
  // What is stored, whatever the build.
  bool GetMode() const;
  void SetMode(bool enabled);

 private:
  Inject<Preferences> preferences;
  Inject<Settings> settings;
};
