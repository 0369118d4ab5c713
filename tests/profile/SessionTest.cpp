/*
 * Plays whole sessions against a real folder and checks what reaches the disk and what the next
 * session makes of it. A test creates a Session, starts it with Begin, changes items or the clock,
 * and saves through the controller, the Quitting signal or the passing of time. Creating another
 * Session on the same folder restarts the game, with its clock back at the same fixed time.
 * Failing disks are simulated with `files.intercept`, whose result is an errno code, or 0 to let
 * the step pass.
 */
#include <cerrno>
#include <set>
#include <sstream>

#include "FilledProfile.h"
#include "Session.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "engine/Base64.h"
#include "profile/ProfileSerializer.h"
#include "states/BuildingStates.h"
#include "states/TruckStates.h"

namespace {

constexpr int64_t hour = 60 * 60 * IClock::ticksPerSecond;

class ProfileSession : public SaveFolder {
 protected:
  // Reads through a Storage of its own, so it sees what is on the disk and not what the running
  // game holds in memory. Without a save it returns "".
  std::string SavedText() { return Storage(folder).profiles->LoadRaw().value_or(""); }
};

TEST_F(ProfileSession, ANewPlayerStartsWithMoneyAndComesBackToIt) {
  {
    Session first(folder);
    // Neither a direct request before loading nor a loss of focus after it may write, because
    // AllowSaving has not been called yet.
    first.controller->Save(true);
    first.Load();
    first.application->FocusChanged.Dispatch(false);
    EXPECT_TRUE(first.analytics.events.empty()) << "nothing may be saved before the game is built";
    first.controller->AllowSaving(true);

    const PlayerProfile& profile = *first.model->Profile();
    EXPECT_EQ(profile.language, Language::German);
    EXPECT_EQ(profile.tutorialState, TutorialState::CargoDrag);
    EXPECT_EQ(profile.loginSessions, 1);
    EXPECT_EQ(profile.playfieldSegmentStates.at(0)->LocationIndex, 1);
    EXPECT_EQ(first.Stock("Currency.Soft"), 250);
    // 30 hours after the start one full day has passed, so the day is 1.
    first.clock.SetTicks(first.clock.Ticks() + 30 * hour);
    EXPECT_EQ(first.controller->GetDay(), 1);
    // These 90 seconds come back as 1.5 minutes of total play time in the second session.
    first.time.realSeconds = 90;

    // A save that is not immediate starts in the next frame and reports success in the one after.
    // Two requests are not merged, so each event comes twice.
    first.controller->Save(false);
    first.controller->Save(false);
    EXPECT_EQ(first.CountEvents("Profile_Saving_Start"), 0u);
    first.RunFrame();
    EXPECT_EQ(first.CountEvents("Profile_Saving_Start"), 2u);
    first.RunFrame();
    EXPECT_EQ(first.CountEvents("Profile_Saving_Success"), 2u);

    first.items->CreateOrIncreaseStock(first.catalogue->GetDefinition<ResourceDefinition>("Currency.Soft"), 50);
    // No frame runs after this, so the save must finish within the dispatch itself.
    first.application->Quitting.Dispatch();
    EXPECT_NE(SavedText().find("<Amount>300</Amount>"), std::string::npos)
        << "the save must be on the disk when the game quits";
  }
  Session second(folder);
  // The new clock starts where the first one did, so these are 49 hours since the profile was
  // created: two full days.
  second.clock.SetTicks(second.clock.Ticks() + 49 * hour);
  second.Begin();
  EXPECT_EQ(second.Stock("Currency.Soft"), 300);
  EXPECT_EQ(second.model->Profile()->loginSessions, 2);
  EXPECT_EQ(second.model->Profile()->totalPlayTimeMinutes, 1.5f);
  EXPECT_TRUE(second.controller->IsDay(2));
}

TEST_F(ProfileSession, WithoutAPriceInTheSheetsThereIsNoMoney) {
  Session game(folder);
  game.startingMoney = IEconomyConfiguration::FallbackPrice;
  game.Begin();
  EXPECT_EQ(game.Stock("Currency.Soft"), 0);
}

// Saved items are the same in the next session. Items that the catalogue lacks are kept until it has them again.
TEST_F(ProfileSession, ItemsSurviveAndOutliveABrokenCatalogue) {
  {
    Session game(folder);
    game.Begin();
    // The two times differ from each other, so a mix-up of the fields would show.
    const auto start = [](const EntityItem& entity) {
      auto& timer = *entity.GetEntityComponent<TimerComponentItem>();
      timer.startedTime = 7;
      timer.elapseTime = 8;
    };
    start(game.Own<EntityItem, EntityDefinition>("Booster.Mega"));
    start(game.Own<EntityItem, EntityDefinition>("Booster.ProfitDoubler"));
    game.Own<RainbowBoosterItem, RainbowBoosterDefinition>("Booster.Rainbow").endTime = 9;
    game.Own<IdleTimeExtendItem, IdleTimeExtendDefinition>("Idle.Extend");
    start(game.Own<ChargeModificationItem, ChargeModificationDefinition>("Discount"));
    start(game.Own<SuperBuildingBoosterItem, SuperBuildingBoosterDefinition>("Booster.Buildings"));
    auto& quest = game.Own<QuestItem, QuestDefinition>("Quest");
    quest.state = QuestItem::QuestState::Running;
    quest.startedTime = 10;
    auto& task = game.Own<TaskItem, TaskDefinition>("Task");
    task.parentQuestItemId = quest.id;
    task.startedTime = 11;
    // The four components get 21 to 24 in the order of their definition, so the last one, for
    // owned playfield objects, has 24.
    int32_t amount = 20;
    for (EntityComponentItemBase* part : task.EntityComponentItems())
      dynamic_cast<TaskComponentItemBase&>(*part).currentAmount = ++amount;
    task.GetEntityComponent<TaskShortTermContractComponentItem>()->cargoType = CargoType::Plum;
    game.Own<SpecialEventItem, SpecialEventDefinition>("Event").runningStartedTime = 12;
    game.Own<LandmarkWorldMapItem, LandmarkWorldMapDefinition>("Landmark");
    game.Own<ContractChallengeDataItem, ContractChallengeDataDefinition>("Challenge").score = 13;
    game.Own<ContractChallengeBoosterItem, ContractChallengeBoosterDefinition>("Challenge.Booster");
    game.Own<ContractChallengeBotItem, ContractChallengeBotDefinition>("Challenge.Bot").score = 14;
    // Saving is what turns the items into the records that are checked below.
    game.application->Quitting.Dispatch();
    const PlayerProfile& profile = *game.model->Profile();
    EXPECT_EQ(profile.boosterStates.at(0).BoostFactor, 4);  // 4.5 is rounded to the even number
    EXPECT_EQ(profile.boosterStates.at(1).BoostedResourceIDs.size(), 1u);
    // Doublers and Mega.
    EXPECT_EQ(profile.categoryStates.size(), 2u);
    EXPECT_EQ(profile.taskStates.at(0).ParentQuestId, profile.questStates.at(0).Id);
    EXPECT_EQ(profile.taskOwnPlayfieldObjectComponentStates.at(0).CurrentAmount, 24);
    EXPECT_EQ(profile.contractChallengeState->ContractChallengeBotStates->at(0).Score, 14);
  }
  // Every field of a record must survive the session, so each gets a different value. Fields that identify an item or
  // follow from its definition keep theirs.
  const auto filled = ProfileSerializer::Deserialize(SavedText(), 0);
  Fill(*filled, {"Id", "Name", "DefinitionName", "ParentQuestId", "ParentTaskId", "BoosterID", "BotID", "LocationIndex",
                 "RainbowBoosterType", "CategoryIds", "BoostFactor", "TotalDuration", "BoostedResourceIDs",
                 "BoostMultiplier", "SoftCurrencyProductionBonus", "ConstructionTimeBonus", "subscriptionState",
                 "boostTimeInSeconds"});  // the last two become boosters
  // Saves are stored as Base64 of the XML, so the changed text must be encoded before it replaces
  // the file.
  Storage(folder).files.Write(main, ToBase64(ProfileSerializer::Serialize(*filled)));

  // Ids and the order of records may change.
  const auto contentOf = [](std::string text) {
    for (const char* changing :
         {"CategoryIds", "BoostedResourceIDs", "loginSessions", "resourceStates", "language", "IdleStartTime",
          "idlePaidUntilTicks", "ModificationTimestamp", "deviceUniqueIdentifier"}) {
      // Cuts from the opening tag up to the closing one, which stays. The search goes on at the
      // same position, since the text has moved up.
      const std::string open = std::string("<") + changing + ">", close = std::string("</") + changing + ">";
      for (size_t at = 0; (at = text.find(open, at)) != text.npos;) text.erase(at, text.find(close, at) - at);
    }
    // A multiset ignores the order of the elements but still counts duplicates, so a lost or
    // doubled record shows up.
    std::multiset<std::string> elements;
    std::istringstream rest(text);
    // Splitting at `<` gives pieces such as `Score>14`. Those with `Id>` are left out, which
    // covers names that end in Id as well.
    for (std::string element; std::getline(rest, element, '<');)
      if (element.find("Id>") == element.npos) elements.insert(element);
    return elements;
  };
  const auto before = contentOf(SavedText());
  // The first round proves that a complete session changes nothing. Two broken ones in a row prove
  // that records without a definition also survive a session that got them from another broken
  // one, and the last round that they become items again.
  for (const bool complete : {true, false, false, true}) {
    SCOPED_TRACE(complete);
    Session game(folder, complete);
    game.Begin();
    EXPECT_EQ(game.items->GetItems<QuestItem>().Size(), complete ? 1u : 0u);
    // The profit doubler is in the small catalogue too, Booster.Mega is not.
    EXPECT_EQ(game.items->GetItems<BoosterComponentItem>().Size(), complete ? 2u : 1u);
    game.application->Quitting.Dispatch();
    const auto now = contentOf(SavedText());
    std::vector<std::string> changed;
    // Lists what only one side has, so a failure prints the changed elements. Both inputs must be
    // sorted, which multisets are.
    std::set_symmetric_difference(before.begin(), before.end(), now.begin(), now.end(), std::back_inserter(changed));
    EXPECT_EQ(changed, std::vector<std::string>());
  }
}

TEST_F(ProfileSession, ModulesBringTheirStateAndBanksAreKept) {
  Session game(folder);
  game.Begin();
  // A reference to the model's own record, which Save updates in place, so the checks below see
  // each save's result.
  PlayerProfile& profile = *game.model->Profile();
  profile.playfieldSegmentStates.push_back(std::make_unique<BankSegmentPersistentState>());
  game.controller->Save(true);
  EXPECT_EQ(profile.playfieldSegmentStates.size(), 2u) << "segments are kept while no module writes them";

  // This module writes the segments anew and leaves out the bank. Save must put the bank back
  // behind them.
  const Connection segments = game.context.Get<PrepareProfileSignal>()->Add([](PlayerProfile& record) {
    record.playfieldSegmentStates.clear();
    record.playfieldSegmentStates.push_back(std::make_unique<TruckLoadingAreaPersistentState>());
  });
  game.controller->Save(true);
  ASSERT_EQ(profile.playfieldSegmentStates.size(), 2u);
  EXPECT_EQ(profile.playfieldSegmentStates[1]->Type(), SegmentType::Bank);
  // With a value here the bank is no longer put back, and only the module's segment remains.
  profile.compensationRewardState.OverviewValueSum = 1;
  game.controller->Save(true);
  EXPECT_EQ(profile.playfieldSegmentStates.size(), 1u);
}

TEST_F(ProfileSession, AClockThatJumpsCostsNothing) {
  const int64_t now = Session(folder).clock.Ticks();
  // The rounds share one folder: the second session finds a save from two years in its future, the
  // third one from a year in its past. int64_t(0) gives the list a single type, which the loop
  // needs.
  for (const int64_t jump : {365 * 24 * hour, -365 * 24 * hour, int64_t(0)}) {
    Session game(folder);
    game.clock.SetTicks(now + jump);
    game.Begin();
    EXPECT_LE(game.model->Profile()->idleStartTime.UtcTicks(), game.clock.Ticks()) << "no absence may be negative";
    EXPECT_GE(game.controller->GetDay(), 0);
    EXPECT_EQ(game.Stock("Currency.Soft"), 250);
    game.application->Quitting.Dispatch();
  }
}

TEST_F(ProfileSession, ResetMakesANewPlayer) {
  {
    Session game(folder);
    game.Begin();
    game.Own<IdleTimeExtendItem, IdleTimeExtendDefinition>("Idle.Extend");
    game.items->CreateOrIncreaseStock(game.catalogue->GetDefinition<ResourceDefinition>("Currency.Hard"), 50);
    game.controller->SetPlayerName("Ann");
    int told = 0;
    // Reset must tell its listeners exactly once.
    const Connection reset = game.signals->ProfileReset.Add([&](PlayerProfile&) { ++told; });
    game.controller->Reset();
    EXPECT_EQ(told, 1);
    EXPECT_EQ(game.model->Profile()->loginSessions, 0);
    // The reset profile has to be written as well, or the next session would load the old one.
    game.application->Quitting.Dispatch();
  }
  Session next(folder);
  next.Begin();
  EXPECT_EQ(next.Stock("Currency.Soft"), 250);
  EXPECT_EQ(next.Stock("Currency.Hard"), 0);
  EXPECT_TRUE(next.items->GetItems<IdleTimeExtendItem>().IsEmpty());
  EXPECT_TRUE(next.controller->IsDefaultPlayerName());
}

TEST_F(ProfileSession, NamesAreSuchAsCanBeSaved) {
  Session game(folder);
  game.Begin();
  // Control characters and invalid bytes are dropped, spaces at the ends are trimmed, and 30
  // characters are kept. A name with nothing left becomes the default, while umlauts, emoji and
  // XML's special characters stay.
  const std::pair<std::string, std::string> names[] = {{"", "Default_Name"},
                                                       {" \x01\x1F ", "Default_Name"},
                                                       {"Jürgen 🚚", "Jürgen 🚚"},
                                                       {"A\x02n\xFFn\n <&>", "Ann <&>"},
                                                       {std::string(100, 'x'), std::string(30, 'x')}};
  for (const auto& [name, kept] : names) {
    game.controller->SetPlayerName(name);
    EXPECT_EQ(game.controller->PlayerName(), kept);
  }
  // The default name is recognized in any case.
  game.controller->SetPlayerName("default_name");
  EXPECT_TRUE(game.controller->IsDefaultPlayerName());
}

TEST_F(ProfileSession, TellsHowQuicklyTheFirstVideosWereWatched) {
  struct Case {
    int64_t age;
    RewardVideoWatcherGroup group;
    std::string event;
  };
  // The fourth video decides. Exactly 6 hours still count as fast, 7 fall into the 12-hour group,
  // and after 30 there is no event.
  const Case cases[] = {{6 * hour, RewardVideoWatcherGroup::Fast, "Rewarded_Video_Watched_4_in_6h"},
                        {7 * hour, RewardVideoWatcherGroup::Medium, "Rewarded_Video_Watched_4_in_12h"},
                        {30 * hour, RewardVideoWatcherGroup::VerySlow, ""}};
  for (const Case& each : cases) {
    // Each case needs a new player, or the videos of the previous one would count.
    std::filesystem::remove_all(folder);
    Session game(folder);
    game.Begin();
    game.clock.SetTicks(game.clock.Ticks() + each.age);
    for (int video = 1; video <= 6; ++video) game.ads->rewardVideoWatchedSuccess.Dispatch(RVContext::BoostTime);
    EXPECT_EQ(game.model->Profile()->analyticsState.RewardVideosWatched, 6);
    EXPECT_EQ(game.model->Profile()->analyticsState.rewardVideoWatcherGroup, each.group);
    // Six videos give one event at most, so the fifth and sixth must not report again.
    EXPECT_EQ(game.analytics.events, each.event.empty() ? std::vector<std::string>() : std::vector{each.event});
  }
}

TEST_F(ProfileSession, AMinuteIsTheMostThatACrashCosts) {
  Session game(folder);
  game.Begin();
  const auto earn = [&] {
    game.items->CreateOrIncreaseStock(game.catalogue->GetDefinition<ResourceDefinition>("Currency.Soft"), 50);
  };
  const auto saved = [&] { return game.CountEvents("Profile_Saving_Success"); };
  earn();
  // The minute is not over yet. The two seconds that follow leave room for the save to start and
  // to report.
  game.PlaySeconds(59);
  EXPECT_EQ(saved(), 0u);
  game.PlaySeconds(2);
  EXPECT_EQ(saved(), 1u);
  EXPECT_NE(SavedText().find("<Amount>300</Amount>"), std::string::npos);
  game.PlaySeconds(180);
  EXPECT_EQ(saved(), 1u) << "an unchanged profile is not saved again";
  earn();
  game.PlaySeconds(30);
  // An explicit save restarts the minute. Otherwise the timer would run out within the next 58
  // seconds and save a third time.
  game.controller->Save(true);
  earn();
  game.PlaySeconds(58);
  EXPECT_EQ(saved(), 2u);
  game.PlaySeconds(3);
  EXPECT_EQ(saved(), 3u);

  // Every file step fails now. Attempts come a minute apart, so 150 seconds hold two.
  game.files.intercept = [](FileStep, const std::string&) { return EIO; };
  earn();
  game.PlaySeconds(150);
  EXPECT_EQ(game.CountEvents("Profile_Saving_Fail"), 2u);
  game.files.intercept = nullptr;
  game.PlaySeconds(62);
  EXPECT_EQ(saved(), 4u) << "a failed save is tried again";
}

TEST_F(ProfileSession, ASaveThatFailsIsToldOnceUntilOneSucceeds) {
  Session game(folder);
  game.Begin();
  std::string told;
  Connections notices;
  notices += game.signals->DiskFull.Add([&] { told += "full "; });
  notices += game.signals->SavingFailed.Add([&] { told += "failed "; });
  for (const int code : {ENOSPC, EACCES}) {
    for (int run = 0; run < 2; ++run) {
      // Only writing fails; the other steps return 0 and go ahead.
      game.files.intercept = [code](FileStep step, const std::string&) { return step == FileStep::Write ? code : 0; };
      for (int i = 0; i < 3; ++i) {
        game.controller->Save(true);
        game.RunFrame();
      }
      game.files.intercept = nullptr;
      // A success ends the series, so the next failure is told again. Save(true) writes although
      // nothing has changed.
      game.controller->Save(true);
      game.RunFrame();
    }
  }
  // One notice for each of the four series of three failures, and only ENOSPC counts as a full
  // disk. The reports below are not limited that way: 2 codes, 2 runs and 3 saves make 12.
  EXPECT_EQ(told, "full full failed failed ");
  EXPECT_EQ(game.analytics.consumed.size(), 12u);
  EXPECT_EQ(game.CountEvents("Profile_Saving_Fail"), 12u);
  EXPECT_EQ(game.CountEvents("Profile_Saving_Success"), 4u);
}

TEST_F(ProfileSession, WhoAsksForASaveHearsWhetherItIsOnDisk) {
  Session game(folder);
  std::string answers;
  const auto save = [&](bool immediately) {
    game.controller->Save(immediately, [&](bool isOnDisk) { answers += isOnDisk ? '+' : '-'; });
  };
  // No profile is loaded yet, so the answer is no, and the callback is still called.
  save(true);
  game.Begin();
  EXPECT_EQ(answers, "-") << "there was nothing to save";
  for (const bool immediately : {true, false}) {
    game.items->CreateOrIncreaseStock(game.catalogue->GetDefinition<ResourceDefinition>("Currency.Soft"), 50);
    // Data that was written but could not be moved into place does not count as saved.
    game.files.intercept = [](FileStep step, const std::string&) { return step == FileStep::Move ? EIO : 0; };
    save(immediately);
    // A save that is not immediate needs one frame to start and one to finish. It must have failed
    // before the disk is mended below.
    for (int i = 0; i < 2; ++i) game.RunFrame();
    EXPECT_EQ(answers, "--");
    game.files.intercept = nullptr;
    save(immediately);
    for (int i = 0; i < 2; ++i) game.RunFrame();
    EXPECT_EQ(answers, "--+");
    EXPECT_NE(SavedText().find("<Amount>" + std::to_string(game.Stock("Currency.Soft"))), std::string::npos);
    // Brings the answers back to the state before the round, so that both rounds can expect the
    // same text.
    answers = "-";
  }
}

}  // namespace
