/*
 * Runs the sign-in, the comparison of the two copies, and the sign-out as asynchronous commands.
 * Each keeps its token in a member while it waits for an answer or a popup, and must release it on
 * every path that ends. A finished sign-in hands over to the comparison, which keeps the local
 * copy, asks the player, or replaces the local copy and reloads the game.
 */
#include "account/signin/SignInCommands.h"

#include "account/signin/ProfileConflictPopupMV.h"

// ---- Signing in

void ExecuteAuthenticationCommand::Execute(CommandToken token) {
  running = std::move(token);
  if (!controls->GetControlValue(ControlTypes::AuthenticationGoogleEnabled, false))
    return OnFailed(Error("Authentication disabled in configuration!"));
  events->ReceiveEvent("Authentication_Start");
  authentication->Authenticate().Then([this](bool isSignedIn) { OnAnswered(isSignedIn); },
                                      [this](const Error& error) { OnFailed(error); });
}

// A player who declined is asked again at the next start.
void ExecuteAuthenticationCommand::OnAnswered(bool isSignedIn) {
  if (authentication->IsAvailable()) {
    profile->Profile()->googlePlayConnected = true;
    profileController->Save(true);
  }
  events->ReceiveEvent(isSignedIn ? "Authentication_Success" : "Authentication_Cancelled");
  // Sent after a declined sign-in too. The comparison then reports the changed state, so it isn't
  // reported here.
  loadRemote->Dispatch();
  running.Release();
}

void ExecuteAuthenticationCommand::OnFailed(const Error& error) {
  events->ReceiveEvent("Authentication_Fail");
  errors->ConsumeError(error);
  stateChanged->Dispatch();
  running.Release();
}

// ---- Comparing the copies

void ExecuteLoadRemoteCommand::Execute(CommandToken token) {
  running = std::move(token);
  // Remembered so that TakeRemote can tell whether the account has changed while the popup was
  // open.
  account = authentication->AccountChanges();
  storage->LoadRemote().Then(
      [this](RemoteProfileResult found) {
        remote = std::move(found);
        Compare();
      },
      [this](const Error& error) {
        events->ReceiveEvent("Remote_Profile_Loading_Fail");
        errors->ConsumeError(error);
        Finish();
      });
}

void ExecuteLoadRemoteCommand::Compare() {
  // These four results need no answer from the player. Any other result leads to the popup, even
  // when both copies are from the old world.
  switch (remote.Result) {
    using enum RemoteProfileResult::LoadingResult;
    case IsNotAuthenticated:
    case HasNoRemoteSave:
    case LocalIsMoreAdvanced:
    case RemoteSaveIsCorrupted:
      return KeepLocal();
    default:
      // A save of the old world must not replace one of the new world.
      if (IsObsoleteSaveGame(remote.RemoteProfile.get()) && !IsObsoleteSaveGame(profile->Profile())) return KeepLocal();
      Ask();
  }
}

// The popup may have to wait for others, and may be closed without an answer.
void ExecuteLoadRemoteCommand::Ask() {
  enum class Answer { None, Local, Remote };
  // Shared by the buttons and the closing callback. The buttons just record the choice; it is
  // carried out once the popup has closed.
  const auto answer = std::make_shared<Answer>(Answer::None);
  ProfileConflictPopupMV::PopupParameter copies;
  // A missing progress is shown as an empty one.
  copies.LocalPlayerProfileProgress = remote.LocalPlayerProfileProgress.value_or(PlayerProfileProgress());
  copies.RemotePlayerProfileProgress = remote.RemotePlayerProfileProgress.value_or(PlayerProfileProgress());
  copies.OnLoadLocalPressed = [answer] { *answer = Answer::Local; };
  copies.OnLoadRemotePressed = [answer] { *answer = Answer::Remote; };
  PopupParameters<ProfileConflictPopupMV> popup(copies, ProfileConflictPopupMV::SortingOrder);
  popup.ClosedCallback = [this, answer](const std::any&) {
    switch (*answer) {
      case Answer::None:
        // Without an answer the conflict isn't reported as resolved, unlike in KeepLocal.
        return Finish();
      case Answer::Local:
        return KeepLocal();
      case Answer::Remote:
        return TakeRemote();
    }
  };
  createPopup->Dispatch(popup);
}

