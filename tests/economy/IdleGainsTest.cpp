#include "EconomyFixture.h"
#include "architecture/items/Entities.h"
#include "economy/IIdleCashProxy.h"
#include "economy/IdleCashProxy.h"
#include "economy/IdleCashSignals.h"
#include "standins/Authentication.h"
#include "standins/BuildingBooster.h"
#include "standins/Videos.h"

namespace {

constexpr int64_t second = IClock::ticksPerSecond;
constexpr int64_t longest = 7200;  // seconds; longer absences aren't paid any further

// Earns 600 soft currency a minute, which is 10 a second, and nothing of other currencies.
struct Crew final : StandInIdleEconomy {
  bool works = true;
  float perMinute = 600;
  float hotels = 0;
  bool IdleGainsEnabled() const override { return works; }
  float GetResourceGainPerIdleMinute(const ResourceDefinition& currency) const override {
    return currency.name == "Currency.Soft" ? perMinute : 0;
  }
  float HotelBonusPerMinute() const override { return hotels; }
  int64_t MaxIdleTimeSpan() const override { return longest * second; }
};

struct Boosters final : StandInBoosters {
  std::vector<std::pair<EntityItem*, float>> running;
  // Ignores both times and returns the whole list. How much of the absence a booster covers has to
  // come from its timer.
  std::vector<EntityItem*> GetRunningBoosters(int64_t, int64_t) const override {
    std::vector<EntityItem*> items;
    for (const auto& [item, factorOfItem] : running) items.push_back(item);
    return items;
  }
  bool IsBoosterOf(const EntityDefinition&, const ResourceDefinition& currency) const override {
    return currency.name == "Currency.Soft";
  }
  // Finds the factor by definition, so two boosters of one definition would share a factor.
  // AddBooster avoids that by skipping definitions that already have an item.
  float GetBoostFactor(const EntityDefinition& booster) const override {
    for (const auto& [item, factorOfItem] : running)
      if (item->Definition() == &booster) return factorOfItem;
    return 0;
  }
};

// The dialogs of the platform: purchases and signing in.
struct Dialogs final : StandInStoreAdapter, StandInAuthentication {};

class IdleGainsTest : public EconomyFixture {
 protected:
  IdleGainsTest() {
    context.Bind<IIdleEconomyManager>().ToValue(crew);
    context.Bind<IAdsController>().ToValue(videos);
    context.Bind<IInAppStoreAdapter, IAuthenticationController>().ToValue(dialogs);
    context.Bind<IBoosterProxy>().ToValue(running);
    context.Bind<ISuperBuildingBoosterProxy>().ToValue(buildings);
  }
  void SetUp() override {
    Start();
    chain = context.Get<ExecuteStartupPopupChainSignal>()->Add(
        [this](IdleTimeSource, bool blocked) { greeted += blocked ? "blocked " : "open "; });
  }
  // Adds a booster that runs during the next absence. `from` and `to` are seconds since the absence began.
  void AddBooster(int64_t absence, int64_t from, int64_t to, float factor) {
    for (EntityDefinition* definition : catalogue->GetDefinitions<EntityDefinition>()) {
      if (!definition->GetEntityComponent<BoosterComponentDefinition>() ||
          !definition->GetEntityComponent<TimerComponentDefinition>() || items->GetItem(definition))
        continue;
      Send<BookItemSignal>(definition, 1, nullptr);
      auto* booster = items->GetItem<EntityItem>(definition);
      auto* timer = booster->GetEntityComponent<TimerComponentItem>();
      // The absence ends now, so it began at the present time minus its length. A `from` of -50
      // means that the booster already ran when the player left.
      const int64_t left = clock.Ticks() - absence * second;
      timer->startedTime = left + from * second;
      timer->elapseTime = left + to * second;
      running.running.emplace_back(booster, factor);
      return;
    }
    FAIL() << "the catalogue has no unused booster left";
  }
  void ComeBackAfter(int64_t seconds) { Send<ApplicationUnPausedSignal>(seconds, IdleTimeSource::Pause); }
  IdleGainState Waiting() { return context.Get<IIdleCashProxy>()->CurrentIdleGain(*soft); }

