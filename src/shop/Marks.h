#pragma once
#include <algorithm>
#include <string>
#include <string_view>

#include "engine/Strings.h"
#include "states/PlayerProfile.h"

// What the shop remembers by name in the player's record: what he bought, and which offers he has seen.

// None when there is no such mark. Letter case counts.
inline MetricState* FindMark(PlayerProfile& profile, std::string_view name) {
  for (MetricState& mark : profile.metricStates)
    if (mark.Name == name) return &mark;
  return nullptr;
}
// Makes the mark if it is missing.
inline MetricState& SetMark(PlayerProfile& profile, std::string_view name, int64_t ticks) {
  MetricState* mark = FindMark(profile, name);
  if (!mark) {
    mark = &profile.metricStates.emplace_back();
    mark->Name = name;
  }
  mark->CreatedTicks = ticks;
  return *mark;
}
