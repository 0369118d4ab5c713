#include <algorithm>
#include <set>

#include "FullHub.h"
#include "Player.h"
#include "base/Random.h"
#include "profile/AuthenticationSignals.h"
#include "profile/CloudCopies.h"
#include "profile/IAuthenticationController.h"
#include "profile/IProfileController.h"
#include "profile/IProfileModel.h"
#include "profile/PlayerProfileProgress.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"
#include "runtime/SessionSignals.h"
#include "standins/Cloud.h"
#include "standins/PinnedColumns.h"

namespace {

constexpr int64_t day = 24 * 3600 * IClock::ticksPerSecond;
const std::string saveFile = "Profile/PlayerProfile.zrs";

using Steps = std::set<std::string>;  // the steps of play that a copy of the progress contains

// Steps travel as metric states, because these are serialized with the profile. The prefix keeps
// them apart from the game's own marks.
void Mark(PlayerProfile& profile, const std::string& step) {
  profile.metricStates.emplace_back().Name = "step " + step;
}
// The result is a sorted set, which the subset search in Travels::Check requires.
Steps StepsOf(const PlayerProfile& profile) {
  Steps steps;
  for (const MetricState& mark : profile.metricStates)
    if (mark.Name.starts_with("step ")) steps.insert(mark.Name);
  return steps;
}

// The number of lanes and the device tell copies apart in the tests: this device starts with 3
// lanes, and copies from elsewhere have 5 or 2.
PlayerProfile Progress(int lanes, const std::string& device, int64_t savedAt) {
  PlayerProfile profile =
      CreateDefaultProfile({1, "Currency.Soft", 1000}, Language::English, 1, CargoType::Green, device, savedAt);
  profile.tutorialState = TutorialState::Completed;
  profile.specialEventStates = {RunningEvent(SystemClock().Ticks())};
  profile.playfieldSegmentStates.clear();
  profile.playfieldSegmentStates.push_back(FullTruckArea(lanes));
  // Location 1 belongs to the present layout. A yard at location 0 makes a copy count as old,
  // which a later test uses.
  profile.playfieldSegmentStates.back()->LocationIndex = 1;
  ForgoAdverts(profile);
  return profile;
}
std::string DataOf(PlayerProfile& profile) { return ToBase64(ProfileSerializer::Serialize(profile)); }
// Allows temporaries. The named parameter is an lvalue, so this calls the overload above and not
// itself.
std::string DataOf(PlayerProfile&& profile) { return DataOf(profile); }

// A player on this device, who also plays on others.
class CloudPlayer : public Player {
 public:
  // The cloud is only referred to, so it must outlive the player. The last function captures the
  // parameter and not the member, because the member is not yet set while the base class is
  // constructed.
  explicit CloudPlayer(StandInCloud& services)
      : Player(
            "cloud",
            [](const std::filesystem::path& folder) {
              SaveColumns(folder, {{"AuthenticationGoogleEnabled", {1}}});
              PlayerProfile own = Progress(3, "here", SystemClock().Ticks());
              SaveProfile(folder, own);
            },
            [&services](Context& shared) { shared.Bind<IGameServices>().ToValue(services); }),
        cloud(services) {}

  // Fetched on each call, since the profile may be replaced when the game loads another copy.
  PlayerProfile& Profile() { return *Get<IProfileModel>()->Profile(); }
  size_t Lanes() { return size_t(ConvertToPlayerProfileProgress(&Profile()).TruckLaneCount); }
  // Returns null for data that can't be read.
  std::shared_ptr<PlayerProfile> Decode(const std::string& data) { return CloudCopies::Decode(data, {}, 0); }
  std::shared_ptr<PlayerProfile> InCloud(const std::string& account) {
    // Asking for an unknown account creates an empty entry, which then has no copy and gives null.
    const auto& copy = cloud.accounts[account].base;
    return copy ? Decode(copy->data) : nullptr;
  }
  // Returns the backups of copies that were replaced.
  std::vector<std::string> KeptCopies() {
    std::vector<std::string> copies;
    const Files files(data);
    for (const std::string& name : files.List("Profile"))
      if (name.starts_with("PlayerProfile.cloud")) copies.push_back(*files.Read("Profile/" + name));
    return copies;
  }
  // Starts the game again, while the clock goes on.
  void StartAgain(bool isKilled) {
    const int64_t now = game->clock.Ticks();
    // A killed game gets no chance to save at the end, so only what was written before survives.
    if (!isKilled) game->Quit();
    game.reset();
    // Answers still on their way belong to the game that has just been destroyed, and must not
    // arrive in the next one.
    cloud.waiting.clear();
    Start();
    // The new game has its own clock, so the time is carried over after the start.
    game->clock.SetTicks(now);
  }

