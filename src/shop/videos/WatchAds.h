#pragma once
#include "base/Context.h"
#include "configuration/IOfferConfigurations.h"
#include "engine/Clock.h"
#include "playfield/IPlayfieldQuery.h"
#include "runtime/IAdsController.h"
#include "runtime/IUpdateController.h"

// A gift for a video, which comes and goes: the HUD shows it for half a minute, then it is away for a while.

struct WatchAdsStateChangedSignal : Signal<bool> {};
struct OpenWatchAdsMenuSignal : Signal<> {};
// The player has looked at it: the next one comes after a full pause.
struct ResetWatchAdsSignal : Signal<> {};

class WatchAdsController {
 public:
  // Each session begins with a pause.
  void Initialize();
  bool Enabled() const { return enabled; }
  int64_t WatchAdsEnableDuration() const { return configuration->WatchAdsTimer() * IClock::ticksPerSecond; }
  // Ticks until the gift goes, or may come; negative once that is over.
  int64_t GetCurrentStateTimeLeft() const { return finishTicks - clock->Ticks(); }

 private:
  int64_t StateDuration() const;
  void SetEnabled(bool nowEnabled);
  void Update();
  bool FulfillsRequirement();

  Inject<IWatchAdsConfiguration> configuration;
  Inject<IPlayfieldQuery, LocationType::Generic> query;
  Inject<IAdsController> ads;
  Inject<IClock> clock;
  Inject<IUpdateController> updates;
  Inject<WatchAdsStateChangedSignal> changed;
  Inject<ResetWatchAdsSignal> reset;

  bool enabled = false;
  bool hasEnoughLanes = false;  // stays true
  int64_t finishTicks = 0;
  Connections connections;
};
