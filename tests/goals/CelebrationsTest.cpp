#include "economy/PurchaseResult.h"
#include "goals/Celebrations.h"
#include "hud/HudFixture.h"

namespace {

using Sounds = std::vector<std::string>;

struct CelebrationsTest : HudFixture {
  CelebrationsTest() {
    SaveTrucks(1, 2);
    SaveTrucks(2, 2);
    Start();
    Switch(LocationType::Generic, 1);
    context.Bind<IEconomySignals>().ToValue(earnings);
    context.Bind<Celebrations>().To<Celebrations>().AsSingleton();
    // Creates the singleton, which must exist before the first signal is sent in order to hear it.
    context.Get<Celebrations>();
  }
  void Finish(QuestDefinition& definition) {
    auto& quest = items->Create<QuestItem>(&definition);
    // The new state is set before the signal goes out, because the signal itself carries just the
    // old one.
    quest.state = QuestItem::QuestState::Yield;
    Send<QuestStateChangedSignal>(quest, QuestItem::QuestState::Running);
  }
  void Take(PurchaseType type) { earnings.OfferExecuted.Dispatch({.purchaseType = type}); }
  IEconomySignals earnings;
};

TEST_F(CelebrationsTest, EachKindOfFeatIsHeardOnceInASecond) {
  QuestDefinition& contract = context.Get<IShortTermContractsProxy>()->GetContractDefinition();
  auto* quest = catalogue->GetDefinition<QuestDefinition>("Tropical.Island.Event.Quest1");
  for (int i = 0; i < 2; ++i) {
    Finish(contract);
    Finish(*quest);
    Send<SkillPurchasedSignal>();
    Take(PurchaseType::DailyRewards);
    Take(PurchaseType::InAppShopMain);
    Send<BirdCaughtSignal>();
    // The second round comes 0.9 seconds after the first, within the same second, and so stays
    // silent.
    time.realSeconds += 0.9;
  }
  const Sounds once = {"Sound/ContractDone", "Sound/QuestDone", "Sound/SkillLearned", "Sound/Present",
                       "Sound/BirdCaught"};
  EXPECT_EQ(clips.played, once);
  Take(PurchaseType::WatchAds);
  EXPECT_EQ(clips.played.size(), once.size() + 1);
  // More than a second passes, so the silence of LeaderBoard can't be due to the limit.
  time.realSeconds += 1.1;
  Send<OpenContractChallengeMenuSignal>(ContractChallengeMenuType::LeaderBoard);
  EXPECT_EQ(clips.played.size(), once.size() + 1);
  Send<OpenContractChallengeMenuSignal>(ContractChallengeMenuType::CollectReward);
  EXPECT_EQ(clips.played.size(), once.size() + 2);
  for (const std::string& clip : once) EXPECT_TRUE(assets.Find(clip, ".wav")) << clip;
}

TEST_F(CelebrationsTest, ANewPlaceIsShownWhereThePlayerIs) {
  Send<SegmentUnlockedSignal>(Find(SegmentType::TruckLoadingArea, 2));
  frames.frame.Dispatch(0.5f);
  EXPECT_TRUE(camera.shown.empty());
  Send<SegmentUnlockedSignal>(Find(SegmentType::TruckLoadingArea, 1));
  frames.frame.Dispatch(0.5f);
  EXPECT_EQ(camera.shown, (std::vector<std::pair<SegmentType, int>>{{SegmentType::TruckLoadingArea, 1}}));
  // One sound for two signals: the place in the other location was silent as well.
  EXPECT_EQ(sounds.played, Sounds{"crane"});
}

}  // namespace