  StandInCloud& cloud;
};

TEST(Cloud, KeepsTheProgressOfWhoIsSignedIn) {
  StandInCloud cloud;
  CloudPlayer player(cloud);
  ASSERT_TRUE(player.Arrive());
  player.Get<OpenSettingsScreenSignal>()->Dispatch();
  player.Wait(0.5);
  player.Photograph("SettingsSignedOut");
  // Holds the answer back, so that the state between tapping and being signed in can be observed.
  cloud.isLate = true;
  ASSERT_TRUE(player.Tap("SignIn"));
  player.Wait(0.5);
  // Neither button is offered while signing in, so a second attempt can't begin.
  EXPECT_FALSE(player.See("SignIn") || player.See("SignOut"));
  EXPECT_TRUE(player.Get<IAuthenticationController>()->IsAuthenticating());
  cloud.isLate = false;
  cloud.AnswerAll();
  player.Wait(0.5);
  player.Photograph("SettingsSignedIn");
  ASSERT_TRUE(player.See("SignOut"));
  // The cloud was empty: this device's copy is saved there at once.
  ASSERT_TRUE(player.InCloud("first"));
  EXPECT_TRUE(player.InCloud("first")->googlePlayConnected);
  EXPECT_TRUE(cloud.accounts["first"].base->description.starts_with("Saved at "));

  // A player who is signed in at the start also saves to the cloud, and is asked nothing.
  player.StartAgain(false);
  ASSERT_TRUE(player.Arrive());
  Mark(player.Profile(), "later");
  player.Get<IProfileController>()->Save(false);
  player.Wait(1);
  EXPECT_TRUE(StepsOf(*player.InCloud("first")).contains("step later"));
  EXPECT_FALSE(player.See("ProfileConflictPopupMV"));

  player.Get<OpenSettingsScreenSignal>()->Dispatch();
  player.Wait(0.5);
  ASSERT_TRUE(player.Tap("SignOut"));
  player.Wait(0.5);
  player.Photograph("SignOut");
  ASSERT_TRUE(player.Tap("PopupSignOutMV/Question/Card/Window/Content/Answers/SignOut"));
  player.Wait(0.5);
  EXPECT_TRUE(player.See("SignIn"));
  Mark(player.Profile(), "alone");
  // Long enough for the game to save by itself. After signing out, such a save must stay on this
  // device.
  player.Wait(70);
  EXPECT_FALSE(StepsOf(*player.InCloud("first")).contains("step alone"));
  EXPECT_FALSE(player.Profile().googlePlayConnected);
}

TEST(Cloud, LetsThePlayerChooseBetweenTwoCopies) {
  StandInCloud cloud;
  CloudPlayer player(cloud);
  // A copy of 5 lanes from yesterday meets the 3 lanes of this device, so neither can be taken
  // without asking.
  cloud.accounts["first"].base = {"", DataOf(Progress(5, "tablet", SystemClock().Ticks() - day))};
  ASSERT_TRUE(player.Arrive());
  const auto signIn = [&] {
    player.Get<ExecuteAuthenticationSignal>()->Dispatch();
    return player.WaitUntil([&] { return player.See("ProfileConflictPopupMV") != nullptr; }, 2);
  };
  const std::string content = "ProfileConflictPopupMV/Notice/Window/Content/";
  ASSERT_TRUE(signIn());
  player.Wait(70);  // the game is saved while the player decides
  // The regular save must not overwrite the cloud's copy before the player has decided.
  EXPECT_EQ(player.InCloud("first")->deviceUniqueIdentifier, "tablet");
  // Nothing is selected yet, so confirming does nothing, and Escape doesn't close the question
  // either.
  player.Tap(content + "Confirm");
  player.Press(Key::Escape);
  ASSERT_TRUE(player.See("ProfileConflictPopupMV"));
  // The last selection counts: after Remote and then Local, this device's 3 lanes stay.
  ASSERT_TRUE(player.Tap(content + "Copies/Remote"));
  ASSERT_TRUE(player.Tap(content + "Copies/Local"));
  ASSERT_TRUE(player.Tap(content + "Confirm"));
  player.Wait(1);
  EXPECT_EQ(player.Lanes(), 3u);
  EXPECT_NE(player.InCloud("first")->deviceUniqueIdentifier, "tablet");
  ASSERT_EQ(player.KeptCopies().size(), 1u);
  // The copy that lost is the tablet's, and it is kept as a backup on this device.
  EXPECT_EQ(player.Decode(player.KeptCopies()[0])->deviceUniqueIdentifier, "tablet");

  // Another account holds another copy. The game is loaded again when the player takes it.
  player.Get<IAuthenticationController>()->SignOut();
  cloud.account = "second";
  cloud.accounts["second"].base = {"", DataOf(Progress(2, "phone", SystemClock().Ticks() - day))};
  // Marks the progress that is about to be replaced, so that it can be recognized among the
  // backups.
  Mark(player.Profile(), "last");
  ASSERT_TRUE(signIn());
  player.Wait(0.5);
  ASSERT_TRUE(player.Tap(content + "Copies/Remote"));
  player.Photograph("ProfileConflict");
  ASSERT_TRUE(player.Tap(content + "Confirm"));
  player.Wait(1);
  // Taking the other copy loads the game again, so the player has to arrive a second time.
  ASSERT_TRUE(player.Arrive());
  EXPECT_EQ(player.Lanes(), 2u);
  ASSERT_EQ(player.KeptCopies().size(), 2u);
  EXPECT_TRUE(StepsOf(*player.Decode(player.KeptCopies()[1])).contains("step last"));
  EXPECT_NE(player.InCloud("second")->deviceUniqueIdentifier, "phone");
  // The choice is settled for good: the next start must not ask again.
  player.StartAgain(false);
  ASSERT_TRUE(player.Arrive());
  player.Wait(2);
  EXPECT_FALSE(player.See("ProfileConflictPopupMV"));
  EXPECT_EQ(player.Lanes(), 2u);
}

// The player can't play or redeem a code on a copy that is about to be replaced. When the cloud doesn't answer, the
// copy stays.
TEST(Cloud, WhoTakesItsCopyWaitsHalfAMinute) {
  StandInCloud cloud;
  CloudPlayer player(cloud);
  cloud.accounts["first"].base = {"", DataOf(Progress(5, "tablet", SystemClock().Ticks() - day))};
  ASSERT_TRUE(player.Arrive());
  player.Get<ExecuteAuthenticationSignal>()->Dispatch();
  ASSERT_TRUE(player.WaitUntil([&] { return player.See("ProfileConflictPopupMV") != nullptr; }, 2));
  player.Wait(0.5);
  const std::string content = "ProfileConflictPopupMV/Notice/Window/Content/";
  // From here on the cloud is silent, so the chosen copy can't be fetched.
  cloud.isLate = true;
  ASSERT_TRUE(player.Tap(content + "Copies/Remote"));
  ASSERT_TRUE(player.Tap(content + "Confirm"));
  player.Wait(25);
  const std::string curtain = "LoadingIndicatorScreenMV";
  EXPECT_TRUE(player.See(curtain));
  // Both would open a window in normal play. Behind the curtain neither may.
  player.Tap("Settings/Button");
  player.Press(Key::Escape);
  player.Wait(0.5);
  EXPECT_FALSE(player.See("SettingsScreenMV") || player.See("PopupQuitApplicationMV"));

  // Brings the wait to 25 + 0.5 + 6 = 31.5 seconds, just past the half minute, so the curtain must
  // be gone.
  player.Wait(6);
  EXPECT_FALSE(player.See(curtain));
  Mark(player.Profile(), "after");
  player.Wait(61);
  cloud.isLate = false;
  // The answer comes more than a minute too late. It must not replace progress on which the player
  // has gone on, so the 3 lanes stay and not the tablet's 5.
  cloud.AnswerAll();
  player.Wait(1);
  EXPECT_EQ(player.Lanes(), 3u);
  // Killed, so "step after" can only come from a save made during play.
  player.StartAgain(true);
  ASSERT_TRUE(player.Arrive());
  EXPECT_EQ(player.Lanes(), 3u);
  EXPECT_TRUE(StepsOf(player.Profile()).contains("step after"));
}

// Whatever happens, the settings offer to sign in or out again, and the progress of this device goes on.
TEST(Cloud, EveryWayEndsInTheSettings) {
  using Fate = StandInCloud::Fate;
  struct Case {
    const char* what;
    // An empty account stands for a player who cancels the sign-in.
    std::string account;
    Fate fate;
    // The raw data of the copy in the cloud. Empty means that there is none.
    std::string inCloud;
    bool isAsked, isSignedIn;
  };
  // Readable, but with its yard at location 0. Such a copy is replaced without a question.
  PlayerProfile obsolete = Progress(5, "tablet", SystemClock().Ticks());
  obsolete.playfieldSegmentStates.front()->LocationIndex = 0;
  const std::string other = DataOf(Progress(2, "tablet", SystemClock().Ticks() - day));
  const Case cases[] = {{"cancelled", "", Fate::Done, "", false, false},
                        {"refused", "first", Fate::Refused, "", false, false},
                        {"unreadable", "first", Fate::Done, "damage", false, true},
                        {"of the old layout", "first", Fate::Done, DataOf(obsolete), false, true},
                        {"withdrawn", "first", Fate::Done, other, true, true}};
  for (const Case& tested : cases) {
    SCOPED_TRACE(tested.what);
    StandInCloud cloud;
    CloudPlayer player(cloud);
    ASSERT_TRUE(player.Arrive());
    cloud.account = tested.account;
    cloud.fate = tested.fate;
    if (!tested.inCloud.empty()) cloud.accounts["first"].base = {"", tested.inCloud};
    player.Get<OpenSettingsScreenSignal>()->Dispatch();
    player.Wait(0.5);
    ASSERT_TRUE(player.Tap("SignIn"));
    player.Wait(1);
    EXPECT_EQ(player.See("ProfileConflictPopupMV") != nullptr, tested.isAsked);
    // Closes the question without an answer. In the other cases there is no such popup to close.
    player.Get<ClosePopupSignal>()->Dispatch("ProfileConflictPopupMV");
    player.Wait(0.5);
    EXPECT_TRUE(player.See(tested.isSignedIn ? "SignOut" : "SignIn"));
    EXPECT_EQ(player.Lanes(), 3u);
    if (tested.isAsked) {
      EXPECT_EQ(cloud.accounts["first"].base->data, other);  // the player has not chosen yet
    } else if (!tested.inCloud.empty()) {
      // A copy that can't be used is replaced without asking, but its data is kept unchanged as
      // the only backup.
      EXPECT_EQ(player.KeptCopies(), std::vector{tested.inCloud});
    }
    if (!tested.isSignedIn) continue;
    ASSERT_TRUE(player.Tap("SignOut"));
    player.Wait(0.5);
    // Leaving the question about signing out keeps the player signed in.
    player.Press(Key::Escape);
    player.Wait(0.5);
    EXPECT_TRUE(player.See("SignOut"));
  }
}

// ---- Things that happen in any order

class Travels {
 public:
  // The seed decides which events happen and in what order, so a failing journey can be played
  // again.
  explicit Travels(uint64_t seed) : player(cloud), random(seed) {}

