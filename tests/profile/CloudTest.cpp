/*
 * Checks how the save on the device and the save in a cloud account are compared, chosen, written
 * and set aside. A test signs in, compares the copies and calls InvokeRemoteResolved(); only then
 * do ordinary writes reach the cloud, while ForceWrite goes there as part of choosing a copy.
 * Results arrive while frames run, so the helpers of CloudStorage start a request and then run
 * some. The cloud object belongs to the fixture and outlives the games, which lets a test change
 * accounts, delay answers or refuse them.
 */
#include "SaveFolder.h"
#include "engine/Base64.h"
#include "engine/Device.h"
#include "profile/AuthenticationControllerAndroid.h"
#include "profile/CloudCopies.h"
#include "profile/ProfileRepositoryAndroid.h"
#include "profile/ProfileSerializer.h"
#include "standins/Analytics.h"
#include "standins/Cloud.h"
#include "standins/TimeZone.h"
#include "states/SeaPortStates.h"

namespace {

using enum RemoteProfileResult::LoadingResult;
using enum StandInCloud::Fate;

// Money also sets the time of saving, in seconds, so more money means a later save. Forklifts
// stand for progress: Progress(50, 3) is older than Progress(100, 2) but further advanced.
PlayerProfile Progress(int64_t money, int forklifts = 0, const std::string& device = "here") {
  PlayerProfile profile;
  profile.money = money;
  profile.deviceUniqueIdentifier = device;
  profile.modificationTimestamp = DateTimeOffset::FromUtcTicks(money * IClock::ticksPerSecond);
  auto port = std::make_unique<SeaPortSegmentPersistentState>();
  port->LocationIndex = 1;
  port->Forklifts.emplace(size_t(forklifts));
  profile.playfieldSegmentStates.push_back(std::move(port));
  return profile;
}
// Gives the text that the cloud stores for this profile, so tests can compare cloud contents as
// plain strings.
std::string DataOf(PlayerProfile profile) { return ToBase64(ProfileSerializer::Serialize(profile)); }

// The storage of a game whose player can sign in to a cloud.
struct CloudStorage : Storage {
  CloudStorage(const std::filesystem::path& folder, StandInCloud& cloud) : Storage(folder) {
    context.Bind<IGameServices>().ToValue(cloud);
    context.Bind<ITimeZone>().ToValue(zone);
    context.Bind<IAnalyticsEventReceiver>().ToValue(analytics);
    context.AddConfig<AuthenticationConfig>();
    context.Bind<IProfileRepository>().To<ProfileRepositoryAndroid>().AsSingleton();
    repository = context.Get<IProfileRepository>();
    player = context.Get<IAuthenticationController>();
  }
  void RunFrames(int count = 10) {
    for (int i = 0; i < count; ++i) RunFrame();
  }
  void SignIn() {
    player->Authenticate().Then([](bool) {});
    RunFrames();
  }
  // After a failure the result keeps its default value and the message is in failure, which a
  // later success doesn't clear. The callbacks write to a local variable, so the answer must come
  // within these frames. A test with late answers calls ReadRemote itself.
  RemoteProfileResult Compare() {
    RemoteProfileResult result;
    repository->ReadRemote().Then([&](RemoteProfileResult found) { result = std::move(found); },
                                  [&](const Error& error) { failure = error.ToString(); });
    RunFrames();
    return result;
  }
  // Returns nothing on success. The error set at the start remains if the promise doesn't settle
  // within the frames, so a save that hangs can't pass as a success.
  std::optional<Error> Write(PlayerProfile profile, bool isForced = false) {
    std::optional<Error> error = Error("never settled");
    (isForced ? repository->ForceWrite(profile) : repository->Write(profile))
        .Then([&] { error.reset(); }, [&](const Error& told) { error = told; });
    // What is saved must therefore have been taken from the profile before the call returned.
    profile.money = -1;  // the game changes the profile while it is being saved
    RunFrames();
    return error;
  }
  size_t CountKept() {
    const std::vector<std::string> names = files.List("Profile");
    return size_t(std::count_if(names.begin(), names.end(),
                                [](const std::string& name) { return name.starts_with("PlayerProfile.cloud"); }));
  }

