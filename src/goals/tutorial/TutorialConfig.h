#pragma once
#include "goals/tutorial/TutorialManager.h"

// ITutorialManager, and the ITutorialUIOverlay that the screens look for.
class TutorialConfig final : public Config {
 public:
  void Configure(Context& context) override;
};

// Part of the session's start: after playfield and economy, before the player can do anything.
class StartTutorialCommand {
 public:
  void Execute() { tutorial->Start(); }

 private:
  Inject<TutorialManager> tutorial;
};
