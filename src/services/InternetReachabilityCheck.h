#pragma once
#include "engine/GameTime.h"
#include "engine/IHttp.h"
#include "engine/Scene.h"
#include "engine/Settings.h"

enum class ReachabilityState { Offline, PendingVerification, Error, Mismatch, Verified };

// Checks again and again whether the internet can really be reached, not just a local network: the address in the
// settings must answer with status 204. All services of a desktop are local, so without an address the internet counts
// as reached.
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
