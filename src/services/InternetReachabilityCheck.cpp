#include "services/InternetReachabilityCheck.h"

void InternetReachabilityCheck::SetState(ReachabilityState newState) {
  if (state == newState) return;
  state = newState;
  StateChanged.Dispatch(state);
}

void InternetReachabilityCheck::Update(float) {
  if (time->realSeconds < next) return;
  next = time->realSeconds + period;
  if (settings->reachabilityUrl.empty()) return SetState(ReachabilityState::Verified);
  HttpRequest request;
  request.address = settings->reachabilityUrl;
  request.timeout = period;
  http->Send(std::move(request), [self = Handle(*this)](const HttpAnswer& answer) {
    if (self) self->Read(answer);
  });
}

void InternetReachabilityCheck::Read(const HttpAnswer& answer) {
  if (!answer.networkError.empty()) return SetState(ReachabilityState::Offline);
  if (answer.IsFailure()) return SetState(ReachabilityState::Error);
  // Anything else than the agreed answer comes from a hotel's or café's sign-in page.
  SetState(answer.status == 204 ? ReachabilityState::Verified : ReachabilityState::Mismatch);
}
