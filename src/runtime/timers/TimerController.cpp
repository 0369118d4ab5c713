#include "runtime/timers/TimerController.h"

#include "architecture/items/Entities.h"

namespace {

// A stored booster clears isMarkedFinished of its timer, which was never started. Such a timer is still announced only
// once.
bool IsDue(const TimerComponentItem& timer, int64_t now) {
  const bool wasAnnouncedUnset = timer.startedTime <= 0 && timer.elapseTime != 0;
  return !timer.isMarkedFinished && timer.IsElapsed(now) && !wasAnnouncedUnset;
}

}  // namespace

void TimerProxy::StartTimer(TimerComponentItem& timer, int64_t startTime, int64_t elapseTime) {
  timer.isMarkedFinished = false;
  timer.startedTime = startTime;
  timer.elapseTime = elapseTime;
  if (timer.IsStarted(clock->Ticks())) started->Dispatch(&timer);
}

void TimerProxy::ElapseTimer(TimerComponentItem& timer) {
  if (timer.elapseTime == 0) timer.elapseTime = clock->Ticks();
  timer.isMarkedFinished = true;
  elapsed->Dispatch(&timer);
}

void TimerController::Initialize() {
  frames = updates->Register([this](float) { ElapseTimers(); });
}

void TimerController::ElapseTimers() {
  const int64_t now = clock->Ticks();
  std::vector<TimerComponentItem*> due;
  for (TimerComponentItem* timer : items->GetItems<TimerComponentItem>())
    if (IsDue(*timer, now)) due.push_back(timer);
  // A listener may restart or remove another timer that is due.
  for (TimerComponentItem* timer : due)
    if (IsDue(*timer, now) && items->GetItem(timer->id) == timer) proxy->ElapseTimer(*timer);
}
