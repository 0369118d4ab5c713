#pragma once
#include "app/AppController.h"
#include "app/Facades.h"
#include "app/FrameUpdateAgent.h"
#include "configuration/ILocalizationController.h"

// Loads the game, starts the session, and removes the loading screen when the playfield has been drawn.
class LoadApplicationCommand {
 public:
  static constexpr int FrameCountToWaitBeforeSwitchingToPlayfield = 2;
  void Execute(CommandToken token);

 private:
  void StartSession();
  void OfferNewStart();

  Inject<AppController> application;
  Inject<ILocalizationController> localization;
  Inject<InitializationFacade> initialization;
  Inject<PlayFieldFacade> playfield;
  Inject<ReloadGameSignal> reload;
  Inject<SceneObject, ContextElement::ContextView> contextView;

  CommandToken running;
  Connection frames;
  int framesBeforeSwitching = 0;
};