  StandInTimeZone zone;
  StandInAnalytics analytics;
  std::shared_ptr<IProfileRepository> repository;
  std::shared_ptr<IAuthenticationController> player;
  std::string failure;
};

class CloudStorageTest : public SaveFolder {
 protected:
  StandInCloud cloud;
  // An account without a save gives an empty text, the same as the first case of the comparison
  // below.
  std::string InCloud() { return cloud.accounts["first"].base ? cloud.accounts["first"].base->data : ""; }
  void PutInCloud(const std::string& data) { cloud.accounts["first"].base = {"", data}; }
};

TEST_F(CloudStorageTest, TheCopiesAreCompared) {
  struct Case {
    std::string remote;
    RemoteProfileResult::LoadingResult result;
    size_t kept;  // number of copies set aside when this device's save is chosen
  };
  // The device holds Progress(100, 2). A third forklift makes the cloud's copy more advanced
  // although it is older, and more money alone doesn't. A save from another device is reported as
  // such with fewer forklifts as well as with more.
  const Case cases[] = {{"", HasNoRemoteSave, 0},
                        {"no profile", RemoteSaveIsCorrupted, 1},
                        {DataOf(Progress(50, 2)), LocalIsMoreAdvanced, 0},
                        {DataOf(Progress(150, 2)), LocalIsMoreAdvanced, 1},  // the cloud's copy was saved later
                        {DataOf(Progress(50, 3)), RemoteIsMoreAdvanced, 1},
                        {DataOf(Progress(50, 1, "there")), IsDifferentDevice, 1},
                        {DataOf(Progress(50, 3, "there")), IsDifferentDevice, 1}};
  for (const Case& tested : cases) {
    SCOPED_TRACE(&tested - cases);
    // The folder and the sign-in outlast a game, so both are reset before each case.
    std::filesystem::remove_all(folder);
    cloud.signedIn.clear();
    PutInCloud(tested.remote);
    CloudStorage game(folder, cloud);
    EXPECT_FALSE(game.Write(Progress(100, 2)));
    EXPECT_EQ(game.Compare().Result, IsNotAuthenticated);
    game.SignIn();
    const RemoteProfileResult found = game.Compare();
    EXPECT_EQ(found.Result, tested.result);
    game.Write(Progress(101, 2));
    EXPECT_EQ(InCloud(), tested.remote);  // the cloud isn't changed before this device's save is chosen
    found.InvokeRemoteResolved();
    game.RunFrames();
    // Choosing sends the latest local save, 101, without another call to Write.
    EXPECT_EQ(InCloud(), DataOf(Progress(101, 2)));
    EXPECT_EQ(game.CountKept(), tested.kept);
  }
  // With an empty folder there is no local save to compare, so the cloud's is the only one.
  std::filesystem::remove_all(folder);
  cloud.signedIn.clear();
  PutInCloud(DataOf(Progress(1)));
  CloudStorage fresh(folder, cloud);
  fresh.SignIn();
  EXPECT_EQ(fresh.Compare().Result, HasOnlyRemoteSave);
}

TEST_F(CloudStorageTest, OnlyTheNewestOfThoseThatWaitIsWritten) {
  CloudStorage game(folder, cloud);
  game.SignIn();
  game.Compare().InvokeRemoteResolved();
  cloud.isLate = true;
  // Save 1 is on its way when the others come. Saves 2 to 4 are replaced while they wait, and 5 is
  // written after 1. That makes two saves in the cloud.
  for (int64_t money = 1; money <= 5; ++money)
    EXPECT_FALSE(game.Write(Progress(money)));  // saving doesn't wait for the cloud
  int answers = 0;
  // Frames run after each answer, because the next step is requested only then. The loop ends when
  // no request follows.
  for (; !cloud.waiting.empty(); ++answers) {
    cloud.AnswerNext();
    game.RunFrames();
  }
  EXPECT_EQ(answers, 2 * 3);  // each save in the cloud is opened, read and written
  EXPECT_EQ(InCloud(), DataOf(Progress(5)));
}

TEST_F(CloudStorageTest, NothingReachesAnotherAccountOrReplacesAnotherDevicesSave) {
  CloudStorage game(folder, cloud);
  game.SignIn();
  RemoteProfileResult first = game.Compare();
  first.InvokeRemoteResolved();
  game.Write(Progress(1));
  // Another device saves after the choice was made. The next write has to notice this and leave
  // that save alone.
  PutInCloud(DataOf(Progress(2, 0, "there")));
  game.Write(Progress(3));
  EXPECT_EQ(InCloud(), DataOf(Progress(2, 0, "there")));

  game.player->SignOut();
  cloud.account = "second";
  cloud.accounts["second"].base = {"", DataOf(Progress(4, 0, "there"))};
  game.SignIn();
  // This result belongs to the first account. Invoking it again must not open the second account
  // for writing.
  first.InvokeRemoteResolved();
  // An ordinary write still succeeds, since it is saved on the device.
  EXPECT_FALSE(game.Write(Progress(5)));
  EXPECT_TRUE(game.Write(Progress(6), true));  // fails, because the saves of the second account haven't been compared
  EXPECT_EQ(cloud.accounts["second"].base->data, DataOf(Progress(4, 0, "there")));
  // The answer for the first account comes when the player has changed the account.
  cloud.isLate = true;
  RemoteProfileResult late;
  game.repository->ReadRemote().Then([&](RemoteProfileResult found) { late = std::move(found); });
  game.RunFrames();
  game.player->SignOut();
  cloud.AnswerAll();
  game.RunFrames();
  // None means that no result was delivered. A comparison of the two copies must not come out,
  // because it would be about an account that is no longer signed in.
  EXPECT_TRUE(late.Result == None || late.Result == IsNotAuthenticated);
}

// Refuses one of the three answers in each round. With failing = 1 the save is opened, reading it
// is refused, and the error must name the stage "Reading".
TEST_F(CloudStorageTest, AFailureIsToldWhereAnotherCopyWasChosen) {
  for (int failing = 0; failing < 3; ++failing) {
    SCOPED_TRACE(failing);
    cloud = {};
    std::filesystem::remove_all(folder);
    PutInCloud(DataOf(Progress(50, 3, "there")));
    CloudStorage game(folder, cloud);
    game.Write(Progress(100));
    game.SignIn();
    game.Compare();
    cloud.isLate = true;
    std::optional<Error> failure;
    PlayerProfile taken = Progress(50, 3);
    game.repository->ForceWrite(taken).Then([] {}, [&](const Error& error) { failure = error; });
    for (int answer = 0; answer < 3; ++answer) {
      // Frames run first, so that the request of the next stage is waiting when the answers are
      // given.
      game.RunFrames();
      cloud.fate = answer == failing ? Refused : Done;
      cloud.AnswerAll();
    }
    game.RunFrames();
    ASSERT_TRUE(failure);
    EXPECT_EQ(*failure->Find("Stage"), (std::array{"Opening", "Reading", "Writing"}[size_t(failing)]));
    EXPECT_EQ(*failure->Find("Status"), "TimeoutError");
    EXPECT_EQ(game.CountKept(), 2u);  // both saves are kept here, whichever of them the cloud has
    EXPECT_EQ(InCloud(), DataOf(Progress(50, 3, "there")));
  }
}

TEST_F(CloudStorageTest, OfTwoVersionsTheBetterOneGoesOnAndTheOtherIsKept) {
  struct Case {
    std::string base, unmerged;
    bool keepsBase;
  };
  // More forklifts win even over a later save, as with (1, 2) against (5, 1). With equal forklifts
  // the later save wins, and with equal times the unmerged version does. A damaged version loses
  // to a readable one, and if both are damaged the base stays.
  const Case cases[] = {{DataOf(Progress(1, 2)), DataOf(Progress(5, 1)), true},
                        {DataOf(Progress(5, 1)), DataOf(Progress(1, 2)), false},
                        {DataOf(Progress(5, 1)), DataOf(Progress(1, 1)), true},
                        {DataOf(Progress(1, 1)), DataOf(Progress(5, 1)), false},
                        {DataOf(Progress(1, 1)), DataOf(Progress(1, 1, "there")), false},
                        {DataOf(Progress(1)), "damaged", true},
                        {"damaged", DataOf(Progress(1)), false},
                        {"damaged", "damaged too", true}};
  for (const Case& tested : cases) {
    SCOPED_TRACE(&tested - cases);
    cloud = {};
    std::filesystem::remove_all(folder);
    CloudStorage game(folder, cloud);
    game.SignIn();
    cloud.accounts["first"] = {SavedGame{"", tested.base}, SavedGame{"", tested.unmerged}};
    // If the copies can't be written to the disk, the conflict isn't resolved.
    game.files.intercept = [](FileStep step, const std::string&) { return step == FileStep::Write ? ENOSPC : 0; };
    game.Compare();
    EXPECT_NE(game.failure, "");
    EXPECT_TRUE(cloud.accounts["first"].unmerged);
    game.files.intercept = nullptr;
    // The conflict is still there, so the same comparison can be repeated once the disk accepts
    // writes.
    game.Compare();
    EXPECT_EQ(InCloud(), tested.keepsBase ? tested.base : tested.unmerged);
    // The version that lost is the first copy set aside in this empty folder.
    EXPECT_EQ(game.files.Read("Profile/PlayerProfile.cloud.aside1"), tested.keepsBase ? tested.unmerged : tested.base);
  }
}

TEST_F(CloudStorageTest, KeepsTheNewestTenCopies) {
  Storage game(folder);
  for (int copy = 1; copy <= 15; ++copy) CloudCopies::SetAside(game.files, std::to_string(copy));
  // Storing 7 once more would push out 6, the oldest of the ten. That 6 is still there shows that
  // a known copy takes no new place.
  CloudCopies::SetAside(game.files, "7");  // this copy already exists
  std::set<std::string> kept;
  for (const std::string& name : game.files.List("Profile")) kept.insert(*game.files.Read("Profile/" + name));
  EXPECT_EQ(kept, (std::set<std::string>{"6", "7", "8", "9", "10", "11", "12", "13", "14", "15"}));
}

}  // namespace
