#pragma once
#include "base/Signal.h"

// The player wants to keep the progress in the cloud, or no longer.
struct ExecuteAuthenticationSignal : Signal<> {};
struct ExecuteSignOutSignal : Signal<> {};
// Compares the cloud's copy with this device's, and asks the player where that doesn't decide.
struct ExecuteLoadRemoteSignal : Signal<> {};
// Each of them has come to its end, however that was.
struct AuthenticationStateChangedSignal : Signal<> {};

// Writes a mail to the support.
struct ContactSupportSignal : Signal<> {};
