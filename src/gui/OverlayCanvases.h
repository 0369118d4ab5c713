#pragma once
#include "architecture/CanvasMV.h"
#include "engine/Controls.h"

// Canvases with little logic that the GUI manager owns.

// The view model of canvases that only show a context: the HUD, and screens without their own view model.
class DefaultMV final : public CanvasMV {
 public:
  void ModelUpdate(float) override {}
};

// Shown while the player waits for an external answer. Sends `TimerFinished` when the time is over.
class LoadingIndicatorScreenMV final : public CanvasMV {
 public:
  void ModelUpdate(float deltaTime) override;
  // Sets the time until `TimerFinished`, unless the remaining time is longer.
  void SetTimer(float seconds);
  Signal<> TimerFinished;

 private:
  float waitingTime = -1;
  bool isTimerRunning = false;
};

// A dark layer over the playfield that takes all touches while it is active.
class OverlayBlockerMV final : public CanvasMV {
 public:
  void Describe(Members& m) override { m("canvasGroup", canvasGroup); }
  void Created() override { Show(); }
  void ModelUpdate(float deltaTime) override;
  bool active = false;

 private:
  void Show();
  CanvasGroup* canvasGroup = nullptr;
  float alpha = 0;
};