  Crew crew;
  StandInVideos videos;
  Dialogs dialogs;
  Boosters running;
  StandInBuildingBooster buildings;
  Connection chain;
  std::string greeted;
};

TEST_F(IdleGainsTest, ArePaidForTheLongestAbsenceAndAddUpUntilTheyAreCollected) {
  // 11 seconds are too short to be paid or to start the popup chain. 12 seconds, further down, are
  // enough.
  ComeBackAfter(11);
  EXPECT_EQ(Waiting().AccumulatedGains, 0);
  EXPECT_EQ(greeted, "");
  ComeBackAfter(-86400);
  EXPECT_EQ(Waiting().IdleTime, 0);
  // Without earnings the chain starts as blocked, and the 3600 seconds aren't added to the idle
  // time either.
  crew.perMinute = 0;
  ComeBackAfter(3600);
  crew.perMinute = 600;
  ComeBackAfter(12);
  EXPECT_EQ(Waiting().AccumulatedGains, 120);
  // Three days are cut to 7200 seconds, which add 7200 * 10 = 72000 to the 120 already waiting.
  ComeBackAfter(3 * 86400);
  EXPECT_EQ(Waiting().AccumulatedGains, 120 + 72000);
  EXPECT_EQ(Waiting().IdleTime, (12 + longest) * second) << "the popup names the time that is paid";
  EXPECT_EQ(greeted, "blocked open open ");

  const int64_t before = Money(soft);
  Send<ProcessIdleGainsSignal>(*soft, true);
  Send<ProcessIdleGainsSignal>(*soft, true);
  EXPECT_EQ(Money(soft) - before, 2 * 72120);
}

TEST_F(IdleGainsTest, AreNotPaidForVideosAndOtherDialogsOrWithoutACrew) {
  videos.justWatched = true;
  ComeBackAfter(60);
  videos.justWatched = false;
  dialogs.isSigningIn = true;
  ComeBackAfter(60);
  dialogs.isSigningIn = false;
  // In frame 160 a purchase from frame 100 is 60 frames old and still prevents the payment. For
  // the last case it is made one frame older, and the crew stops working.
  time.frame = 160;
  dialogs.lastPurchase = 100;
  ComeBackAfter(60);
  dialogs.lastPurchase = 99;
  crew.works = false;
  ComeBackAfter(60);
  EXPECT_EQ(Waiting().AccumulatedGains, 0);
  EXPECT_EQ(greeted, "blocked blocked blocked blocked ");
}

TEST_F(IdleGainsTest, GrowWithTheBoostersThatRanMeanwhile) {
  struct Case {
    std::vector<std::array<int, 3>> boosters;  // from, to, factor
    int64_t gain;                              // added to the gain without boosters
  };
  // 1000 seconds earn 10000. A booster of factor 2 adds the same again for the time it covers, and
  // the first one is cut to the 1000 seconds of the absence. Factors of boosters that run together
  // add up: (2 + 3 - 1) * 10000 = 40000. The last two boosters meet at 300 seconds and add 3000 +
  // 7000.
  for (const Case& each : {Case{{{-50, 5000, 2}}, 10000}, Case{{{0, 500, 2}}, 5000},
                           Case{{{0, 1000, 2}, {0, 1000, 3}}, 40000}, Case{{{0, 300, 2}, {300, 1000, 2}}, 10000}}) {
    context.Get<IIdleCashProxy>()->ResetIdleGain(*soft);
    // Frees the definitions of the previous case, which AddBooster would otherwise skip. The list
    // is cleared afterwards because it holds the pointers needed here.
    for (const auto& [item, factor] : running.running) items->RemoveOrArchive(*item, 0);
    running.running.clear();
    for (const auto& [from, to, factor] : each.boosters) AddBooster(1000, from, to, float(factor));
    ComeBackAfter(1000);
    EXPECT_EQ(Waiting().AccumulatedGains, 10000);
    EXPECT_EQ(Waiting().BoostedAccumulatedGains, each.gain);
  }
}

TEST_F(IdleGainsTest, AdvertiseWhatThePlayerCanStillBuy) {
  struct Bundle final : IOneTimeOfferProxy {
    SpecialOfferDefinition* offer = nullptr;
    bool isSold = true;
    SpecialOfferDefinition* GetOneTimeOffer(std::string_view id) const override {
      return offer->paymentIdentifier == id ? offer : nullptr;
    }
    bool FulfillsOfferRequirements(std::string_view) const override { return true; }
    bool IsOfferAvailable(std::string_view) const override { return isSold; }
  } bundle;
  bundle.offer = &Get<SpecialOfferDefinition>("tollbrook.special.bundle06");
  auto& membership = Get<SpecialOfferDefinition>("Offer.Booster.SubscriptionDoubler");
  context.Bind<IOneTimeOfferProxy>().ToValue(bundle);
  // Made after the bundle was bound, so that this proxy gets to know it.
  const auto idleCash = context.Make<IdleCashProxy>();
  // The higher priority wins. The bundle is one ahead here, and adding 2 to the membership then
  // puts that one ahead.
  bundle.offer->priority = membership.priority + 1;
  EXPECT_EQ(idleCash->AdvertisementOffer(), bundle.offer);
  membership.priority += 2;
  EXPECT_EQ(idleCash->AdvertisementOffer(), &membership);
  bundle.offer->priority = membership.priority + 1;
  bundle.isSold = false;
  EXPECT_EQ(idleCash->AdvertisementOffer(), &membership);
}

// The income of hotels already contains the building booster while the booster runs.
TEST_F(IdleGainsTest, PayBoostedHotelsUpToTheEndOfTheBooster) {
  // 60 a minute is 1 a second. The booster ended 400 seconds ago, so it covered 600 of the 1000
  // seconds. The income no longer contains it, and factor 3 adds 3 - 1 = 2 for each of those
  // seconds.
  crew.hotels = 60;
  buildings.cash = 3;
  buildings.isOver = true;
  buildings.end = clock.Ticks() - 400 * second;
  ComeBackAfter(1000);
  EXPECT_EQ(Waiting().AccumulatedGains, 10000 + 600 * 2);
  // Now the booster outlasts the absence and is already part of the income, so just the usual
  // 10000 are added to the earlier sum.
  buildings.isOver = false;
  buildings.end = clock.Ticks() + second;
  ComeBackAfter(1000);
  EXPECT_EQ(Waiting().AccumulatedGains, 20000 + 600 * 2);
}

}  // namespace
