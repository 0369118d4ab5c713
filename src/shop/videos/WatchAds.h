#pragma once
#include "base/Context.h"
#include "configuration/IOfferConfigurations.h"
#include "engine/Clock.h"
#include "playfield/IPlayfieldQuery.h"
#include "runtime/IAdsController.h"
#include "runtime/IUpdateController.h"

// A gift for watching a video. The HUD shows it for half a minute, then hides it for a while.

struct WatchAdsStateChangedSignal : Signal<bool> {};
struct OpenWatchAdsMenuSignal : Signal<> {};
// The player has closed the gift's menu, or started its video: the next gift comes after a full pause.
struct ResetWatchAdsSignal : Signal<> {};

class WatchAdsController {
 public:
  // Called once at the start of a session, which begins with a pause.
  void Initialize();
  bool Enabled() const { return enabled; }
  int64_t WatchAdsEnableDuration() const { return configuration->WatchAdsTimer() * IClock::ticksPerSecond; }
  // Returns the ticks until the gift goes or may come back. Negative once that time is over.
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
  bool hasEnoughLanes = false;  // stays true once reached
  int64_t finishTicks = 0;
  Connections connections;
};
