/*
 * Declares a controller that is given a root object, takes frame time and GUI input through
 * private methods, and offers a float signal to which other code can subscribe.
 */
#pragma once
#include "app/FrameUpdateAgent.h"
#include "architecture/ContextSignals.h"
#include "configuration/IConfigurationManager.h"
#include "playfield/input/IInputModel.h"
#include "runtime/IAdsController.h"

// Drives the loading sequence, only while the initialization context is live.
class LoadingUpdateController {
 public:
  void Initialize(SceneObject& root);
  Signal<float> Updated;

 private:
  void Update(float delta);
  void ReadInput(float delta);

  Inject<ContextEnableSignal> enabledSignal;
  Inject<ContextDisableSignal> disabledSignal;
  Inject<IConfigurationManager> configuration;
  Inject<IAdsController> ads;
  Inject<IInputModel> input;
  Inject<NewInputSignal, ViewChannel::Gui> guiInput;

  Handle<FrameUpdateAgent> agent;
  Connections connections;
  // Starts as false, so the controller doesn't count as live until something sets it.
  bool enabled = false;
};
