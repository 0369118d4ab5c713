#pragma once
#include "base/Signal.h"

// The player wants to keep the progress in the cloud, or no longer. Both end with AuthenticationStateChangedSignal.
struct ExecuteAuthenticationSignal : Signal<> {};
struct ExecuteSignOutSignal : Signal<> {};
struct AuthenticationStateChangedSignal : Signal<> {};

// Writes a mail to the support.
struct ContactSupportSignal : Signal<> {};
