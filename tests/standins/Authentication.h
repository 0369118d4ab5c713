#pragma once
#include "engine/MainThread.h"
#include "profile/IAuthenticationController.h"

// The player is signed in or not, as the test says. Requests to sign in or out are never answered.
struct StandInAuthentication : IAuthenticationController {
  bool isAvailable = true;
  bool isSignedIn = false;
  bool isSigningIn = false;
  bool IsAvailable() const override { return isAvailable; }
  bool IsAuthenticated() const override { return isSignedIn; }
  bool IsAuthenticating() const override { return isSigningIn; }
  int AccountChanges() const override { return 0; }
  Promise<bool> Authenticate() override { return Promise<bool>(mainThread); }
  Promise<> SignOut() override { return Promise<>(mainThread); }

 private:
  MainThread mainThread;
};
