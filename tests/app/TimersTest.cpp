#include "architecture/ItemsFixture.h"
#include "runtime/timers/TimerController.h"
#include "runtime/timers/TimersConfig.h"
#include "standins/Frames.h"

namespace {

class Timers : public ItemsFixture {
 protected:
  Timers() {
    context.Bind<IUpdateController>().ToValue(frames);
    context.AddConfig<TimersConfig>();
    connections += context.Get<TimerStartedTimerComponentItemSignal>()->Add([this](TimerComponentItem*) { ++started; });
    connections += context.Get<TimerElapsedTimerComponentItemSignal>()->Add([this](TimerComponentItem* ended) {
      elapsed.push_back(ended->id);
      // Runs while the controller is still announcing, so a test can change timers in the middle
      // of a frame.
      if (whenElapsed) whenElapsed(*ended);
    });
  }
  TimerComponentItem& BookTimer() {
    return *dynamic_cast<EntityItem&>(*controller->Book(booster->id, 1)[0]).GetEntityComponent<TimerComponentItem>();
  }
  void Run(const TimerStartParameters& parameters) { start->Dispatch(parameters); }
  std::vector<int64_t> FrameAt(int64_t now) {
    clock.SetTicks(now);
    elapsed.clear();
    frames.frame.Dispatch(0.01f);
    return elapsed;
  }

  StandInFrames frames;
  Connections connections;
  int started = 0;
  std::vector<int64_t> elapsed;
  std::function<void(TimerComponentItem&)> whenElapsed;
  // Initialised before the constructor body, so the signal is fetched before TimersConfig is
  // added.
  std::shared_ptr<TimerStartTimerComponentSignal> start = context.Get<TimerStartTimerComponentSignal>();
};

using Ids = std::vector<int64_t>;

TEST_F(Timers, RunForTheirDurationOrAsTold) {
  Start();
  TimerComponentItem& item = BookTimer();
  struct Case {
    float duration;
    int64_t startOverride, elapseOverride, expectedStart, expectedElapse;
    int started;
  };
  // An override of 0 means none. 30 seconds are 300,000,000 ticks, added to the start at 5000.
  // Durations are rounded to milliseconds, so 0.4 ms become 0. A start at 9000 is still to come
  // and isn't announced. A duration too long for the type ends at its maximum instead of
  // overflowing.
  const Case cases[] = {
      {30, 0, 0, 5000, 300'005'000, 1},
      {0.0004f, 0, 0, 5000, 5000, 1},
      {0.0625f, 0, 0, 5000, 635'000, 1},  // 62.5 ms count as 63
      {30, 9000, 0, 9000, 300'009'000, 0},
      {30, 4000, 4500, 4000, 4500, 1},
      {3e38f, 0, 0, 5000, std::numeric_limits<int64_t>::max(), 1},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.duration);
    timer->duration = c.duration;
    // Starting a timer has to clear this mark.
    item.isMarkedFinished = true;
    started = 0;
    Run({&item, c.startOverride, c.elapseOverride});
    EXPECT_EQ(item.startedTime, c.expectedStart);
    EXPECT_EQ(item.elapseTime, c.expectedElapse);
    EXPECT_EQ(started, c.started);
    EXPECT_FALSE(item.isMarkedFinished);
  }
}

TEST_F(Timers, ElapseOnceInTheFirstFrameAfterTheirTime) {
  Start();
  TimerComponentItem& first = BookTimer();
  TimerComponentItem& second = BookTimer();
  Run({&first, 0, 6000});
  Run({&second, 5500, 7000});
  // The timers are already running, so the controller has to find them when it is initialised.
  context.Make<InitializeTimerControllerCommand>()->Execute();
  EXPECT_EQ(FrameAt(5999), Ids());
  EXPECT_EQ(FrameAt(8000), (Ids{first.id, second.id}));
  EXPECT_EQ(FrameAt(9000), Ids());
  Run({&first, 0, 9500});
  // The frame at exactly the elapse time counts, and a timer that was started again can elapse
  // again.
  EXPECT_EQ(FrameAt(9500), Ids{first.id});
}

TEST_F(Timers, AreAnnouncedOnceEvenIfStoredBoostersTakeTheirMarkBack) {
  Start();
  TimerComponentItem& stored = BookTimer();
  // The mark alone can't tell the controller that a timer was announced, because this listener
  // clears it. Only a new start makes it elapse again.
  whenElapsed = [](TimerComponentItem& timer) { timer.isMarkedFinished = false; };
  context.Get<TimerController>()->Initialize();
  EXPECT_EQ(FrameAt(6000), Ids{stored.id});
  EXPECT_EQ(stored.elapseTime, 6000);
  EXPECT_EQ(FrameAt(6001), Ids());
  whenElapsed = nullptr;
  Run({&stored, 0, 7000});
  EXPECT_EQ(FrameAt(7000), Ids{stored.id});
}

TEST_F(Timers, ThatAListenerExtendsOrRemovesDoNotElapse) {
  Start();
  TimerComponentItem* all[] = {&BookTimer(), &BookTimer(), &BookTimer()};
  for (TimerComponentItem* item : all) Run({item, 0, 6000});
  // All three are due in the same frame. The first one's listener changes the other two before
  // their turn, so the controller has to look at each again just before announcing it.
  whenElapsed = [&](TimerComponentItem&) {
    Run({all[1], 0, 9000});
    items->RemoveOrArchive(*all[2]->Entity(), 6000);
  };
  context.Get<TimerController>()->Initialize();
  EXPECT_EQ(FrameAt(6000), Ids{all[0]->id});
  EXPECT_EQ(FrameAt(9000), Ids{all[1]->id});
}

}  // namespace