  void Begin() {
    // The other devices save first, two times on average, as each turn goes on with a chance of
    // two in three. The check then records what must survive from here on.
    ASSERT_TRUE(Arrive());
    while (Any(3)) SaveElsewhere();
    Check("start");
  }
  // Lets something happen that players on several devices or with bad connections may meet.
  void Step() {
    // Signing in and choosing are listed twice, which gives each 2 chances in 11 instead of 1.
    static constexpr std::pair<const char*, bool (Travels::*)()> events[] = {
        {"play", &Travels::Play},
        {"sign in", &Travels::SignIn},
        {"sign in", &Travels::SignIn},
        {"sign out", &Travels::SignOut},
        {"save elsewhere", &Travels::SaveElsewhere},
        {"weather", &Travels::ChangeWeather},
        {"answer", &Travels::Answer},
        {"choose", &Travels::Choose},
        {"choose", &Travels::Choose},
        {"quit", &Travels::Quit},
        {"reload", &Travels::Reload}};
    // Draws again when an event can't happen now. This ends, because playing, saving elsewhere and
    // changing the weather are possible at any time.
    for (;;) {
      const auto& [name, happens] = events[Any(std::size(events))];
      if (!(this->*happens)()) continue;
      // Waits 0, 0.3 or 0.6 seconds, so that the next event may fall into the middle of this one's
      // effects.
      player.Wait(double(Any(3)) * 0.3);
      return Check(name);
    }
  }
  // Returns whether there is room for another backup: the oldest ones are deleted in the end.
  bool HasRoom() { return player.KeptCopies().size() < 9; }
  std::string story;

