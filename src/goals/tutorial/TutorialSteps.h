#pragma once
#include "states/Enumerations.h"

class TutorialManager;
class TutorialUIOverlayManager;

// A step of the tutorial: the function that waits for its goal, and the one that shows hints in each frame until then.
struct TutorialStep {
  TutorialState state;
  void (TutorialManager::*waitFor)();
  void (TutorialUIOverlayManager::*showHints)(float deltaTime);
};

// Returns the step of `state`. Its functions are null for None and Completed, and some steps have no hints.
const TutorialStep& StepOf(TutorialState state);
