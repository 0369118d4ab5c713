/*
 * Plays short-term contracts and the contract challenge in a running game, mainly by tapping
 * objects named by their path and looking at what the screen shows afterwards. `HaveContract`
 * skips the loading by sending the game's own signals, so that most tests can start at the step
 * they are about. Restarts are central: `ComeBack` quits the game and `Die` drops it, and both go
 * through `StartAt`, which carries the old clock over to the new game. Whatever a test fetched
 * from the game before a restart has to be fetched again after it. Payments are checked by
 * counting signals or comparing balances, often after the same request was made twice.
 */
#include "Boss.h"
#include "Contracts.h"
#include "FullHub.h"
#include "Readable.h"
#include "architecture/IPriceFormatter.h"
#include "configuration/catalogue/BookingSignals.h"
#include "economy/BoosterSignals.h"
#include "economy/EconomySignals.h"
#include "economy/IEconomyController.h"
#include "economy/PurchaseResult.h"
#include "goals/challenge/IContractChallengeProxy.h"
#include "playfield/ILocationMediator.h"
#include "playfield/PlayfieldSignals.h"
#include "profile/IProfileController.h"
#include "runtime/ScreenSignals.h"

namespace {

using enum QuestItem::QuestState;

// Returns a profile with five trucks that must be loaded by hand.
PlayerProfile YardWithoutCrane() {
  PlayerProfile profile = CreateDefaultProfile({1, "Currency.Soft", 1000}, Language::English, 1, CargoType::Green,
                                               "contracts", SystemClock().Ticks());
  profile.tutorialState = TutorialState::Completed;
  // The truck area added below is then the first segment, and a `change` function may rely on
  // finding it at `front()`.
  profile.playfieldSegmentStates.clear();
  auto area = FullTruckArea(5);
  // A cast to a reference throws if the area is of another type, so the changes below cannot be
  // skipped silently. They have to come before `area` is moved into the profile.
  auto& trucks = dynamic_cast<TruckLoadingAreaPersistentState&>(*area);
  trucks.LocationIndex = 1;
  // Puts the default crane state in place of the one that `FullTruckArea` made, which leaves the
  // loading to `LoadByHand`.
  trucks.craneState = {};
  profile.playfieldSegmentStates.push_back(std::move(area));
  return profile;
}

class Contractor : public Boss {
 public:
  // `change` runs on the finished yard just before it is saved, so it can add segments or alter
  // the existing one. As a plain function pointer it accepts only lambdas that capture nothing.
  explicit Contractor(const std::string& name, void (*change)(PlayerProfile& profile) = nullptr)
      : Boss(name, [change](const auto& data) {
          PlayerProfile profile = YardWithoutCrane();
          if (change) change(profile);
          SaveProfile(data, profile);
        }) {
    // ASSERT_TRUE returns from the function around it, which a constructor does not allow, hence
    // EXPECT_TRUE.
    EXPECT_TRUE(Arrive());
  }
  // Restarts after a regular end of the game, with an absence of so many seconds: `ComeBack(2 *
  // 3600)` sets the new clock 7200 seconds after the old one, and 0 resumes at the same moment.
  void ComeBack(int64_t seconds = 0) {
    const int64_t now = game->clock.Ticks();
    Quit();
    StartAt(now + seconds * IClock::ticksPerSecond);
  }
  // Ends the game without a last save.
  void Die() {
    // Has to be read first, since after the reset there is no game left whose clock could be
    // asked.
    const int64_t now = game->clock.Ticks();
    game.reset();
    StartAt(now);
  }
  // The clock is set between `Start` and `Arrive`, so that everything done on arrival already sees
  // the given time. A failed assertion leaves only this function, and the test that called it goes
  // on.
  void StartAt(int64_t ticks) {
    Start();
    game->clock.SetTicks(ticks);
    ASSERT_TRUE(Arrive());
  }
  // Null while there is no contract, as after a declined offer. A completed contract is still
  // returned, so tests look at its state too.
  QuestItem* Contract() { return Get<IShortTermContractsProxy>()->GetCurrentContractItem(); }
  bool IsOffered() { return See(panel + "/Offered") != nullptr; }
  void Open(const std::string& part, const std::string& popup) {
    ASSERT_TRUE(Tap(panel + "/" + part));
    Wait(0.5);
    ASSERT_TRUE(See(popup));
  }
  const std::string panel = "Goals/ShortTermContract";
  const std::string prompt = "ShortTermContractAcceptPromptPopupMV";
};

TEST(Contracts, OneIsDeclinedAndTheNextIsLoadedByHandAndPaidOnce) {
  Contractor player("contracts");
  // The first offer has to come between 100 and 130 seconds after arrival: none after this wait,
  // then one within the next 30.
  player.Wait(100);
  EXPECT_FALSE(player.See(player.panel));
  ASSERT_TRUE(player.WaitUntil([&] { return player.IsOffered(); }, 30));
  player.Open("Offered", player.prompt);
  ASSERT_TRUE(player.Tap(player.prompt + "/Card/Window/Content/Answers/Decline"));
  player.Wait(0.1);
  EXPECT_FALSE(player.Contract());
  EXPECT_FALSE(player.See(player.panel));

  // Declining has to outlast a restart, and the restart must not shorten the pause: again there is
  // nothing after 100 seconds.
  player.ComeBack();
  player.Wait(100);
  EXPECT_FALSE(player.Contract());
  ASSERT_TRUE(player.WaitUntil([&] { return player.IsOffered(); }, 30));
  // An open offer is kept as well. It has to be back within 5 seconds, far sooner than a new one
  // would come.
  player.ComeBack();
  ASSERT_TRUE(player.WaitUntil([&] { return player.IsOffered(); }, 5));
  player.Open("Offered", player.prompt);
  ASSERT_TRUE(player.Tap(player.prompt + "/Card/Window/Content/Answers/Accept"));
  player.Wait(0.1);

  const auto contracts = player.Get<IShortTermContractsProxy>();
  EXPECT_EQ(contracts->GetRequiredSegmentType(), SegmentType::TruckLoadingArea);
  const int32_t required = contracts->GetRequiredAmount();
  // The comma operator loads at each check and then yields the comparison. The wait ends at
  // exactly 2, so an amount that leapt from 1 to 3 would let the time run out.
  ASSERT_TRUE(player.WaitUntil([&] { return player.LoadByHand(), contracts->GetCurrentAmount() == 2; }, 60));
  ExpectReadable(player, "HudMV", "ContractRunning");
  player.ComeBack();
  // Asks the new game for its proxy, as `contracts` came from the game that `ComeBack` ended.
  const auto restored = player.Get<IShortTermContractsProxy>();
  EXPECT_EQ(restored->GetCurrentAmount(), 2);
  EXPECT_EQ(restored->GetRequiredAmount(), required);
  ASSERT_TRUE(
      player.WaitUntil([&] { return player.LoadByHand(), restored->IsContractWaitingForCollectReward(); }, 600));

  // Joins all texts of the popup, so that one comparison covers every reward in it. The popup must
  // be open, because the result of `See` is used unchecked.
  const auto rewards = [&player] {
    std::string all;
    for (const Text* text : player.See("ShortTermContractRewardsPopupMV")->FindAll<Text>(false))
      all += text->text + "\n";
    return all;
  };
  player.Wait(1);
  player.Open("Done", "ShortTermContractRewardsPopupMV");
  const std::string offered = rewards();
  // Restarting with the popup open must not draw other rewards, so the texts are compared with
  // those from before.
  player.ComeBack();
  player.Wait(1);
  ExpectReadable(player, "HudMV", "ContractDone");
  player.Open("Done", "ShortTermContractRewardsPopupMV");
  EXPECT_EQ(rewards(), offered);
  const SceneObject* choose = player.See("Rewards/Reward/Lines/Choose");
  ASSERT_TRUE(choose);
  // The place is worked out before the first tap, since that tap may remove the object. The second
  // tap then hits the same spot without a frame asked for in between, and must not pay again.
  const Vector2 place = Player::PlaceOf(*choose);
  int paid = 0;
  const Connection payment = player.Get<IEconomySignals>()->OfferExecuted.Add([&paid](const auto&) { ++paid; });
  player.TapAt(place);
  player.TapAt(place);
  player.Wait(0.5);
  EXPECT_EQ(paid, 1);
  EXPECT_EQ(player.Contract()->state, Completed);
  ASSERT_TRUE(player.See("PopupDailyRewardsCollectedMV"));
  player.Photograph("ContractPaid");
  ASSERT_TRUE(player.Tap("PopupDailyRewardsCollectedMV/Card/Window/Content/Ok"));
  player.Wait(0.5);
  EXPECT_FALSE(player.See(player.panel));
  player.ComeBack();
  EXPECT_EQ(player.Contract()->state, Completed);
  // 130 seconds are the 100 without an offer and the 30 for its arrival, as at the start of the
  // test.
  EXPECT_TRUE(player.WaitUntil([&] { return player.IsOffered(); }, 130));
}

TEST(Contracts, AtAPortTheShipIsUnloaded) {
  Contractor player("contracts", [](PlayerProfile& profile) {
    profile.playfieldSegmentStates.push_back(FullPort());
    profile.playfieldSegmentStates.back()->LocationIndex = 2;
  });
  HaveContract(player, Unaccepted);
  // Overwrites whatever segment the contract was given, so that the test does not depend on which
  // one the game chose.
  player.Get<IItemManager>()->GetItems<TaskShortTermContractComponentItem>().First()->segmentType =
      SegmentType::SeaPort;
  player.Get<OpenShortTermContractPromptSignal>()->Dispatch();
  player.Wait(0.5);
  ExpectReadable(player, player.prompt, "ContractAtPort");
  const std::string content = player.prompt + "/Card/Window/Content/";
  // The first 7 characters are the verb and its space; the rest of the message varies with the
  // contract.
  EXPECT_EQ(player.See(content + "Message")->Find<Text>()->text.substr(0, 7), "Unload ");
  EXPECT_EQ(player.See(content + "Onto")->Find<Text>()->text, "Unload from: Ships");
  ASSERT_TRUE(player.See(content + "Location")) << "the player hasn't been to the port since the start";
  EXPECT_EQ(player.See(content + "Location")->Get<Text>()->text, "Copper Canyon");
}

TEST(Contracts, ARunningOneLeadsToThePortThatHasItsCargo) {
  Boss player("contracts", [](const auto& data) { SaveFullHub(data, SystemClock().Ticks()); });
  ASSERT_TRUE(player.Arrive());
  player.LeaveGreetings();
  HaveContract(player, Running);
  ISegmentViewMediator* port = player.Get<ILocationMediator>()->GetActiveSegments(SegmentType::SeaPort).First();
  auto* contract = player.Get<IItemManager>()->GetItems<TaskShortTermContractComponentItem>().First();
  contract->segmentType = SegmentType::SeaPort;
  // Takes a cargo that this port has unlocked, so that there is a place to lead to. The list must
  // not be empty, as `front()` needs an element.
  contract->cargoType = port->Segment().GetUnlockedCargoTypes().front();
  player.Get<OpenShortTermContractPromptSignal>()->Dispatch();
  player.Wait(0.5);
  const std::string content = "ShortTermContractAcceptPromptPopupMV/Card/Window/Content/";
  // No location is named while the port is where the player already is. After the switch to
  // location 1 below, the same window has to name it.
  EXPECT_FALSE(player.See(content + "Location"));
  const Vector2 button = Player::PlaceOf(*player.See(content + "Answers/Continue"));
  player.TapAt(button);
  player.TapAt(button);  // a hurried second tap must not stop the way there
  player.Wait(1.5);
  // Half the width added to the port's position gives its middle, which has to lie within 2 units
  // of the middle of the screen. Only the horizontal direction is checked.
  EXPECT_NEAR(player.At(port->Position() + Vector3{port->WidthX() / 2, 0, 0}).x, player.screen.x / 2, 2);
  EXPECT_FALSE(player.See("WorldMapMenuMV"));

  player.Get<SwitchLocationSignal>()->Dispatch(LocationType::Generic, 1);
  player.Wait(1);
  player.Get<OpenShortTermContractPromptSignal>()->Dispatch();
  player.Wait(0.5);
  EXPECT_EQ(player.See(content + "Location")->Get<Text>()->text, "Frosty Fjord");
  ExpectReadable(player, "ShortTermContractAcceptPromptPopupMV", "ContractElsewhere");
  // For a port elsewhere the same button opens the world map instead of moving the view.
  ASSERT_TRUE(player.Tap(content + "Answers/Continue"));
  player.Wait(0.5);
  EXPECT_TRUE(player.See("WorldMapMenuMV"));
}

// The window names the sum that the player gets, also when a booster ends while it is open.
TEST(Contracts, PayTheMoneyThatTheyPromise) {
  Contractor player("contracts", [](PlayerProfile& profile) {
    auto& trucks = dynamic_cast<TruckLoadingAreaPersistentState&>(*profile.playfieldSegmentStates.front());
    trucks.craneState.unlocked = trucks.craneState.disabledByUser = true;  // earns only during absences
  });
  auto* booster = player.Get<IDefinitionManager>()->GetDefinition<EntityDefinition>("Booster.MegaDoubler");
  player.Get<BookItemSignal>()->Dispatch(booster, 1, {});
  player.Get<ActivateBoostersSignal>()->Dispatch(booster, 1);
  HaveContract(player, Yield);
  // Cuts the offers down to the first one in the definition itself, and does so before the window
  // is opened, so that there is a single sum to read and a single button to choose.
  player.Contract()->Definition()->TaskDefinitions().front()->possibleRewardOffers.resize(1);  // money
  player.Wait(1.5);
  player.CloseWindows();
  player.Open("Done", "ShortTermContractRewardsPopupMV");
  const auto sum = [&player] { return player.See("Rewards/Reward/Lines/Income")->Get<Text>()->text; };
  const std::string boosted = sum();
  // Moves the clock on by a day while the window stays open, so that the booster runs out. The
  // wait below gives the window time to show the new sum.
  player.game->clock.SetTicks(player.game->clock.Ticks() + 24 * 3600 * IClock::ticksPerSecond);
  player.Wait(0.5);
  const std::string promised = sum();
  // Guards the test itself: if the booster made no difference, the final comparison would prove
  // nothing about its end.
  EXPECT_NE(promised, boosted);
  // Read right before the tap, because any other income in between would count as part of the
  // reward.
  const int64_t before = player.Money();
  ASSERT_TRUE(player.Tap("Rewards/Reward/Lines/Choose"));
  EXPECT_EQ("+" + player.Get<IPriceFormatter>()->Format(player.Money() - before), promised);
}

// Wherever the game is killed: a contract is done exactly when its reward was paid.
TEST(Contracts, AreNeitherPaidTwiceNorForNothing) {
  Contractor player("contracts");
  int completed = 0;
  // Each round kills the game one frame later after the reward, from 0 to 3 frames, to meet the
  // moments before and after the result reaches the disk.
  for (int frames = 0; frames < 4; ++frames) {
    // Makes a new contract if the last round's was completed, and otherwise goes on with the one
    // that is still waiting for its reward.
    HaveContract(player, Yield);
    // Puts the unpaid contract on disk, so that this is the state to which a killed game falls
    // back.
    player.Get<IProfileController>()->Save(true);
    const int64_t before = player.Gems();
    auto* tenGems =
        player.Get<IItemManager>()->Definitions().GetDefinition<OfferDefinition>("offer.shortTerm.contract.rewards3");
    player.Get<CollectShortTermContractRewardSignal>()->Dispatch({tenGems});
    player.Get<CollectShortTermContractRewardSignal>()->Dispatch({tenGems});
    EXPECT_EQ(player.Gems(), before + 10);
    for (int i = 0; i < frames; ++i) player.Frame();
    player.Die();
    const bool isDone = player.Contract()->state == Completed;
    // Contract and gems must come from the same save. With 50 gems before, a completed contract
    // goes with 60 and an uncompleted one with 50; any other pair fails.
    EXPECT_EQ(player.Gems(), before + (isDone ? 10 : 0));
    completed += isDone;
  }
  // Between 1 and 3 of the four rounds must keep the reward. With 0 or 4, one of the two outcomes
  // would never have been tested.
  EXPECT_GT(completed, 0);
  EXPECT_LT(completed, 4);
}

// Adds a train station, and makes the player old enough for the first challenge.
void AddStationAndAge(PlayerProfile& profile) {
  auto station = std::make_unique<TrainSegmentPersistentState>();
  station->LocationIndex = 1;
  station->trainStates.emplace(1, TrainState());
  profile.playfieldSegmentStates.push_back(std::move(station));
  // An age of 25 hours, at which the challenge is announced but not yet running; the tests reach
  // its start by coming back hours later.
  profile.creationTimestamp = DateTimeOffset::FromUtcTicks(SystemClock().Ticks() - 25 * 3600 * IClock::ticksPerSecond);
}

class Racer : public Contractor {
 public:
  Racer() : Contractor("challenge", AddStationAndAge) {}

