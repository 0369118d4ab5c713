/*
 * Wraps the sign-in of the game services in promises and keeps the resulting state for the rest of
 * the game. Authenticate either finds the player signed in already, or starts a request whose
 * answer reaches OnAnswered through an inner promise. Sign-in and sign-out both go through
 * SetAuthenticated, which keeps the flag and the count of changes together.
 */
#include "profile/AuthenticationControllerAndroid.h"

Promise<bool> AuthenticationControllerAndroid::Authenticate() {
  const Promise<bool> signedIn(*mainThread);
  if (services->IsUserAuthenticated()) {
    events->ReceiveEvent("Authentication_Google_Play_Already_Authenticated");
    SetAuthenticated(true);
    signedIn.Resolve(true);
    return signedIn;
  }
  events->ReceiveEvent("Authentication_Google_Play_Start");
  authenticating = true;
  // The callback given to the services holds only this promise and not the controller. `this` is
  // used just in the reaction that whileHere wraps.
  const Promise<bool, std::string> answered(*mainThread);
  answered.Then(whileHere(
      [this, signedIn](bool success, const std::string& payload) { OnAnswered(success, payload, signedIn); }));
  try {
    services->Authenticate(
        [answered](bool success, const std::string& payload) { answered.Resolve(success, payload); });
  } catch (const std::exception& failure) {
    // When the start itself throws, OnAnswered can't be relied on to clear the flag, and
    // IsAuthenticating would stay true.
    authenticating = false;
    signedIn.Reject(
        Error::FromException(failure).Add("Stage", "Authentication Start").Add("Target", "Google Play Services"));
  }
  return signedIn;
}

void AuthenticationControllerAndroid::OnAnswered(bool success, const std::string& payload,
                                                 const Promise<bool>& signedIn) {
  authenticating = false;
  if (success) {
    events->ReceiveEvent("Authentication_Google_Play_Success");
    SetAuthenticated(true);
    signedIn.Resolve(true);
  } else if (payload == IGameServices::Cancelled) {
    // Declining is an answer and not an error, so the promise resolves to false. Any other payload
    // rejects it.
    events->ReceiveEvent("Authentication_Google_Play_Cancelled");
    signedIn.Resolve(false);
  } else {
    events->ReceiveEvent("Authentication_Google_Play_Fail");
    signedIn.Reject(Error("Google Play: Authentication failed").Add("Payload", payload));
  }
}

Promise<> AuthenticationControllerAndroid::SignOut() {
  const Promise<> signedOut(*mainThread);
  try {
    if (services->IsUserAuthenticated()) services->SignOut();
    if (authenticated) SetAuthenticated(false);  // the platform may have signed the player out before
    signedOut.Resolve();
  } catch (const std::exception& failure) {
    signedOut.Reject(Error::FromException(failure));
  }
  return signedOut;
}

// The count rises on every call, even when the value stays the same, so that operations begun
// earlier can notice.
void AuthenticationControllerAndroid::SetAuthenticated(bool value) {
  authenticated = value;
  ++accountChanges;
}

void AuthenticationConfig::Configure(Context& context) {
  context.Bind<IAuthenticationController>().To<AuthenticationControllerAndroid>().AsSingleton().CrossContext();
}
