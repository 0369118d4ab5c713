#pragma once
#include "architecture/MVCSSConfigurableContext.h"
#include "runtime/reachability/IInternetReachabilityProbe.h"
#include "services/InternetReachabilityCheck.h"

// Runs one InternetReachabilityCheck for all contexts, until the game ends or is loaded again.
class InternetReachabilityWrapper final : public IInternetReachabilityProbe {
 public:
  void PostConstruct();
  bool IsInternetReachable() const override { return check && check->State() == ReachabilityState::Verified; }

 private:
  Inject<SceneObject, ContextElement::ContextView> root;
  Inject<InternetReachabilityStatusChangedSignal> statusChanged;
  Handle<InternetReachabilityCheck> check;
  Connection stateChanged;
};
