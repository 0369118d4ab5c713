#pragma once
#include <map>

#include "configuration/IControlConfiguration.h"

// Control values that the test sets. All others are missing, so callers get their fallback.
struct StandInControls final : IControlConfiguration {
  std::map<ControlTypes, float> values;
  float GetControlValue(ControlTypes type, float fallback) const override {
    const auto found = values.find(type);
    return found == values.end() ? fallback : found->second;
  }
  bool GetControlValue(ControlTypes type, bool fallback) const override {
    return GetControlValue(type, fallback ? 1.f : 0.f) >= 1;
  }
};
