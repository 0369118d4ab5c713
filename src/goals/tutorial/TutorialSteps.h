#pragma once
#include "states/Enumerations.h"

class TutorialManager;
class TutorialUIOverlayManager;

// One step: what it waits for, and what it shows the player in each frame until then.
struct TutorialStep {
  TutorialState state;
  void (TutorialManager::*waitFor)();
  void (TutorialUIOverlayManager::*showHints)(float deltaTime);
};

// Before the first step and after the last one there is nothing to wait for, and nothing to show.
const TutorialStep& StepOf(TutorialState state);
