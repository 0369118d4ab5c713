/*
 * Turns a request to start a timer into absolute start and end ticks, which TimerProxy stores and
 * announces, and binds the services that do so.
 */
#include "runtime/timers/TimersConfig.h"

#include "architecture/items/Entities.h"
#include "base/Numbers.h"
#include "runtime/timers/TimerController.h"

namespace {

class TimerStartTimerComponentCommand {
 public:
  void Execute(const TimerStartParameters& parameters) {
    TimerComponentItem& timer = *parameters.timer;
    const int64_t start = parameters.startTimeOverride != 0 ? parameters.startTimeOverride : clock->Ticks();
    // The end counts from the chosen start, not from now: start 1000 and a duration of 50 ticks
    // give 1050. The saturating sum keeps a huge duration from wrapping into the past.
    const int64_t elapse = parameters.elapseTimeOverride != 0
                               ? parameters.elapseTimeOverride
                               : AddSaturating(start, TicksOf(timer.Definition()->duration));
    proxy->StartTimer(timer, start, elapse);
  }

 private:
  Inject<IClock> clock;
  Inject<TimerProxy> proxy;
};

}  // namespace

void TimersConfig::Configure(Context& context) {
  context.Bind<TimerProxy>().To<TimerProxy>().AsSingleton();
  context.Bind<TimerController>().To<TimerController>().AsSingleton();
  context.OnSignal<TimerStartTimerComponentSignal>().Run<TimerStartTimerComponentCommand>();
}
