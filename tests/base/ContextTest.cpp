/*
 * Checks the dependency container, its signals and the commands that signals run. The container
 * tests build small graphs, some of them cyclic, and look at when members are filled, which
 * objects are shared and what a failure leaves behind. The command tests record their progress in
 * one global string, which has to be cleared first because it outlives each test. The signal tests
 * need no container and drive Signal directly.
 */
#include <gtest/gtest.h>

#include <stdexcept>

#include "base/Context.h"

namespace {

enum class Kind { None, Airport };
struct ISegment {
  virtual ~ISegment() = default;
  virtual int Lanes() const = 0;
};
struct AirportSegment final : ISegment {
  int Lanes() const override { return 3; }
};
struct StartSignal : Signal<> {};
struct TickSignal : Signal<int> {};
// The flag makes two child contexts of one parent get the same instance. TickSignal lacks it, so
// each of them gets its own.
struct PopupSignal : Signal<> {
  static constexpr bool shared = true;
};

struct Economy;
struct Profile {
  Inject<Economy> economy;
  bool complete = false;
  // Defined below Economy, because the body reads a member of a type that is still incomplete
  // here.
  void PostConstruct();
};
struct Economy {
  Inject<Profile> profile;
  Inject<ISegment, Kind::Airport> own;
  bool complete = false;
  // Becomes true only if the profile was already injected and its back reference points at this
  // very object, so one flag covers both the order and the identity.
  void PostConstruct() { complete = profile->economy.Get() == this; }
};
void Profile::PostConstruct() { complete = economy->own->Lanes() == 3; }

TEST(Context, FillsCyclesBeforeAnyPostConstruct) {
  Context context;
  context.Bind<Economy>().To<Economy>().AsSingleton();
  context.Bind<Profile>().To<Profile>().AsSingleton();
  context.Bind<ISegment>(Kind::Airport).To<AirportSegment>();
  EXPECT_TRUE(context.Get<Economy>()->complete);
  EXPECT_TRUE(context.Get<Profile>()->complete);
  // Without AsSingleton the binding makes a new object for each request. Both results live until
  // the comparison is done, so their addresses can't coincide by reuse.
  EXPECT_NE(context.Get<ISegment>(Kind::Airport), context.Get<ISegment>(Kind::Airport));
  // The kind is part of the key: the binding for Airport doesn't answer a request without a kind.
  EXPECT_THROW(context.Get<ISegment>(), std::runtime_error);
}

TEST(Context, AFailedGraphLeavesNothingHalfMade) {
  Context context;
  context.Bind<Economy>().To<Economy>().AsSingleton();
  context.Bind<Profile>().To<Profile>().AsSingleton();
  // Economy needs the Airport segment, which has no binding yet. Once it is bound, the same
  // context must be able to build the whole cycle.
  EXPECT_THROW(context.Get<Economy>(), std::runtime_error);
  context.Bind<ISegment>(Kind::Airport).To<AirportSegment>();
  EXPECT_TRUE(context.Get<Profile>()->complete);
  EXPECT_TRUE(context.Get<Economy>()->complete);
}

struct Vault;
struct Alarm {
  Inject<Vault> vault;
  bool complete = false;
  void PostConstruct() { complete = true; }
};
struct Vault {
  // Static, because the count must outlive the object of a single attempt.
  static inline int attempts = 0;
  Inject<Alarm> alarm;
  Inject<TickSignal> ticks;
  Connection heard;
  bool complete = false;
  void PostConstruct() {
    heard = ticks->Add([](int) {});
    // Attempts 1 and 2 throw and attempt 3 succeeds. The test uses up the first two by asking once
    // for each end of the cycle, so Alarm is refused too, although its own PostConstruct doesn't
    // throw.
    if (++attempts < 3) throw std::runtime_error("the key is missing");
    complete = true;
  }
};

TEST(Context, WhatFailsToStartIsNotHandedOut) {
  Context context;
  context.Bind<Alarm>().To<Alarm>().AsSingleton();
  context.Bind<Vault>().To<Vault>().AsSingleton();
  EXPECT_THROW(context.Get<Vault>(), std::runtime_error);
  EXPECT_THROW(context.Get<Alarm>(), std::runtime_error);
  const auto vault = context.Get<Vault>();
  EXPECT_TRUE(vault->complete && vault->alarm->complete);
  EXPECT_EQ(context.Get<Alarm>()->vault.Get(), vault.get());
}

TEST(Context, SharesWhatIsMeantToBeShared) {
  Context shared;
  Context loading(&shared);
  Context playfield(&shared);
  // The playfield has no binding of its own and reaches this singleton through the common parent.
  loading.Bind<ISegment>().To<AirportSegment>().AsSingleton().CrossContext();
  EXPECT_EQ(playfield.Get<ISegment>(), loading.Get<ISegment>());
  EXPECT_EQ(playfield.Get<PopupSignal>(), loading.Get<PopupSignal>());
  EXPECT_NE(playfield.Get<TickSignal>(), loading.Get<TickSignal>());
}

std::string steps;
CommandToken waiting;
struct First {
  void Execute() { steps += "1"; }
};
struct Waits {
  // The sequence goes on only when the token is released. Moving it into the global keeps it alive
  // after Execute returns.
  void Execute(CommandToken token) {
    steps += "2";
    waiting = std::move(token);
  }
};
struct Breaks {
  void Execute() {
    steps += "3";
    throw std::runtime_error("broken");
  }
};
struct Never {
  void Execute() { steps += "4"; }
};
struct Counts {
  void Execute(int amount) { steps += std::to_string(amount); }
};

TEST(Commands, ASequenceWaitsAndEndsWithAFailure) {
  steps.clear();
  std::string failed;
  Context context;
  context.commandFailed = [&](std::string_view command, const std::exception&) { failed = command; };
  // The first dispatch stops at "12". The release runs Breaks, whose exception ends the sequence
  // before Never can add "4". Once removes the mapping even though the run failed, so the second
  // dispatch adds nothing.
  context.OnSignal<StartSignal>().Run<First, Waits, Breaks, Never>().InSequence().Once();
  context.Get<StartSignal>()->Dispatch();
  EXPECT_EQ(steps, "12");
  waiting.Release();
  EXPECT_EQ(steps, "123");
  EXPECT_EQ(failed, "Breaks");
  context.Get<StartSignal>()->Dispatch();
  EXPECT_EQ(steps, "123");
}

TEST(Commands, GetTheSignalsArgumentsAndDieWithTheirContext) {
  steps.clear();
  {
    Context context;
    // Counts takes the dispatched 7 and First takes no argument, which gives "71". Waits then adds
    // "2".
    context.OnSignal<TickSignal>().Run<Counts, First>();
    context.OnSignal<StartSignal>().Run<Waits, Never>().InSequence();
    context.Get<TickSignal>()->Dispatch(7);
    context.Get<StartSignal>()->Dispatch();
  }
  // The token outlives its context. Releasing it must not run Never, which would add "4".
  waiting.Release();
  EXPECT_EQ(steps, "712");
}

struct ModuleConfig final : Config {
  Inject<TickSignal> tick;
  // Yields "c" only if the injected signal was filled before this call and is the one that the
  // context hands out.
  void Configure(Context& context) override { steps += tick.Get() == context.Get<TickSignal>().get() ? "c" : "?"; }
  void UnConfigure() override { steps += "u"; }
};

TEST(Context, ConfiguresEachModuleOnce) {
  steps.clear();
  Context context;
  for (int i = 0; i < 2; ++i) context.AddConfig<ModuleConfig>();
  EXPECT_EQ(steps, "c");
  // The second removal does nothing, just like the second addition above. After a removal the
  // module can be configured again.
  for (int i = 0; i < 2; ++i) context.RemoveConfig<ModuleConfig>();
  EXPECT_EQ(steps, "cu");
  context.AddConfig<ModuleConfig>();
  EXPECT_EQ(steps, "cuc");
}

TEST(Signal, SurvivesListenersThatComeGoAndDestroyIt) {
  auto signal = std::make_unique<Signal<int>>();
  std::string heard;
  Connection late;
  Connection second;
  Connection first = signal->Add([&](int) {
    // During the first dispatch this listener removes the next one, which is then skipped, and
    // adds another, which is heard only from the following dispatch on. That leaves "a".
    heard += "a";
    second.Disconnect();
    late = signal->Add([&](int) { heard += "c"; });
  });
  second = signal->Add([&](int) { heard += "b"; });
  signal->Dispatch(1);
  EXPECT_EQ(heard, "a");
  // The assignment drops the old listener, so no second "a" follows. The order is now late, this
  // one, last: "c" is added, the signal is destroyed in the middle of its dispatch, and "d" is not
  // reached.
  first = signal->Add([&](int) { signal.reset(); });
  Connection last = signal->Add([&](int) { heard += "d"; });
  signal->Dispatch(1);
  EXPECT_EQ(heard, "ac");
  EXPECT_FALSE(last);
}

TEST(Signal, ForgetsFormerListenersWithoutADispatch) {
  Signal<> signal;
  const auto kept = std::make_shared<int>();
  // Each connection ends with its iteration and so removes its listener. The limit of 10 tolerates
  // a few copies of the pointer that are still held, but not one for each of the 1000 rounds.
  for (int i = 0; i < 1000; ++i) Connection screen = signal.Add([kept] {});
  EXPECT_LT(kept.use_count(), 10);
}

}  // namespace
