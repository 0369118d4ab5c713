#pragma once
#include <algorithm>
#include <string>
#include <string_view>

#include "engine/Strings.h"
#include "states/PlayerProfile.h"

// Marks are named records in the player's profile: what the player bought, and which offers the player has seen.

// Returns nullptr when there is no mark of this name. Letter case counts.
inline MetricState* FindMark(PlayerProfile& profile, std::string_view name) {
  for (MetricState& mark : profile.metricStates)
    if (mark.Name == name) return &mark;
  return nullptr;
}
// Sets the time of a mark, and adds the mark if it is missing.
inline MetricState& SetMark(PlayerProfile& profile, std::string_view name, int64_t ticks) {
  MetricState* mark = FindMark(profile, name);
  if (!mark) {
    mark = &profile.metricStates.emplace_back();
    mark->Name = name;
  }
  mark->CreatedTicks = ticks;
  return *mark;
}