 private:
  // Gives 0 to count - 1, as the result is used as an index. Used as a condition, Any(6) is false
  // once in six times.
  size_t Any(size_t count) { return size_t(random.Int(0, int64_t(count))); }
  std::string AnyAccount() { return Any(2) ? "first" : "second"; }

  bool Arrive() {
    for (int i = 0; i < 400 && !player.IsPlaying(); ++i) {
      if (player.See("GDPRPopup")) player.Tap("GDPRPopup/Notice/Window/Content/Confirm");
      player.Wait(0.1);
      // After about five seconds the cloud answers one request per turn. Otherwise a late cloud
      // could hold up the start until the 40 seconds are over.
      if (i > 50 && !cloud.waiting.empty()) cloud.AnswerNext();
    }
    return player.IsPlaying();
  }
  // Each event returns false when it can't happen now.
  bool Play() {
    // The counter is shared with the other devices, so each step has a unique name and can be
    // traced to one place.
    Mark(player.Profile(), std::to_string(++steps));
    // Half of the time nothing is saved explicitly, and the step depends on the game's own saves.
    if (Any(2)) player.Get<IProfileController>()->Save(true);
    player.step = 0.25;
    player.Wait(double(Any(20)));
    player.step = 0.05;
    return true;
  }
  bool SignIn() {
    const auto authentication = player.Get<IAuthenticationController>();
    if (authentication->IsAuthenticated() || authentication->IsAuthenticating()) return false;
    cloud.account = Any(6) ? AnyAccount() : "";
    player.Get<ExecuteAuthenticationSignal>()->Dispatch();
    return true;
  }
  bool SignOut() {
    if (!player.Get<IAuthenticationController>()->IsAuthenticated() || Any(2)) return false;
    player.Get<ExecuteSignOutSignal>()->Dispatch();
    player.Wait(0.5);
    // The question may not have come up, for example behind another window. The event counts all
    // the same.
    player.Tap("PopupSignOutMV/Question/Card/Window/Content/Answers/SignOut");
    return true;
  }
  // The tablet is ahead, but its clock is slow. The phone is behind, but its clock is fast.
  bool SaveElsewhere() {
    PlayerProfile& other = Any(2) ? tablet : phone;
    Mark(other, std::to_string(++steps));
    // One copy in six is damaged. The number makes each damaged text different, so that its loss
    // can be noticed.
    const SavedGame copy{"", Any(6) ? DataOf(other) : "damage " + std::to_string(steps)};
    StandInCloud::Copies& copies = cloud.accounts[AnyAccount()];
    // A second device may save beside the first copy without merging, which gives the account two
    // copies. Otherwise the new copy replaces the base, and the old one counts as kept by the
    // device that replaced it.
    if (copies.base && !copies.unmerged && Any(2)) {
      copies.unmerged = copy;
    } else {
      if (copies.base) elsewhere.push_back(copies.base->data);
      copies.base = copy;
    }
    return true;
  }
  bool ChangeWeather() {
    cloud.fate = Any(3) ? StandInCloud::Fate::Done : StandInCloud::Fate(Any(3));
    cloud.isLate = Any(3) == 0;
    refuses = Any(6) == 0;
    LetDiskRefuse();
    return true;
  }
  // Lets the disk refuse to keep backups of replaced copies.
  void LetDiskRefuse() {
    // Only writing files with ".cloud" in their path fails, as on a full disk; the save itself is
    // spared. The flag is read at each write, so a change of weather takes effect at once.
    player.game->Shared().Get<Files>()->intercept = [this](FileStep step, const std::string& path) {
      return refuses && step == FileStep::Write && path.find(".cloud") != path.npos ? ENOSPC : 0;
    };
  }
  bool Answer() {
    if (cloud.waiting.empty()) return false;
    // Delivers one to eight answers. The list is checked each time, because handling an answer can
    // change it.
    for (size_t i = 1 + Any(8); i > 0 && !cloud.waiting.empty(); --i) {
      cloud.AnswerNext();
      player.Wait(0.2);
    }
    return true;
  }
  bool Choose() {
    if (!player.Get<IGuiWindowQuery>()->HasPopup()) return false;
    player.Wait(0.5);
    const std::string content = "ProfileConflictPopupMV/Notice/Window/Content/";
    // Another popup may be open instead of the conflict. Then the copies can't be tapped, and
    // Escape tries to close it.
    if (!player.Tap(content + (Any(2) ? "Copies/Local" : "Copies/Remote"))) player.Press(Key::Escape);
    player.Tap(content + "Confirm");
    return true;
  }
  bool Quit() {
    if (Any(4)) return false;
    player.StartAgain(Any(2));
    // The new game has its own Files, so the refusal must be set up again.
    LetDiskRefuse();
    return Arrive();
  }
  bool Reload() {
    if (Any(4)) return false;
    player.Get<ReloadGameSignal>()->Dispatch();
    // One frame lets the reload begin. Otherwise Arrive could find the old game still playing and
    // return at once.
    player.Frame();
    return Arrive();
  }

