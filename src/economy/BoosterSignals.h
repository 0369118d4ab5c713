#pragma once
#include <cstdint>
#include <vector>

#include "base/Signal.h"

class EntityDefinition;
class EntityItem;

// Starts a number of the player's stored boosters, after those of their kind that run already.
struct ActivateBoostersSignal : Signal<EntityDefinition*, int32_t> {};

// Starts one of the player's stored boosters at a given time.
struct ActivateBoosterParameters {
  EntityDefinition* entityDefinition = nullptr;
  int64_t StartTime = 0;   // ticks; 0: after the running boosters of its kind
  int64_t ElapseTime = 0;  // ticks; 0: after the booster's own duration
};
struct ActivateBoosterSignal : Signal<const ActivateBoosterParameters&> {};

// Changes the time at which a running booster ends, in ticks.
struct ProlongBoosterSignal : Signal<EntityItem&, int64_t> {};
// Ends a booster now.
struct DeactivateBoosterSignal : Signal<EntityItem&> {};

struct BoostersActivatedSignal : Signal<const std::vector<EntityItem*>&> {};
struct BoostersFinishedSignal : Signal<const std::vector<EntityItem*>&> {};
// Sent when boosters were activated or finished, or a booster's end was changed. The argument is always true.
struct BoosterMultiplierStateChangedSignal : Signal<bool> {};

// Start or extend a speed boost of the location on screen: the bird's boost, or the boost of the HUD's rainbow.
struct StartSpeedBoosterSignal : Signal<> {};
struct StartRainbowBoosterSignal : Signal<> {};

// The player has tapped the bird that offers the speed boost.
struct BirdCaughtSignal : Signal<> {};