void ExecuteLoadRemoteCommand::KeepLocal() {
  if (remote.InvokeRemoteResolved) remote.InvokeRemoteResolved();
  Finish();
}

// Saves the present progress once more, so that the copy that is set aside is complete. After that the game must not
// save, or it would overwrite the chosen copy.
void ExecuteLoadRemoteCommand::TakeRemote() {
  // The copy was loaded for an earlier account state, so it must not be stored after a change.
  if (account != authentication->AccountChanges()) return Finish();
  openCurtain->Dispatch(LongestWait);
  // Fires once after 30 seconds. A set connection also means that the player is still waiting,
  // which the later steps check.
  patience = updates->Register([this](float) { ReturnToLocal(); }, 0, LongestWait, 1);
  remote.RemoteProfile->deviceUniqueIdentifier = device->uniqueIdentifier;
  profileController->Save(true, [this](bool isOnDisk) {
    // The wait may have ended or the account may have changed during the save. The cloud's copy is
    // written only if the local one has reached the disk.
    if (!isOnDisk || !patience || account != authentication->AccountChanges()) return OnRemoteTaken(false);
    storage->ForceSave(*remote.RemoteProfile)
        .Then([this] { OnRemoteTaken(true); },
              [this](const Error& error) {
                events->ReceiveEvent("Profile_Saving_Fail");
                errors->ConsumeError(error);
                OnRemoteTaken(false);
              });
  });
  // Comes after the request above, which needs saving to be allowed. The chosen copy is written
  // through the storage instead.
  profileController->AllowSaving(false);
}

// An answer after the longest wait changes nothing.
void ExecuteLoadRemoteCommand::OnRemoteTaken(bool isTaken) {
  // If the time ran out, ReturnToLocal has already run and emptied the connection, so a late
  // answer just releases the command.
  if (patience && isTaken)
    reload->Dispatch();
  else if (patience)
    ReturnToLocal();
  running.Release();
}

// Saves again, since the disk may hold the cloud's copy by now.
void ExecuteLoadRemoteCommand::ReturnToLocal() {
  // Marks the wait as over before anything else, so that an answer still to come neither reloads
  // the game nor returns a second time.
  patience = {};
  closeCurtain->Dispatch();
  // Must come before the save, which would otherwise still be forbidden.
  profileController->AllowSaving(true);
  profileController->Save(true);
  stateChanged->Dispatch();
}

void ExecuteLoadRemoteCommand::Finish() {
  stateChanged->Dispatch();
  running.Release();
}

// ---- Signing out

void ExecuteSignOutCommand::Execute(CommandToken token) {
  running = std::move(token);
  // Stays false when the popup is closed in another way than by confirming, and the player then
  // remains signed in.
  const auto isConfirmed = std::make_shared<bool>(false);
  const auto question = std::make_shared<SignOutPopupContext>();
  question->Platform = device->operatingSystem;
  question->ExecuteOnConfirmClicked = [isConfirmed] { *isConfirmed = true; };
  PopupContextParameters popup(question, SignOutPopupName, PopupSortIndex);
  popup.ClosedCallback = [this, isConfirmed](const std::any&) {
    if (*isConfirmed)
      SignOut();
    else
      Finish();
  };
  createPopup->Dispatch(popup);
}

void ExecuteSignOutCommand::SignOut() {
  authentication->SignOut().Then(
      [this] {
        // The profile changes only after the sign-out has succeeded. A failure leaves it as it was
        // and still ends the command.
        if (authentication->IsAvailable()) {
          profile->Profile()->googlePlayConnected = false;
          profileController->Save(true);
        }
        Finish();
      },
      [this](const Error&) { Finish(); });
}

void ExecuteSignOutCommand::Finish() {
  stateChanged->Dispatch();
  running.Release();
}