  // Asks the current game at each call, so it also works right after `ComeBack` or `Die`.
  IContractChallengeProxy& Challenge() { return *Get<IContractChallengeProxy>(); }
  // Completes contracts with the button of their reward.
  void CompleteContracts(int count) {
    // `HaveContract` replaces a completed contract but keeps one that already waits for its
    // reward. A test can therefore call it first, read the required amount, and then have that
    // very contract completed here.
    while (count-- > 0) {
      HaveContract(*this, Yield);
      Wait(1.1);
      Open("Done", "ShortTermContractRewardsPopupMV");
      ASSERT_TRUE(Tap("Rewards/Reward/Lines/Choose"));
      Wait(0.5);
      ASSERT_TRUE(Tap("PopupDailyRewardsCollectedMV/Card/Window/Content/Ok"));
      Wait(0.5);
    }
  }
  // Puts the player far ahead of all rivals, as boosters might.
  void Lead() { Challenge().GetContractChallengeDataItem()->score += 10'000; }
  // Listens to the current game only, so it has to be called after the last restart before the
  // payment. The comparison adds 1 for a challenge's prize and 0 for other purchases, such as the
  // reward of a contract.
  void CountPayments() {
    payment = Get<IEconomySignals>()->OfferExecuted.Add([this](const EconomyOfferExecutedSignalParams& executed) {
      payments += executed.purchaseType == PurchaseType::ContractChallenge;
    });
  }
  int payments = 0;
  Connection payment;
  const std::string button = "Goals/ContractChallenge";
  const std::string menu = "ContractChallengeMenuMV/Card/Window/";
};

TEST(Challenge, IsAnnouncedRunWonAndPaidOnce) {
  Racer player;
  ASSERT_TRUE(player.WaitUntil([&] { return player.See("PopupContractChallengeTeaserMV"); }, 5));
  player.Wait(0.5);
  ASSERT_TRUE(player.Tap("PopupContractChallengeTeaserMV/Card/Window/Content/Ok"));
  player.Wait(1);
  ASSERT_TRUE(player.See(player.button));
  player.CompleteContracts(1);
  EXPECT_EQ(player.Challenge().GetContractChallengeDataItem()->score, 0)
      << "contracts counted before the challenge began";

  player.ComeBack(2 * 3600);
  player.Wait(1);
  ASSERT_TRUE(player.See(player.button));
  // Prepares the contract that `CompleteContracts` will collect, because its required amount is
  // the number of points expected: a contract for 40 pieces gives 40 points.
  HaveContract(player, Yield);
  const int32_t points = player.Get<IShortTermContractsProxy>()->GetRequiredAmount();
  player.CompleteContracts(1);
  EXPECT_EQ(player.Challenge().GetContractChallengeDataItem()->score, points);
  player.Photograph("ChallengePoints");
  EXPECT_TRUE(player.See(player.button + "/Points"));
  EXPECT_TRUE(player.WaitUntil([&] { return !player.See(player.button + "/Points"); }, 3));
  player.Lead();  // the player's own row comes first
  ASSERT_TRUE(player.Tap(player.button));
  player.Wait(0.6);
  ASSERT_TRUE(player.Tap(player.menu + "Content/Ranks/Rows/Entry/Row"));
  player.Wait(0.2);
  EXPECT_TRUE(player.See("Entry/Rewards/RewardLine"));
  ExpectReadable(player, "ContractChallengeMenuMV", "ChallengeRewards");
  ASSERT_TRUE(player.Tap(player.menu + "Head/Close"));

  // The challenge ends during play. The game is killed before the prize is paid: the prize is still there.
  player.ComeBack(48 * 3600 - 60);
  player.Wait(1);
  ASSERT_TRUE(player.Tap(player.button));
  ASSERT_TRUE(player.WaitUntil([&] { return player.See(player.menu + "Content/Collect") != nullptr; }, 120));
  // Saves the ended challenge with its prize unpaid, so that this is what the game finds after
  // being killed.
  player.Get<IProfileController>()->Save(true);
  player.Die();
  // Nobody taps the button here: after the restart the final table has to open by itself.
  ASSERT_TRUE(player.WaitUntil([&] { return player.See("ContractChallengeMenuMV") != nullptr; }, 5));
  player.Wait(0.6);
  ExpectReadable(player, "ContractChallengeMenuMV", "ChallengeFinished");
  player.CountPayments();
  const SceneObject* collect = player.See(player.menu + "Content/Collect");
  ASSERT_TRUE(collect);
  const Vector2 place = Player::PlaceOf(*collect);
  player.TapAt(place);
  player.TapAt(place);
  player.Wait(0.5);
  EXPECT_EQ(player.payments, 1);
  ASSERT_TRUE(player.See("PopupContractChallengeRewardsCollectedMV"));
  player.Photograph("ChallengePaid");

  // The test asks for no save this time. If `rewardsCollected` is still set afterwards, the game
  // itself had written the payment to disk.
  player.Die();  // right after the payment
  player.Wait(3);
  EXPECT_FALSE(player.See("ContractChallengeMenuMV"));
  EXPECT_TRUE(player.Challenge().GetContractChallengeDataItem()->rewardsCollected);
}

TEST(Challenge, ItsBoosterIsBoughtFromTheTable) {
  Racer player;
  player.Wait(1);
  player.Press(Key::Escape);
  player.ComeBack(3 * 3600);
  player.LeaveGreetings();
  // Gives enough hard currency for the booster bought below.
  player.Get<IEconomyController>()->AddMoney(1000, player.Get<IResourceProxy>()->HardCurrency());
  player.Wait(1);
  ASSERT_TRUE(player.Tap(player.button));
  player.Wait(0.6);
  ExpectReadable(player, "ContractChallengeMenuMV", "ChallengeRunning");
  ASSERT_TRUE(player.Tap(player.menu + "Content/Booster"));
  player.Wait(0.6);
  EXPECT_FALSE(player.See("ContractChallengeMenuMV"));
  player.Photograph("ChallengeShop");
  ASSERT_TRUE(player.Tap("Challenge/Row/Line/Buy"));
  player.Wait(0.6);
  ASSERT_TRUE(player.Tap("Answers/Accept"));
  player.Wait(0.6);
  player.Photograph("ChallengeBoosterBought");
  player.CloseWindows();
  EXPECT_TRUE(player.Challenge().IsBoosted());

  HaveContract(player, Yield);
  const int32_t points = player.Get<IShortTermContractsProxy>()->GetRequiredAmount();
  player.CompleteContracts(1);
  // The booster doubles the points, so a contract for 40 pieces now gives 80. This has to be
  // checked before `Lead` changes the score.
  EXPECT_EQ(player.Challenge().GetContractChallengeDataItem()->score, 2 * points);

  // The challenge ends while the player looks at its table.
  ASSERT_TRUE(player.Tap(player.button));
  player.Wait(0.6);
  EXPECT_FALSE(player.See(player.menu + "Content/Booster"));
  player.Lead();
  player.CountPayments();
  // Sets the clock to the very tick of the end, which must already count as ended.
  player.game->clock.SetTicks(player.Challenge().GetContractChallengeDataItem()->endTicks);
  // The table opens again by itself, but not before the player has seen the booster that was bought.
  ASSERT_TRUE(player.WaitUntil([&] { return player.See(player.menu + "Content/Collect") != nullptr; }, 8));
  ASSERT_TRUE(player.Tap(player.menu + "Content/Collect"));
  player.Wait(0.5);
  EXPECT_EQ(player.payments, 1);
  EXPECT_TRUE(player.See("PopupContractChallengeRewardsCollectedMV"));
}

// The prize is paid when the final table closes, whatever closes it, and not before.
TEST(Challenge, ThePrizeIsPaidHoweverTheTableCloses) {
  Racer player;
  player.Wait(1);
  player.Press(Key::Escape);
  player.Lead();
  // 51 hours later the challenge is over, as the first challenge test sees it end about 50 hours
  // after the start. The final table therefore opens on arrival.
  player.ComeBack(51 * 3600);
  ASSERT_TRUE(player.WaitUntil([&] { return player.See("ContractChallengeMenuMV") != nullptr; }, 5));
  player.CountPayments();
  player.Get<CloseAllUiScreensSignal>()->Dispatch();
  // The second request finds the table closed or closing, and must not pay the prize again.
  player.Get<CloseAllUiScreensSignal>()->Dispatch();
  player.Wait(0.5);
  EXPECT_EQ(player.payments, 1);
  EXPECT_FALSE(player.See("ContractChallengeMenuMV"));
  EXPECT_TRUE(player.See("PopupContractChallengeRewardsCollectedMV"));
}

}  // namespace