  // Checks that each former save still exists, and so does each copy that was ahead of the save or saved later.
  void Check(const char* event) {
    // The last event may have led to another copy being loaded, and the game must be back before
    // its profile is read.
    if (!player.IsPlaying()) {
      ASSERT_TRUE(Arrive());
    }
    story += std::string(event) + ", ";
    player.Get<WorkQueue>()->Wait();  // a save may still be written
    const Files files(player.data);
    const auto save = player.Decode(files.Read(saveFile).value_or(""));
    ASSERT_TRUE(save) << story;
    std::vector<std::string> inCloud;
    for (const auto& [name, copies] : cloud.accounts)
      for (const auto& copy : {copies.base, copies.unmerged})
        if (copy) inCloud.push_back(copy->data);
    // Everything that still exists somewhere: backups here, copies in the cloud and copies kept by
    // other devices. The save itself is added below.
    std::vector<std::string> all = player.KeptCopies();
    all.insert(all.end(), inCloud.begin(), inCloud.end());
    all.insert(all.end(), elsewhere.begin(), elsewhere.end());

    std::set<std::string> unreadable;
    // The save comes first, as the end of this method relies on it being at the front.
    std::vector<Steps> there{StepsOf(*save)};
    for (const std::string& data : all)
      if (const auto copy = player.Decode(data))
        there.push_back(StepsOf(*copy));
      else
        unreadable.insert(data);
    // All steps of a set must be together in one copy. {1, 2} survives in {1, 2, 3}, but not in
    // {1} and {2} apart.
    for (const Steps& steps : precious)
      EXPECT_TRUE(std::any_of(
          there.begin(), there.end(),
          [&](const Steps& copy) { return std::includes(copy.begin(), copy.end(), steps.begin(), steps.end()); }))
          << story << "lost: " << *steps.rbegin();
    // Damaged data has no steps to compare, so exactly the same text must still be there.
    for (const std::string& data : preciousDamage) EXPECT_TRUE(unreadable.contains(data)) << story << "lost: " << data;

    // Recorded only after the checks above, so each state is demanded from the next event on. The
    // sets only grow, and nothing that was once precious may vanish later.
    precious.insert(there.front());
    for (const std::string& data : inCloud)
      if (const auto copy = player.Decode(data); !copy)
        preciousDamage.insert(data);
      else if (CloudCopies::IsWorthKeeping(*copy, save.get()))
        precious.insert(StepsOf(*copy));
  }

