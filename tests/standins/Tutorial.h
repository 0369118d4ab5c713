#pragma once
#include "runtime/ITutorialManager.h"

// Stands at the step that the test says, or that somebody else keeps.
struct StandInTutorial final : ITutorialManager {
  StandInTutorial() : state(own) {}
  explicit StandInTutorial(TutorialState& kept) : state(kept) {}
  TutorialState& state;
  TutorialState GetState() const override { return state; }
  void ForceComplete() override { state = TutorialState::Completed; }

 private:
  TutorialState own = TutorialState::Completed;
};
