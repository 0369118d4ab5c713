#pragma once
#include "runtime/ITutorialManager.h"

// The tutorial is at the step `state`: its own variable, or one that the test keeps.
struct StandInTutorial final : ITutorialManager {
  StandInTutorial() : state(own) {}
  explicit StandInTutorial(TutorialState& kept) : state(kept) {}
  TutorialState& state;
  TutorialState GetState() const override { return state; }
  void ForceComplete() override { state = TutorialState::Completed; }

 private:
  TutorialState own = TutorialState::Completed;
};
