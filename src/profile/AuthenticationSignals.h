#pragma once
#include "base/Signal.h"

// The player wants to keep the progress in the cloud, or no longer wants that.
struct ExecuteAuthenticationSignal : Signal<> {};
struct ExecuteSignOutSignal : Signal<> {};
// Compares the cloud's copy with this device's, and asks the player when the choice isn't clear.
struct ExecuteLoadRemoteSignal : Signal<> {};
// One of the three actions above has ended, successfully or not.
struct AuthenticationStateChangedSignal : Signal<> {};

// Writes a mail to the support.
struct ContactSupportSignal : Signal<> {};
