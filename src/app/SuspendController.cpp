#include "app/SuspendController.h"

void SuspendController::PostConstruct() {
  connections += application->FocusChanged.Add([this](bool inFocus) {
    if (inFocus)
      Finish();
    else
      Suspend();
  });
  connections += watchStarted->Add([this](RVContext) { Suspend(); });
  connections += ads->rewardVideoWatchedSuccess.Add([this](RVContext) { Finish(); });
  connections += ads->rewardVideoWatchedFail.Add([this](RVContext) { Finish(); });
  connections += FrameUpdateAgent::Create(*contextRoot).OnUpdate.Add([this](float delta) { Update(delta); });
}

void SuspendController::Suspend() {
  SetSuspended(true);
  suspensionTime = 0;
  music->Stop();
}

void SuspendController::Finish() {
  if (!suspended) return;
  SetSuspended(false);
  music->PlayMusicClip();
}

void SuspendController::SetSuspended(bool isSuspended) {
  suspended = isSuspended;
  speedBoost->SetDurationTimerSuspended(isSuspended);
  rainbowBoost->SetDurationTimerSuspended(isSuspended);
}

void SuspendController::Update(float delta) {
  if (!suspended) return;
  suspensionTime += delta;
  if (suspensionTime < MaxSuspensionTime) return;
  events->ReceiveEvent("Ads_SuspensionSystem_ResumedBecauseOfTimeout");
  Finish();
}
