/*
 * Sends a request once per period and turns its answer into a state, which listeners hear of only
 * when it differs from the last.
 */
#include "services/InternetReachabilityCheck.h"

void InternetReachabilityCheck::SetState(ReachabilityState newState) {
  if (state == newState) return;
  state = newState;
  StateChanged.Dispatch(state);
}

void InternetReachabilityCheck::Update(float) {
  if (time->realSeconds < next) return;
  // Set before sending, so that the following frames don't send again: at second 12 with a period
  // of 5, the next request leaves at 17.
  next = time->realSeconds + period;
  if (settings->reachabilityUrl.empty()) return SetState(ReachabilityState::Verified);
  HttpRequest request;
  request.address = settings->reachabilityUrl;
  request.timeout = period;
  // The answer may come after this component is gone, hence the handle.
  http->Send(std::move(request), [self = Handle(*this)](const HttpAnswer& answer) {
    if (self) self->Read(answer);
  });
}

void InternetReachabilityCheck::Read(const HttpAnswer& answer) {
  if (!answer.networkError.empty()) return SetState(ReachabilityState::Offline);
  if (answer.IsFailure()) return SetState(ReachabilityState::Error);
  // Any other successful answer comes from the sign-in page of a hotel or café.
  SetState(answer.status == 204 ? ReachabilityState::Verified : ReachabilityState::Mismatch);
}
