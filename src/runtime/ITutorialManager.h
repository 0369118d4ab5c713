#pragma once
#include "base/Signal.h"
#include "states/Enumerations.h"

// How far a new player has been led. Features hold back until the tutorial reaches them:
//
//   if (tutorial->GetState() < TutorialState::CranePurchase) return;
class ITutorialManager {
 public:
  virtual ~ITutorialManager() = default;

  virtual TutorialState GetState() const = 0;  // TutorialState::None until there is a profile
  bool IsTutorialComplete() const { return GetState() >= TutorialState::Completed; }
  // Returns true when the player can use the whole main view, and all that its buttons lead to.
  bool IsHudUnlocked() const { return GetState() >= TutorialState::SpeedBooster; }

  virtual void ForceComplete() = 0;
};

// A step of the tutorial begins. When several steps are fulfilled at once, the signal of the last one comes first: ask
// ITutorialManager for the present state.
struct TutorialStateChangedSignal : Signal<TutorialState> {};
