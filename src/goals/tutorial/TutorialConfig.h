#pragma once
#include "goals/tutorial/TutorialManager.h"

// Binds ITutorialManager and ITutorialUIOverlay.
class TutorialConfig final : public Config {
 public:
  void Configure(Context& context) override;
};

// Runs at the session's start, after the playfield and the economy are ready and before the player can do anything.
class StartTutorialCommand {
 public:
  void Execute() { tutorial->Start(); }

 private:
  Inject<TutorialManager> tutorial;
};
