#pragma once
#include "engine/GameTime.h"
#include "engine/IHttp.h"
#include "engine/Scene.h"
#include "engine/Settings.h"

enum class ReachabilityState { Offline, PendingVerification, Error, Mismatch, Verified };

// Finds out again and again whether the internet can really be reached, not just a network: it asks the address in the
// settings, which must answer with status 204. All services of a desktop are local, so without an address they count as
// reached.
class InternetReachabilityCheck final : public Component {
 public:
  ReachabilityState State() const { return state; }
  void SetState(ReachabilityState newState);
  Signal<ReachabilityState> StateChanged;
  void SetPeriod(double seconds) { period = seconds; }

  void Update(float delta) override;

 private:
  void Read(const HttpAnswer& answer);

  Inject<GameTime> time;
  Inject<IHttp> http;
  Inject<Settings> settings;
  ReachabilityState state = ReachabilityState::PendingVerification;
  double period = 5;
  double next = 0;
};
