#include "economy/EconomyConfig.h"
#include "economy/IOneTimeOfferProxy.h"
#include "economy/IdleCashSignals.h"
#include "runtime/IAuthenticationController.h"

namespace {

class NoSignIn final : public IAuthenticationController {
  bool IsAuthenticating() const override { return false; }
};

class NoOneTimeOffers final : public IOneTimeOfferProxy {
  SpecialOfferDefinition* GetOneTimeOffer(std::string_view) const override { return nullptr; }
  bool FulfillsOfferRequirements(std::string_view) const override { return false; }
  bool IsOfferAvailable(std::string_view) const override { return false; }
};

// Of all that greets a player who comes back, there is only the popup with his idle income.
class ExecuteStartupPopupChainCommand {
 public:
  void Execute(IdleTimeSource, bool isIdleCashBlocked) {
    if (!isIdleCashBlocked) openIdleCash->Dispatch();
  }

 private:
  Inject<OpenIdleCashSignal> openIdleCash;
};

}  // namespace

void StandInConfig::Configure(Context& context) {
  context.Bind<IAuthenticationController>().To<NoSignIn>().AsSingleton();
  context.Bind<IOneTimeOfferProxy>().To<NoOneTimeOffers>().AsSingleton();
  context.OnSignal<ExecuteStartupPopupChainSignal>().Run<ExecuteStartupPopupChainCommand>();
}
