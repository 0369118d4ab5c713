#include "EconomyFixture.h"
#include "economy/BoosterSignals.h"
#include "economy/IRainbowBoostManager.h"
#include "runtime/IAdsController.h"
#include "standins/Tutorial.h"

namespace {

struct Cinema final : IAdsController {
  bool IdleGainsBlockActive() const override { return false; }
  void Initialize() override {}
  void ForceFetch() override {}
  bool GetRVAvailable(RVContext) override { return true; }
  void ShowRV(RVContext, std::function<void(RVResult)>) override {}
  void Update(float) override {}
};

class SpeedBoostTest : public EconomyFixture {
 protected:
  SpeedBoostTest() {
    context.Bind<IAdsController>().ToValue(cinema);
    context.Bind<ITutorialManager>().ToValue(tutorial);
    context.Bind<ISubscriptionsController>().ToValue(membership);
    Start();
    boost = context.Get<ISpeedBoostManager>();
    rainbow = context.Get<IRainbowBoostManager>();
  }
  void Pass(int seconds) {
    clock.SetTicks(clock.Ticks() + seconds * IClock::ticksPerSecond);
    frames.frame.Dispatch(float(seconds));
  }

  Cinema cinema;
  StandInTutorial tutorial;
  StandInMembership membership;
  std::shared_ptr<ISpeedBoostManager> boost;
  std::shared_ptr<IRainbowBoostManager> rainbow;
};

TEST_F(SpeedBoostTest, EachLocationHasItsOwnAndBothKindsRunSideBySide) {
  Send<StartSpeedBoosterSignal>();
  Pass(80);
  Send<StartSpeedBoosterSignal>();
  EXPECT_EQ(boost->SpeedBoostSecondsLeft(), 280);
  EXPECT_FALSE(rainbow->IsSpeedBoosted());
  locations.index = 2;
  EXPECT_FALSE(boost->IsSpeedBoosted());
  Send<StartRainbowBoosterSignal>();
  EXPECT_EQ(rainbow->SpeedBoostSecondsLeft(), 180);
  locations.index = 1;
  EXPECT_EQ(boost->SpeedBoostSecondsLeft(), 280);
  EXPECT_FALSE(rainbow->IsSpeedBoosted());
  Pass(280);
  EXPECT_FALSE(boost->IsSpeedBoosted());
  EXPECT_FALSE(boost->IsBoostInactive());  // only the free boosts of members are followed by a pause
}

TEST_F(SpeedBoostTest, MembersWaitBetweenTheirFreeOnes) {
  membership.speed = 1;
  Send<StartSpeedBoosterSignal>();
  Pass(100);
  Send<StartSpeedBoosterSignal>();
  EXPECT_EQ(boost->SpeedBoostSecondsLeft(), 80);

  locations.index = 2;  // leaving the location doesn't end its boost
  Pass(1);
  EXPECT_FALSE(boost->IsBoostInactive());
  locations.index = 1;
  Pass(1);
  boost->SetDurationTimerSuspended(true);
  Pass(100);
  EXPECT_FALSE(boost->IsBoostInactive());
  boost->SetDurationTimerSuspended(false);
  Pass(0);
  EXPECT_EQ(boost->BoostInactivitySecondsLeft(), 60);
  Pass(59);
  EXPECT_TRUE(boost->IsBoostInactive());
  Pass(1);
  EXPECT_FALSE(boost->IsBoostInactive());

  locations.index = 0;  // both the old hubs and the event's island have index 0
  Send<StartSpeedBoosterSignal>();
  Pass(1);
  locations.type = LocationType::Event;
  Pass(1);
  EXPECT_FALSE(boost->IsBoostInactive());
}

}  // namespace
