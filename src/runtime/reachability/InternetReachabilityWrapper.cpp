/*
 * Passes the check's states on as a bool that is true only for Verified, so a pending verification
 * counts as unreachable.
 */
#include "runtime/reachability/InternetReachabilityWrapper.h"

void InternetReachabilityWrapper::PostConstruct() {
  check = root->CreateChild("Internet Reachability GO").Add<InternetReachabilityCheck>();
  check->SetState(ReachabilityState::PendingVerification);
  check->SetPeriod(5);
  // Connected after SetState, so setting the first state isn't announced from here.
  stateChanged = check->StateChanged.Add(
      [this](ReachabilityState state) { statusChanged->Dispatch(state == ReachabilityState::Verified); });
}
