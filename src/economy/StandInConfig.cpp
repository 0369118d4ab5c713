/*
 * Binds a single authentication controller that reports no running sign-in to whoever asks.
 */
#include "economy/EconomyConfig.h"
#include "runtime/IAuthenticationController.h"

namespace {

class NoSignIn final : public IAuthenticationController {
  bool IsAuthenticating() const override { return false; }
};

}  // namespace

void StandInConfig::Configure(Context& context) {
  context.Bind<IAuthenticationController>().To<NoSignIn>().AsSingleton();
}
