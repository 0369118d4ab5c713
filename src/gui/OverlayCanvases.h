#pragma once
#include "architecture/CanvasMV.h"
#include "engine/Controls.h"

// Canvases that the GUI manager keeps for itself, with little logic of their own.

// For canvases that only show a context: the HUD, and screens without a view model of their own.
class DefaultMV final : public CanvasMV {
 public:
  void ModelUpdate(float) override {}
};

// Keeps the player waiting for an answer from outside, but not for ever.
class LoadingIndicatorScreenMV final : public CanvasMV {
 public:
  void ModelUpdate(float deltaTime) override;
  // Of two times the longer one counts.
  void SetTimer(float seconds);
  Signal<> TimerFinished;

 private:
  float waitingTime = -1;
  bool isTimerRunning = false;
};

// A shade over the playfield that takes all touches while it is active.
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
