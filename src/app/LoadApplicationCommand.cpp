#include "app/LoadApplicationCommand.h"

void LoadApplicationCommand::Execute(CommandToken token) {
  running = std::move(token);
  application->Initialize();
  localization->LoadLanguage(localization->GetSystemLanguage());
  initialization->ProcessLoadingSequence([this] { StartSession(); }, [this] { OfferNewStart(); });
  initialization->Start();
}

void LoadApplicationCommand::StartSession() {
  if (!playfield->Start()) return OfferNewStart();
  framesBeforeSwitching = FrameCountToWaitBeforeSwitchingToPlayfield;
  frames = FrameUpdateAgent::Create(*contextView).OnUpdate.Add([this](float) {
    if (framesBeforeSwitching-- > 0) return;
    frames.Disconnect();
    initialization->Suspend();
    running.Release();
  });
}

void LoadApplicationCommand::OfferNewStart() {
  initialization->Tell({"LoadingFailed", "LoadingFailed_Button", [this] { reload->Dispatch(); }});
}
