/*
 * Passes the engine's frames on to the loading sequence: first configuration and ads, then
 * listeners of Updated, and input in the late frame. Two signals switch all of this on and off.
 */
#include "app/loading/LoadingUpdateController.h"

void LoadingUpdateController::Initialize(SceneObject& root) {
  // A second call changes nothing, so the handlers aren't connected twice.
  if (agent) return;
  agent = FrameUpdateAgent::Create(root);
  connections += agent->OnUpdate.Add([this](float delta) { Update(delta); });
  connections += agent->OnLateFrame.Add([this](float delta) { ReadInput(delta); });
  connections += enabledSignal->Add([this] { enabled = true; });
  connections += disabledSignal->Add([this] { enabled = false; });
}

void LoadingUpdateController::Update(float delta) {
  if (!enabled) return;
  configuration->Update(delta);
  ads->Update(delta);
  Updated.Dispatch(delta);
}

void LoadingUpdateController::ReadInput(float delta) {
  if (enabled) guiInput->Dispatch(input->ReadInput(delta));
}
