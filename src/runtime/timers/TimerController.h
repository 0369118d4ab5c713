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

// Ends in each frame the timers whose time has come.
class TimerController {
 public:
  // Once the player's items are there.
  void Initialize();

 private:
  void ElapseTimers();

  Inject<IClock> clock;
  Inject<IUpdateController> updates;
  Inject<IItemManager> items;
  Inject<TimerProxy> proxy;
  Connection frames;
};

// A step of the session's start.
class InitializeTimerControllerCommand {
 public:
  void Execute() { controller->Initialize(); }

 private:
  Inject<TimerController> controller;
};
