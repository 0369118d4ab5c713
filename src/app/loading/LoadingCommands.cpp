/*
 * Does the work behind the loading steps. Commands that take a token finish later: they keep it in
 * a member or a callback and release it when their work is done. ProcessLoadingCommand is a chain
 * of callbacks, from configuration to profile, notice, sign-in and the final bar animation, with
 * each stage starting the next. Progress adds up in one member along the way. The version check
 * then decides between completing the sequence and asking for an update.
 */
#include "app/loading/LoadingCommands.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "base/Numbers.h"
#include "engine/Error.h"
#include "engine/Strings.h"
#include "states/PlayerProfile.h"

namespace {

// Needs exactly three parts: "1.4.12" gives {1, 4, 12}, while "1.4" throws with a count of 2.
std::array<int, 3> ParseVersion(std::string_view version) {
  const auto count = size_t(std::count(version.begin(), version.end(), '.')) + 1;
  std::array<int, 3> numbers{};
  if (count != numbers.size()) throw Error(fmt::format("Unexpected splitted version string size : {}", count));
  for (int& number : numbers) {
    const std::string_view part = version.substr(0, version.find('.'));
    if (!ReadNumber(part, number)) throw Error(fmt::format("'{}' is no number", part));
    // The last part has no dot after it, so its size plus 1 would exceed what is left. For "12"
    // that is 3 of 2 characters, and removing more than there are is undefined.
    version.remove_prefix(std::min(version.size(), part.size() + 1));
  }
  return numbers;
}

}  // namespace

void WaitFrameUpdateCommand::Execute(CommandToken token) {
  LogInformation("WaitFrameUpdateCommand: Executing.");
  // The shared pointer lets the handler be copied along with its token.
  updated = updates->Updated.Add([this, token = std::make_shared<CommandToken>(std::move(token))](float) {
    // With three frames to wait, the first two calls return here and the third releases the token.
    if (++frameCount < FramesToWait) return;
    updated.Disconnect();
    token->Release();
  });
}

void CheckOnlyInstanceCommand::Execute(CommandToken token) {
  const auto held = std::make_shared<CommandToken>(std::move(token));
  try {
    // With the lock held, no callback keeps the token, so it ends with this method.
    if (files->Lock()) return;
  } catch (const Error& error) {
    LogWarning("CheckOnlyInstanceCommand: " + error.Message());
    // The callback holds the token, so it isn't released before the player confirms that saving
    // won't work.
    return notice->Dispatch(
        {error.IsDiskFull() ? "DiskFull" : "SaveFailed", "Button_Continue", [held] { held->Release(); }});
  }
  LogWarning("CheckOnlyInstanceCommand: Another running game uses this data folder.");
  // The token is captured but not released: confirming quits the game instead of loading on.
  notice->Dispatch({"AlreadyRunning", "Button_OK", [this, held] { application->Quit(); }});
}

void InitializeInternetReachabilityProbeCommand::Execute() {
  LogInformation("InitializeInternetReachabilityProbeCommand: Executing.");
}

void InitializeAdsCommand::Execute() {
  LogInformation("InitializeAdsCommand: Executing.");
  ads->Initialize();
}

void ProcessLoadingCommand::Execute(CommandToken token) {
  // Kept in a member because loading goes on after Execute returns; FinishProgress releases it.
  running = std::move(token);
  Progress(0);
  LoadConfiguration();
  ads->ForceFetch();
}

// Takes the part to add, not the new position.
void ProcessLoadingCommand::Progress(float share) {
  progress += share;
  progressed->Dispatch(progress);
}

// Progress is added on success only, so trying again doesn't count a stage twice.
void ProcessLoadingCommand::LoadConfiguration() {
  configuration->LoadConfiguration(
      *remoteConfiguration,
      [this] {
        Progress(0.25f);
        LoadProfile();
      },
      [this] {
        notice->Dispatch({"LoadingFailed", "LoadingFailed_Button", [this] { LoadConfiguration(); }});
      });
}

