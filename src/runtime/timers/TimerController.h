#pragma once
#include "architecture/items/IItemManager.h"
#include "engine/Clock.h"
#include "runtime/IUpdateController.h"
#include "runtime/timers/TimerSignals.h"

// Starts and ends the timers of items, and announces both.
class TimerProxy {
 public:
  void StartTimer(TimerComponentItem& timer, int64_t startTime, int64_t elapseTime);
  void ElapseTimer(TimerComponentItem& timer);

 private:
  Inject<IClock> clock;
  Inject<TimerStartedTimerComponentItemSignal> started;
  Inject<TimerElapsedTimerComponentItemSignal> elapsed;
};

// Ends the timers that are due, in each frame.
class TimerController {
 public:
  // Must be called when the player's items exist.
  void Initialize();

 private:
  void ElapseTimers();

  Inject<IClock> clock;
  Inject<IUpdateController> updates;
  Inject<IItemManager> items;
  Inject<TimerProxy> proxy;
  Connection frames;
};

// Part of the session's start
class InitializeTimerControllerCommand {
 public:
  void Execute() { controller->Initialize(); }

 private:
  Inject<TimerController> controller;
};
