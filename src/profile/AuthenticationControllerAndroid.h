#pragma once
#include <string>

#include "base/Context.h"
#include "profile/IAuthenticationController.h"
#include "runtime/IAnalytics.h"
#include "services/IGameServices.h"

// Signs in to the game services of this platform. Without such services, every sign-in counts as cancelled.
class AuthenticationControllerAndroid final : public IAuthenticationController {
 public:
  bool IsAvailable() const override { return services->IsAvailable(); }
  bool IsAuthenticated() const override { return authenticated; }
  bool IsAuthenticating() const override { return authenticating; }
  int AccountChanges() const override { return accountChanges; }
  Promise<bool> Authenticate() override;
  Promise<> SignOut() override;

 private:
  void OnAnswered(bool success, const std::string& payload, const Promise<bool>& signedIn);
  void SetAuthenticated(bool value);

  Inject<IGameServices> services;
  Inject<IAnalyticsEventReceiver> events;
  Inject<IAsyncOperationsResolver> mainThread;
  bool authenticated = false;
  bool authenticating = false;
  int accountChanges = 0;
  WhileHere whileHere;
};

// Binds the sign-in for all contexts, so that a player who signs in during loading stays signed in.
class AuthenticationConfig final : public Config {
 public:
  void Configure(Context& context) override;
};
