/*
 * Registers the conflict popup and ties the sign-in signals to their commands. The copies are
 * compared whenever that is requested, and once more at the first session start, through the same
 * command.
 */
#include "account/signin/AccountSignInConfig.h"

#include "account/signin/ProfileConflictPopupMV.h"
#include "account/signin/SignInCommands.h"
#include "runtime/SessionSignals.h"

void AccountSignInConfig::Configure(Context& context) {
  RegisterComponents<ProfileConflictPopupMV>();
  context.OnSignal<ExecuteAuthenticationSignal>().Run<ExecuteAuthenticationCommand>();
  context.OnSignal<ExecuteSignOutSignal>().Run<ExecuteSignOutCommand>();
  context.OnSignal<ExecuteLoadRemoteSignal>().Run<ExecuteLoadRemoteCommand>();
  context.OnSignal<StartSessionSignal>().Run<ExecuteLoadRemoteCommand>().Once();
}