void ProcessLoadingCommand::LoadProfile() {
  events->ReceiveEvent("Profile_Loading_Start");
  profiles->Load().Then(
      [this] {
        events->ReceiveEvent("Profile_Loading_Success");
        Progress(0.15f);
        TellOfProfile();
      },
      [this](const Error& error) {
        events->ReceiveEvent("Profile_Loading_Fail");
        errors->ConsumeError(error);
        // A new game would overwrite progress that is only out of reach.
        if (!error.Find("SetAside"))
          return notice->Dispatch({"LoadingFailed", "LoadingFailed_Button", [this] { LoadProfile(); }});
        // A save that was set aside counts like a loaded one, and the sequence goes on.
        Progress(0.15f);
        TellOfProfile();
      });
}

// Tells the player when a save could not be read, before an empty yard does.
void ProcessLoadingCommand::TellOfProfile() {
  const std::string key = profiles->TakeNotice();  // "SaveSetAside_Message", which has a title too
  if (key.empty()) return SignIn();
  // Cuts the key at its last underscore: "SaveSetAside_Message" becomes "SaveSetAside", from which
  // the notice forms its title and message.
  notice->Dispatch({key.substr(0, key.rfind('_')), "Button_Continue", [this] { SignIn(); }});
}

void ProcessLoadingCommand::SignIn() {
  const std::shared_ptr<PlayerProfile> profile = profiles->Profile();
  if (!controls->GetControlValue(ControlTypes::AuthenticationGoogleEnabled, false))
    return FinishSignIn("Authentication_Disabled");
  // Must come before the next line, which reads from the profile.
  if (!profile) return FinishSignIn("Authentication_Skipped_No_Progress");
  if (!profile->googlePlayConnected) return FinishSignIn("Authentication_Cancelled");
  events->ReceiveEvent("Authentication_Start");
  authentication->Authenticate().Then(
      [this](bool signedIn) { FinishSignIn(signedIn ? "Authentication_Success" : "Authentication_Cancelled"); },
      [this](const Error& error) {
        errors->ConsumeError(error);
        FinishSignIn("Authentication_Fail");
      });
}

// The game goes on, whatever the outcome was.
void ProcessLoadingCommand::FinishSignIn(std::string_view outcome) {
  events->ReceiveEvent(outcome);
  FinishProgress();
}

void ProcessLoadingCommand::FinishProgress() {
  // The shares come to 0.25 + 0.15 + 0.25 = 0.65; the rest is covered by sending 1 below.
  Progress(0.25f);
  // Connected before the bar is sent to its end, so the completion can't be missed even if it
  // comes at once.
  barDrawn = animationCompleted->AddOnce([this] { running.Release(); });
  progressed->Dispatch(1);
}

void VerifyMinimumVersionCommand::Execute() {
  // With a version that is too old, the completed signal is not sent, and the sequence stops at
  // the update popup.
  if (IsVersionSufficient()) return completed->Dispatch();
  events->ReceiveEvent("ForceUpdate");
  forceUpdate->Dispatch();
}

// Returns true when a version can't be read, so that this keeps nobody from playing.
bool VerifyMinimumVersionCommand::IsVersionSufficient() const try {
  const std::array<int, 3> minimum{
      Truncate<int>(controls->GetControlValue(ControlTypes::MinimumVersionNumberMajor, 1.f)),
      Truncate<int>(controls->GetControlValue(ControlTypes::MinimumVersionNumberMid, 0.f)),
      Truncate<int>(controls->GetControlValue(ControlTypes::MinimumVersionNumberMinor, 0.f))};
  // Arrays compare from the left, number by number, so 1.10.0 is above 1.9.5. Without configured
  // values the minimum is 1.0.0.
  return ParseVersion(device->version) >= minimum;
} catch (const std::exception& failure) {
  errors->LogError(Error::FromMessage(
      fmt::format("VerifyMinimumVersionCommand: Encounter error while trying to parse application version {}. {}",
                  device->version, failure.what()),
      false));
  return true;
}