  // Declared before the player, who holds a reference to it: members are constructed in this order
  // and destroyed in reverse.
  StandInCloud cloud;
  CloudPlayer player;
  Random random;
  PlayerProfile tablet = Progress(5, "tablet", SystemClock().Ticks() - day);
  PlayerProfile phone = Progress(2, "phone", SystemClock().Ticks() + day);
  int steps = 0;
  bool refuses = false;
  std::vector<std::string> elsewhere;  // copies replaced by other devices, which have kept them
  // The sets of steps that must each be contained in some copy after every event.
  std::set<Steps> precious;
  std::set<std::string> preciousDamage;
};

TEST(Cloud, LosesNothingInWhateverOrderThingsHappen) {
  const char* journeys = std::getenv("TOLLBROOK_JOURNEYS");
  // Ten journeys unless the environment variable gives another number. The first failure ends the
  // loop, so the story printed belongs to the journey that failed.
  for (int seed = 1; seed <= (journeys ? std::atoi(journeys) : 10) && !HasFailure(); ++seed) {
    SCOPED_TRACE(seed);
    Travels travels{uint64_t(seed)};
    travels.Begin();
    // A failed assertion leaves only the method it is in, so failures are checked here before each
    // further step. A journey also ends when there is no room for backups, as deleting old ones
    // would look like a loss.
    for (int i = 0; i < 60 && travels.HasRoom() && !HasFatalFailure() && !HasNonfatalFailure(); ++i) travels.Step();
  }
}

}  // namespace
