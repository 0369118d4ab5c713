#include "app/loading/LoadingCommands.h"

#include <fmt/format.h>

#include <charconv>

#include "base/Numbers.h"
#include "engine/Error.h"

void WaitFrameUpdateCommand::Execute(CommandToken token) {
  LogInformation("WaitFrameUpdateCommand: Executing.");
  updated = updates->Updated.Add([this, token = std::make_shared<CommandToken>(std::move(token))](float) {
    if (++frameCount < FramesToWait) return;
    updated.Disconnect();
    token->Release();
  });
}

void CheckOnlyInstanceCommand::Execute(CommandToken token) {
  if (files->Lock()) return;
  LogWarning("CheckOnlyInstanceCommand: Another running game uses this data folder.");
  notice->Dispatch({"AlreadyRunning", "Button_OK",
                    [this, held = std::make_shared<CommandToken>(std::move(token))] { application->Quit(); }});
}

void InitializeInternetReachabilityProbeCommand::Execute() {
  LogInformation("InitializeInternetReachabilityProbeCommand: Executing.");
}

void InitializeAdsCommand::Execute() {
  LogInformation("InitializeAdsCommand: Executing.");
  ads->Initialize();
}

void ProcessLoadingCommand::Execute(CommandToken token) {
  running = std::move(token);
  Progress(0);
  LoadConfiguration();
  ads->ForceFetch();
}

void ProcessLoadingCommand::Progress(float share) {
  progress += share;
  progressed->Dispatch(progress);
}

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
        Progress(0.15f);
        TellOfProfile();
      });
}

// Nobody should find out from an empty yard that a save could not be read.
void ProcessLoadingCommand::TellOfProfile() {
  const std::string key = profiles->TakeNotice();  // "SaveSetAside_Message", which has a title too
  if (key.empty()) return FinishProgress();
  notice->Dispatch({key.substr(0, key.rfind('_')), "Button_Continue", [this] { FinishProgress(); }});
}

void ProcessLoadingCommand::FinishProgress() {
  Progress(0.25f);
  barDrawn = animationCompleted->AddOnce([this] { running.Release(); });
  progressed->Dispatch(1);
}

void VerifyMinimumVersionCommand::Execute() {
  if (IsVersionSufficient()) return completed->Dispatch();
  events->ReceiveEvent("ForceUpdate");
  forceUpdate->Dispatch();
}

bool VerifyMinimumVersionCommand::IsVersionSufficient() const {
  std::vector<int> version;
  const char* at = device->version.data();
  const char* const end = at + device->version.size();
  while (true) {
    int part = 0;
    const auto [rest, error] = std::from_chars(at, end, part);
    if (error != std::errc()) break;
    version.push_back(part);
    at = rest;
    if (at == end || *at != '.') break;
    ++at;
  }
  if (version.size() != 3 || at != end) {
    errors->LogError(Error::FromMessage(
        fmt::format("VerifyMinimumVersionCommand: Encounter error while trying to parse application version {}.",
                    device->version),
        false));
    return true;
  }
  const std::vector<int> minimum{
      Truncate<int>(controls->GetControlValue(ControlTypes::MinimumVersionNumberMajor, 1.f)),
      Truncate<int>(controls->GetControlValue(ControlTypes::MinimumVersionNumberMid, 0.f)),
      Truncate<int>(controls->GetControlValue(ControlTypes::MinimumVersionNumberMinor, 0.f))};
  return version >= minimum;
}
