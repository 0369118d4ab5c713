#pragma once
#include <cstdint>
#include <vector>

#include "base/Signal.h"

class EntityDefinition;
class EntityItem;

// Starts that many of the player's stored boosters, after those of their kind that run already.
struct ActivateBoostersSignal : Signal<EntityDefinition*, int32_t> {};

// Starts one of them at a given time.
struct ActivateBoosterParameters {
  EntityDefinition* entityDefinition = nullptr;
  int64_t StartTime = 0;   // ticks; when 0, after those of its kind
  int64_t ElapseTime = 0;  // ticks; when 0, after the booster's own duration
};
struct ActivateBoosterSignal : Signal<const ActivateBoosterParameters&> {};

// Lets one that runs end at another time.
struct ProlongBoosterSignal : Signal<EntityItem&, int64_t> {};
// Ends a booster now.
struct DeactivateBoosterSignal : Signal<EntityItem&> {};

struct BoostersActivatedSignal : Signal<const std::vector<EntityItem*>&> {};
struct BoostersFinishedSignal : Signal<const std::vector<EntityItem*>&> {};
// After either of the two. The argument is always true.
struct BoosterMultiplierStateChangedSignal : Signal<bool> {};

// Start or extend the boosts of the location on screen: that of the bird, and that of the HUD's rainbow.
struct StartSpeedBoosterSignal : Signal<> {};
struct StartRainbowBoosterSignal : Signal<> {};

// The player has tapped the bird that offers the speed boost.
struct BirdCaughtSignal : Signal<> {};
