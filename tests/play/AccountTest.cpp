/*
 * Plays the game by taps and keys and checks what happens to the player's account: the name, the
 * letter to support, support codes and the payment for an old hub. An Owner prepares a data
 * folder, starts a game on it and waits until the player arrives. Kill and Restart start another
 * game on what the last one has stored, which shows whether a change has reached the disk. Codes
 * are sent to a Backend over a connection in real time, and a test can hold its guard to delay the
 * answer.
 */
#include <algorithm>
#include <atomic>
#include <cerrno>
#include <mutex>

#include "Contracts.h"
#include "FullHub.h"
#include "Player.h"
#include "Readable.h"
#include "WebService.h"
#include "account/compensation/PlayerCompensationProxy.h"
#include "engine/Device.h"
#include "engine/ILinks.h"
#include "engine/Json.h"
#include "engine/Strings.h"
#include "goals/challenge/ContractChallengeSignals.h"
#include "playfield/ILocationProxy.h"
#include "profile/IProfileController.h"
#include "profile/IProfileModel.h"
#include "runtime/SessionSignals.h"
#include "runtime/gdpr/Gdpr.h"
#include "standins/PinnedColumns.h"

namespace {

// Takes the place of the player's mail program and browser: keeps the last address that was opened.
struct Letterbox final : ILinks {
  // The comma first stores the address and then returns true, so the game takes the link as
  // opened.
  bool Open(std::string_view address) override { return opened = address, true; }
  std::string opened;
};

class Owner : public Player {
 public:
  explicit Owner(
      const std::string& name, const std::function<void(const std::filesystem::path& data)>& prepare =
                                   [](const auto& data) { SaveFullHub(data, SystemClock().Ticks()); })
      : Player(name, prepare, [this](Context& shared) { shared.Bind<ILinks>().ToValue(letterbox); }) {
    // An ASSERT can't stand in a constructor because it returns, so the arrival is checked with
    // EXPECT.
    EXPECT_TRUE(Arrive());
  }
  // control is the path below Columns. The settings have to disappear once it is tapped, whatever
  // it leads to.
  void OpenFromSettings(const std::string& control) {
    ASSERT_TRUE(Tap("Settings/Button"));
    Wait(0.5);
    ASSERT_TRUE(Tap("SettingsScreenMV/Card/Window/Content/Columns/" + control));
    Wait(0.5);
    EXPECT_FALSE(See("SettingsScreenMV"));
  }
  // Ends the game without a last save, as a power failure does, and starts it again.
  void Kill() {
    // The old game has to be gone before the next one opens the same folder. Nothing here asks it
    // to save.
    game.reset();
    Start();
    ASSERT_TRUE(Arrive());
  }
  Letterbox letterbox;
};

// ---- Name

TEST(Name, IsChangedInTheSettingsAndInTheTableOfRanks) {
  Owner player("name");
  player.LeaveGreetings();
  const std::string popup = "PopupChangeNameMV/Card/Window/Content/";
  player.OpenFromSettings("Links/ChangeName");
  ASSERT_TRUE(player.Tap(popup + "Name"));
  player.Type("Anna");  // replaces the suggested name
  ASSERT_TRUE(player.Tap(popup + "Save"));
  player.Wait(0.5);
  EXPECT_FALSE(player.See("PopupChangeNameMV"));
  EXPECT_EQ(player.Get<IProfileController>()->PlayerName(), "Anna");

  HaveChallenge(player);
  player.Get<OpenContractChallengeMenuSignal>()->Dispatch(ContractChallengeMenuType::LeaderBoard);
  player.Wait(0.6);
  ExpectReadable(player, "ContractChallengeMenuMV", "ChallengeWithName");
  ASSERT_TRUE(player.Tap("Line/ChangeName"));
  player.Wait(0.5);
  EXPECT_FALSE(player.See("Entry/Rewards/RewardLine")) << "the tap on the button hit another one below it";
  ASSERT_TRUE(player.Tap(popup + "Name"));
  // The field now holds a chosen name, so the text goes behind Anna instead of replacing it, and
  // Enter saves like the button.
  player.Type(" the <b>Great");
  player.Press(Key::Enter);
  player.Wait(0.5);
  const std::string name = "Anna the <b>Great";
  const SceneObject* shown = player.See("Line/Player");
  ASSERT_TRUE(shown);
  EXPECT_EQ(shown->Get<Text>()->text, name);
  // If <b> were taken as markup, it would take no room and the line would be narrower. The width
  // shows that the characters of the tag are drawn.
  const Vector2 size = shown->Get<Text>()->ContentSize(0);
  EXPECT_GT(size.x, player.game->Shared().Get<IMeasures>()->TextSize(name, {.size = size.y}).x + 5) << "no <b> is seen";

  ASSERT_TRUE(player.Tap("Line/ChangeName"));
  player.Wait(0.5);
  ASSERT_TRUE(player.Tap(popup + "Name"));
  // Closing the window drops what was typed, so after the restart the earlier name must still be
  // there.
  player.Type("Nobody");
  ASSERT_TRUE(player.Tap("PopupChangeNameMV/Card/Window/Head/Close"));
  player.Restart();
  ASSERT_TRUE(player.Arrive());
  EXPECT_EQ(player.Get<IProfileController>()->PlayerName(), name);

  // A player without a name gets the usual one, in the game's language.
  player.LeaveGreetings();
  player.OpenFromSettings("Links/ChangeName");
  ASSERT_TRUE(player.Tap(popup + "Name"));
  // The name has 17 characters, so 20 presses are enough to empty the field.
  for (int i = 0; i < 20; ++i) player.Press(Key::Backspace);
  ASSERT_TRUE(player.Tap(popup + "Save"));
  EXPECT_EQ(player.Get<IProfileController>()->PlayerName(), PlayerProfile::DefaultPlayerName);
}

// ---- Support

// Returns the text of the letter in a mailto link, decoded.
std::string BodyOf(const std::string& link) {
  std::string body;
  // The link must contain &body=, whose length is the 6.
  for (size_t i = link.find("&body=") + 6; i < link.size(); ++i)
    if (link[i] == '%') {
      // Two hex digits follow the percent sign: %3A gives 0x3A, a colon. Moving i by two here and
      // by one in the loop skips all three characters.
      body += char(std::stoi(link.substr(i + 1, 2), nullptr, 16));
      i += 2;
    } else {
      body += link[i];
    }
  return body;
}

TEST(Support, IsWrittenToWithTheSaveInTheLetterOrBesideIt) {
  Owner player("support", [](const auto& data) {
    SaveFullHub(data, SystemClock().Ticks());
    Files(data).Write("Settings.json", R"({"supportAddress": "support@tollbrook.example"})");
  });
  player.LeaveGreetings();
  player.OpenFromSettings("Links/Support");
  const std::string link = player.letterbox.opened;
  EXPECT_TRUE(link.starts_with(
      "mailto:support@tollbrook.example?subject=Quillfen%3A%20Tollbrook%21%20-%20Support%20Ticket&body=%0A%0A%0A-%0A"))
      << link;
  const std::string body = BodyOf(link);
  EXPECT_NE(body.find("\nVersion: 1.0.0\nDevice model: "), body.npos) << body;
  EXPECT_EQ(body.find("Support key"), body.npos);
  // The full hub is too long for the letter, so the letter names a file to attach and leaves the
  // support key to that file.
  const size_t place = body.find("\n\nPlease attach this file to your mail: /");
  ASSERT_NE(place, body.npos) << body;
  // The first slash from place on starts the absolute path, which runs to the end of the letter.
  const std::filesystem::path file = body.substr(body.find('/', place));
  EXPECT_EQ(file, std::filesystem::absolute(player.data) / "Profile/SupportTicket.txt");
  const std::string complete = *Files(player.data).Read("Profile/SupportTicket.txt");
  // The file repeats the letter up to place and adds the key. Its last line is the stored profile
  // in base64.
  EXPECT_TRUE(complete.starts_with(body.substr(0, place) + "\nSupport key: \n"));
  EXPECT_EQ(FromBase64(complete.substr(complete.rfind('\n') + 1)),
            player.Get<IProfileController>()->ReadProfileDataRaw());

  // A short save is sent in the letter.
  Files(player.data).Write("Profile/PlayerProfile.zrs", ToBase64("<PlayerProfile/>"));
  player.OpenFromSettings("Links/Support");
  EXPECT_TRUE(BodyOf(player.letterbox.opened).ends_with("MB VRAM\nSupport key: \n" + ToBase64("<PlayerProfile/>")));
  Files(player.data).Delete("Profile/PlayerProfile.zrs");
  player.OpenFromSettings("Links/Support");
  EXPECT_TRUE(BodyOf(player.letterbox.opened).ends_with("MB VRAM"));
}

TEST(Support, ConsentIsTakenBackInTheSettings) {
  Owner player("consent");
  player.LeaveGreetings();
  player.Get<IGdprService>()->SetAccepted(true);
  player.OpenFromSettings("Switches/Consent/Line/Reject");
  ASSERT_TRUE(player.Tap("Answers/Revoke"));
  player.Wait(0.5);
  EXPECT_FALSE(player.Get<IGdprService>()->IsAccepted());
  // The settings went away for the question and come back after the answer.
  EXPECT_TRUE(player.See("SettingsScreenMV"));
}

// ---- Codes

// Stands in for the maker's service: knows the players' devices and the codes, and pays each code once.
class Backend {
 public:
  std::map<std::string, std::string> codes;  // each with its answer; an empty answer gets lost on its way
  std::string accepted = "none";             // the only token that is accepted
  std::string device;
  std::vector<std::string> asked;  // "consume CODE", "authenticate"
  std::mutex guard;                // for all members above
  // Declared last, so it is built after the members that Answer uses and destroyed before them.
  WebService web{[this](const std::string& request) { return Answer(request); }};

 private:
  WebService::Answer Answer(const std::string& request) {
    // A test that holds guard keeps the answer waiting until it lets go, which plays the part of a
    // slow network.
    const std::lock_guard lock(guard);
    const auto has = [&request](const std::string& text) { return request.find(text) != request.npos; };
    EXPECT_TRUE(has("\r\nAccept: application/json\r\nContent-Type: application/json\r\nZUMO-API-VERSION: 2.0.0\r\n"));
    const std::string path = request.substr(0, request.find(" HTTP/"));
    if (path == "POST /api/v1/authentication/authenticate") {
      asked.push_back("authenticate");
      // The secret in these tests has a colon of its own. That is allowed, because the first colon
      // is the one that separates it from the name.
      EXPECT_TRUE(has("\r\nAuthorization: Basic " + ToBase64("game:s:cret") + "\r\n"));
      EXPECT_TRUE(has("\"PrincipalId\": \"" + device + "\"")) << request;
      // The length of the list numbers the token, so the first request gives token1. Once stored
      // in accepted, it replaces the token before.
      accepted = "token" + std::to_string(asked.size());
      return {200, R"({"token": ")" + accepted + "\"}"};
    }
    const std::string consume = "GET /api/v1/supportcode/consume/";
    EXPECT_TRUE(path.starts_with(consume)) << path;
    const std::string code = path.substr(consume.size());
    asked.push_back("consume " + code);
    // Refuses before it looks for the code, so a request with an old token doesn't spend the code
    // and can be repeated.
    if (!has("\r\nAuthorization: Bearer " + accepted + "\r\n")) return {401};
    // extract takes the code out, so a second request for it gets 404. A code with an empty answer
    // is spent as well, though its answer never arrives.
    const auto found = codes.extract(code);
    if (!found) return {404, "unknown"};
    return {found.mapped().empty() ? WebService::Answer::lost : 200, found.mapped()};
  }
};

class Codes : public testing::Test {
 protected:
  Codes() {
    player.LeaveGreetings();
    const std::lock_guard lock(backend.guard);
    backend.device = player.Get<IProfileModel>()->Profile()->deviceUniqueIdentifier;
  }
  void Enter(const std::string& code) {
    ASSERT_TRUE(player.Tap(popup + "Code"));
    player.Type(code);
    {
      // With the guard held, no answer can come between the two taps. The second tap is left out
      // if the code was refused at once, because Send would then dismiss the error.
      const std::lock_guard slow(backend.guard);
      ASSERT_TRUE(player.Tap(popup + "Send"));
      if (!player.See(popup + "Messages/Error")) player.Tap(popup + "Send");  // a second, impatient tap
    }
    // Has to wait outside the block above: as long as slow holds the guard, no answer can arrive.
    AwaitAnswer();
  }
  void AwaitAnswer() {
    Await([this] { return player.See(popup + "Messages/Error") || IsRedeemed(); });
  }
  // Waits in real time, because the network doesn't follow the game's time.
  void Await(const std::function<bool()>& holds) {
    // A frame runs between the checks, so that the game can take up the answer.
    while (!holds()) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      player.Frame();
    }
  }
  bool IsRedeemed() { return player.See(popup + "Messages/Redeemed") != nullptr; }
  // Dismisses the error, which also clears the field.
  void Retry() {
    player.Tap(popup + "Send");
    player.Frame();
    EXPECT_FALSE(player.See(popup + "Messages/Error"));
    player.Tap(popup + "Code");
    for (int i = 0; i < 8; ++i) player.Press(Key::Backspace);
  }
  std::vector<std::string> Asked() {
    const std::lock_guard lock(backend.guard);
    // Hands over the list and empties it, so each check sees just the requests since the one
    // before.
    return std::exchange(backend.asked, {});
  }
  const std::string popup = "PopupSupportCodeRequestMV/Card/Window/Content/";
  Backend backend;
  // Must be declared after backend, since its settings contain the address of the running service.
  // It is also destroyed first.
  Owner player{"codes", [this](const std::filesystem::path& data) {
                 SaveFullHub(data, SystemClock().Ticks());
                 Files(data).Write("Settings.json", R"({"backendServiceClientId": "game", "backendServiceUrl": ")" +
                                                        backend.web.base +
                                                        R"(", "backendServiceClientSecret": "s:cret"})");
               }};
};

using Requests = std::vector<std::string>;

TEST_F(Codes, ArePaidOnce) {
  const std::string gems = R"({"code": "x", "entries": [{"definition": "Currency.Hard", "amount": 70}]})";
  backend.codes = {{"ABCDI123", gems}, {"TWICE222", gems}, {"GETSLQST", ""}, {"EMPTY111", R"({"code": "EMPTY111"})"}};
  const int64_t before = player.Gems();
  player.OpenFromSettings("Links/SupportCode");
  Enter("abcdi123");
  EXPECT_TRUE(IsRedeemed());
  EXPECT_EQ(player.Gems(), before + 70);
  // The code was typed in lower case and is sent in capitals. A token is fetched because there is
  // none yet; the next code goes out with the same one.
  EXPECT_EQ(Asked(), (Requests{"authenticate", "consume ABCDI123"}));
  player.Wait(0.5);
  ExpectReadable(player, "PopupSupportCodeRequestMV", "CodeRedeemed");

  Enter("ABCDI123");
  EXPECT_FALSE(IsRedeemed());
  EXPECT_EQ(player.Gems(), before + 70);
  EXPECT_EQ(Asked(), (Requests{"consume ABCDI123"}));
  ExpectReadable(player, "PopupSupportCodeRequestMV", "CodeRefused");

  Retry();
  {
    const std::lock_guard lock(backend.guard);
    // The service now expects another token. The game gets 401, authenticates and sends the code
    // once more, which pays because the refusal hasn't spent it.
    backend.accepted = "another";
  }
  Enter("TWICE222");
  EXPECT_TRUE(IsRedeemed());
  EXPECT_EQ(player.Gems(), before + 140);
  EXPECT_EQ(Asked(), (Requests{"consume TWICE222", "authenticate", "consume TWICE222"}));

  Enter("GETSLQST");
  EXPECT_FALSE(IsRedeemed());
  EXPECT_EQ(player.Gems(), before + 140);
  EXPECT_EQ(Asked(), (Requests{"consume GETSLQST"})) << "the code must not be sent again: it may be spent";

  Retry();
  Enter("EMPTY111");
  EXPECT_TRUE(IsRedeemed());
  EXPECT_EQ(player.Gems(), before + 140);

  Asked();
  // These are refused without a request: one is too short, the others contain the letter O, the
  // digit 0, a letter outside ASCII or parts of a path. The fourth literal is split because the
  // escape before the 1 would otherwise take it in as another hex digit.
  for (const char* code : {"ABCDEF1", "ABCDEFO1", "ABCDEF10",
                           "ABCDE\xC3\x9F"
                           "1",
                           "../../AB"}) {
    Enter(code);
    EXPECT_FALSE(IsRedeemed()) << code;
    Retry();
  }
  EXPECT_EQ(Asked(), Requests());

  // Kill skips the last save, so the gems must have been stored when they were paid.
  player.Kill();
  EXPECT_EQ(player.Gems(), before + 140);
}

TEST_F(Codes, ArePaidToWhoHasClosedTheWindow) {
  const std::string gems = R"({"code": "x", "entries": [{"definition": "Currency.Hard", "amount": 70}]})";
  backend.codes = {{"FIRST111", gems}, {"SECND222", gems}};
  const int64_t before = player.Gems();
  player.OpenFromSettings("Links/SupportCode");
  ASSERT_TRUE(player.Tap(popup + "Code"));
  player.Type("FIRST111");
  {
    // Holds the first answer back while the window is closed and opened again and part of the next
    // code is typed. The new window then reports the result of the code that the old one sent.
    const std::lock_guard slow(backend.guard);
    ASSERT_TRUE(player.Tap(popup + "Send"));
    player.Press(Key::Escape);
    player.Wait(0.5);
    ASSERT_FALSE(player.See("PopupSupportCodeRequestMV"));
    player.OpenFromSettings("Links/SupportCode");
    ASSERT_TRUE(player.Tap(popup + "Code"));
    player.Type("SECND");
  }
  AwaitAnswer();
  EXPECT_EQ(player.Gems(), before + 70);
  Enter("222");  // typed behind the first code, which is still in the field
  EXPECT_EQ(player.Gems(), before + 140);
  EXPECT_EQ(Asked(), (Requests{"authenticate", "consume FIRST111", "consume SECND222"}));
}

// The answer may come while the game is loaded again, or when another copy is about to replace the progress.
TEST_F(Codes, AreKeptForTheGameThatComesNext) {
  const std::string gems = R"({"code": "x", "entries": [{"definition": "Currency.Hard", "amount": 70}]})";
  backend.codes = {{"FIRST111", gems}, {"SECND222", gems}, {"THIRD333", gems}};
  const int64_t before = player.Gems();
  const auto reload = [&] {
    player.Get<ReloadGameSignal>()->Dispatch();
    player.Frame();
    ASSERT_TRUE(player.Arrive());
  };
  player.OpenFromSettings("Links/SupportCode");
  Enter("FIRST111");
  ASSERT_TRUE(player.Tap(popup + "Code"));
  player.Type("SECND222");
  {
    // Keeps the answer away until the reloaded game has arrived, so the payment has to reach a
    // game that didn't send the code itself.
    const std::lock_guard slow(backend.guard);
    ASSERT_TRUE(player.Tap(popup + "Send"));
    reload();
    EXPECT_EQ(player.Gems(), before + 70);
  }
  Await([&] { return player.Gems() != before + 70; });
  EXPECT_EQ(player.Gems(), before + 140);

  player.LeaveGreetings();
  player.OpenFromSettings("Links/SupportCode");
  // While saving is forbidden, a payment couldn't be kept. The gems therefore wait, and the game
  // after the reload pays them: 3 * 70 = 210. The Kill that follows shows that they are neither
  // lost nor paid twice.
  player.Get<IProfileController>()->AllowSaving(false);
  Enter("THIRD333");
  player.Wait(2);
  EXPECT_EQ(player.Gems(), before + 140);
  reload();
  player.Wait(2);
  EXPECT_EQ(player.Gems(), before + 210);
  player.Kill();
  player.Wait(2);
  EXPECT_EQ(player.Gems(), before + 210);
}

TEST_F(Codes, TakeNothingAndFloodNobody) {
  // The entries are judged one by one: the negative one takes nothing, the boosters stop at 1000
  // items, and neither the unknown definition nor the shop keeps the last entry from being paid.
  // The other two codes are refused as a whole, one for an amount that fits no integer and one
  // because the answer is a list instead of an object.
  backend.codes = {{"HUGE1111", R"({"entries": [
    {"definition": "Currency.Hard", "amount": -50}, {"definition": "Booster.MegaDoubler", "amount": 2000000000},
    {"definition": "No.Such", "amount": 1}, {"definition": "Shop.Main", "amount": 3},
    {"definition": "Currency.Soft", "amount": 2147483647}]})"},
                   {"WRONG111", R"({"entries": [{"definition": "Currency.Hard", "amount": 1e300}]})"},
                   {"LIST1111", R"([{"definition": "Currency.Hard", "amount": 5}])"}};
  const int64_t gems = player.Gems();
  const int64_t money = player.Money();
  const auto booster = player.Get<IDefinitionManager>()->GetDefinition("Booster.MegaDoubler");
  ASSERT_TRUE(booster);
  player.OpenFromSettings("Links/SupportCode");
  Enter("HUGE1111");
  EXPECT_TRUE(IsRedeemed());
  EXPECT_EQ(player.Gems(), gems);
  // At least this much, because the hub may earn money in the meantime.
  EXPECT_GE(player.Money(), money + 2147483647);
  EXPECT_EQ(player.Get<IItemManager>()->GetItems(booster).Size(), 1000u);
  for (const char* code : {"WRONG111", "LIST1111"}) {
    Enter(code);
    EXPECT_FALSE(IsRedeemed()) << code;
    Retry();
  }
  EXPECT_EQ(player.Gems(), gems);
}

// ---- Compensation

// Saves a hub from before there was a world map, which the player has to leave.
void SaveOldHub(const std::filesystem::path& data) {
  PlayerProfile profile = FullHub(SystemClock().Ticks(), 0, 5, 1);
  auto& area = static_cast<TruckLoadingAreaPersistentState&>(*profile.playfieldSegmentStates[0]);
  area.conveyorState.speed = area.craneState.speedLevel = area.droneState->SpeedLevel = 5;
  for (TruckState& truck : *area.truckStates) truck.speedLevel = truck.cargoLevel = 5;
  profile.playfieldSegmentStates.push_back(FullBuilding<BankSegmentPersistentState>(SegmentType::TruckLoadingArea));
  profile.playfieldSegmentStates.push_back(FullTruckArea(2));  // segments at the new locations are removed, too
  profile.playfieldSegmentStates.back()->LocationIndex = 1;
  SaveProfile(data, profile);
  SaveColumns(data, {{"WorldmapForceMigration", {1}}, {"WorldmapEnabled", {1}}});
}

TEST(Compensation, IsPaidOnceWheneverTheGameEnds) {
  const std::string confirm = "PlayerCompensationMenuMV/Card/Window/Content/Answer/Confirm";
  // Counts the frames between the release of the button and the end of the game. The round with 1
  // shows that the reward and the move must be stored within the frame that sees the release.
  for (int frames = 0; frames < 6; ++frames) {
    SCOPED_TRACE(frames);
    Owner player("compensation", SaveOldHub);
    const auto findMenu = [&] {
      return player.WaitUntil(
          [&] {
            if (player.See(confirm)) return true;
            if (!player.See("PlayerCompensationMenuMV")) player.Press(Key::Escape);  // closes other greetings
            return false;
          },
          15);
    };
    const int64_t before = player.Gems();
    // Counted before the payment, because the list is replaced by it. The backup must later have
    // the same size.
    const size_t stood = player.Get<IProfileModel>()->Profile()->playfieldSegmentStates.size();
    ASSERT_EQ(player.Get<ILocationProxy>()->CurrentLocationIndex(), 0);
    ASSERT_TRUE(findMenu());
    player.Wait(0.5);
    if (frames == 0) ExpectReadable(player, "PlayerCompensationMenuMV", "Compensation");
    const Vector2 place = Player::PlaceOf(*player.See(confirm));
    // Press and release are set by hand, so that the game can be ended at a chosen frame after
    // them.
    player.game->input.pointer = place;
    player.game->input.pressed = true;
    player.Frame();
    player.game->input.pressed = false;
    // The first of these frames notices the release. With 0 the game has seen the press alone, so
    // nothing is paid and the menu has to come again.
    for (int i = 0; i < frames; ++i) player.Frame();
    player.Kill();
    if (frames == 0) {  // the button was not released yet
      EXPECT_EQ(player.Gems(), before);
      ASSERT_TRUE(findMenu());
      player.Wait(0.2);
      ASSERT_TRUE(player.Tap(confirm));
      player.Wait(1);
      ASSERT_TRUE(player.WaitUntil([&] { return player.See("PopupPlayerCompensationRewardMV") != nullptr; }, 10));
      player.Wait(0.5);
      ExpectReadable(player, "PopupPlayerCompensationRewardMV", "CompensationPaid");
      player.Kill();
    }
    // Fetched after Kill, because it belongs to the game that has been started last.
    const PlayerProfile& profile = *player.Get<IProfileModel>()->Profile();
    EXPECT_EQ(player.Gems(), before + 300);
    // The backup has as many segments as stood before, including those of the other location,
    // while one new truck area stands at location 1.
    EXPECT_EQ(profile.obsoletePlayfieldSegmentStatesBackup.size(), stood);
    int areas = 0;
    for (const auto& state : profile.playfieldSegmentStates) {
      areas += state->Type() == SegmentType::TruckLoadingArea;
      EXPECT_GT(state->LocationIndex, 0) << state->ClassName();
    }
    EXPECT_EQ(areas, 1);
    EXPECT_EQ(player.Get<ILocationProxy>()->CurrentLocationIndex(), 1);
    player.Restart();
    ASSERT_TRUE(player.Arrive());
    player.Wait(5);
    EXPECT_FALSE(player.See("PlayerCompensationMenuMV"));
    EXPECT_EQ(player.Gems(), before + 300);
  }
}

// Wherever the disk fails, the player has either the old hub or the reward.
TEST(Compensation, IsWholeOrNotAtAll) {
  const std::string content = "PlayerCompensationMenuMV/Card/Window/Content/";
  // The number of file steps that succeed before the disk fails. With 1000 the payment is expected
  // to go through.
  for (const int steps : {1, 2, 3, 4, 6, 1000}) {
    SCOPED_TRACE(steps);
    // Declared before player, so it outlives the game whose file access refers to it.
    std::atomic<int> left = steps;
    Owner player("disk", SaveOldHub);
    const int64_t before = player.Gems();
    ASSERT_TRUE(player.WaitUntil(
        [&] {
          if (!player.See("PlayerCompensationMenuMV")) player.Press(Key::Escape);
          return player.See(content + "Answer/Confirm") != nullptr;
        },
        15));
    player.Wait(0.5);
    player.game->Shared().Get<Files>()->intercept = [&left](FileStep, const std::string&) {
      // Starting at 2, two steps pass and leave 0; the third fails and leaves -1. A negative left
      // therefore tells that a step has failed.
      return left-- > 0 ? 0 : EIO;
    };
    ASSERT_TRUE(player.Tap(content + "Answer/Confirm"));
    player.Wait(0.2);
    // Read before Kill, which ends this game and could use up more steps.
    const bool isLost = left < 0;
    player.Kill();
    const bool hasMoved = player.Get<ILocationProxy>()->CurrentLocationIndex() == 1;
    // The location, the gems and the backup must agree with each other. Staying at the old hub is
    // accepted just when a step has failed.
    EXPECT_EQ(player.Gems(), before + (hasMoved ? 300 : 0));
    EXPECT_EQ(player.Get<IProfileModel>()->Profile()->obsoletePlayfieldSegmentStatesBackup.empty(), !hasMoved);
    EXPECT_TRUE(hasMoved || isLost);
  }
}

// The score counts levels and purchases, at the old location only.
TEST(Compensation, FollowsTheProgress) {
  Owner player("score");
  const auto compensation = player.Get<PlayerCompensationProxy>();
  SegmentStates& saved = player.Get<IProfileModel>()->Profile()->playfieldSegmentStates;
  // Replaces the segments of the live profile by this single one. It takes ownership, so the
  // callers pass a copy and go on changing their own state.
  const auto scoreOf = [&](std::unique_ptr<SegmentPersistentState> state) {
    saved.clear();
    saved.push_back(std::move(state));
    return compensation->GetStatusOverviewValueSum();
  };
  TruckLoadingAreaPersistentState area;
  area.conveyorState.speed = 2;
  area.craneState.speedLevel = 3;
  area.truckStates.emplace(2);
  area.truckStates->at(0).speedLevel = 1;
  area.truckStates->at(1).speedLevel = 2;
  area.truckStates->at(1).cargoLevel = 4;
  // The levels make 2 + 3 + 1 + 2 + 4 = 12; the other 5 are for what was bought.
  EXPECT_EQ(scoreOf(area.Copy()), 17);
  area.LocationIndex = 1;
  EXPECT_EQ(scoreOf(area.Copy()), 0);
  area.LocationIndex = 0;
  area.truckStates->at(0).speedLevel = area.truckStates->at(1).speedLevel = std::numeric_limits<int32_t>::max();
  // Two levels at the maximum would overflow the sum, which stops at the maximum instead.
  EXPECT_EQ(scoreOf(area.Copy()), std::numeric_limits<int32_t>::max());

  TrainSegmentPersistentState station;
  station.conveyorState = ConveyorState{4};
  station.craneStates.emplace(2, CraneState{.speedLevel = 3});
  station.trainStates.emplace(3, TrainState{.speedLevel = 1, .cargoLevel = 2});
  // In order: 4 + 1 for the conveyor and the station, two cranes at level 3, three trains with
  // levels 1 + 2, then the purchases, with 1 for each crane and 2 for each train.
  EXPECT_EQ(scoreOf(station.Copy()), 5 + 2 * 3 + 3 * 3 + 2 + 2 * 3);

  SeaPortSegmentPersistentState port;
  port.Ships.emplace(2, SeaPortShipState{.speedLevel = 5});
  port.Cranes.emplace(1, CraneState{.speedLevel = 7});
  EXPECT_EQ(scoreOf(port.Copy()), 2 * 5 + 7) << "a port without a list of forklifts must not count any";
  port.Forklifts.emplace(1, SeaPortForkliftState{{2}});
  // With the list there, the port adds the forklift's level 2 and the purchases: two ships, one
  // crane, one forklift and the port itself.
  EXPECT_EQ(scoreOf(port.Copy()), 2 * 5 + 7 + 2 + 2 + 1 + 1 + 1);

  AirportSegmentState airport;
  airport.cargoDeliveryCarState = CargoDeliveryCarState{3, 1};
  airport.Airplanes.emplace(1, AirplaneState{.speedLevel = 4});
  airport.Lifters.emplace(2, LifterState{.SpeedLevel = 1});
  airport.Transporters.emplace(1, AirportTransporterState{{6}});
  // The levels make 3 + 1 + 4 + 2 * 1 + 6 = 16; the other 6 are for purchases.
  EXPECT_EQ(scoreOf(airport.Copy()), 4 + 2 + 4 + 2 + 6 + 4);
  EXPECT_EQ(scoreOf(std::make_unique<HotelSegmentPersistentState>()), 1);
  EXPECT_EQ(scoreOf(std::make_unique<ParkPersistentState>()), 0);

  const auto thresholdOf = [&](int32_t score) {
    const auto* earned = compensation->GetCurrentPlayerCompensationDefinition(score);
    return earned ? earned->thresholdValue : 0;
  };
  EXPECT_EQ(thresholdOf(0), 0);
  // The highest threshold that the score has reached counts: 49 is still at 1, 50 is already at
  // 50, and a huge score gets 400.
  EXPECT_EQ(thresholdOf(49), 1);
  EXPECT_EQ(thresholdOf(50), 50);
  EXPECT_EQ(thresholdOf(1'000'000), 400);
}

// The views of removed segments stay until something changes.
TEST(Compensation, AClearedPlayfieldRunsOn) {
  Owner player("cleared", [](const auto& data) { SaveFullHub(data, SystemClock().Ticks(), 1, 3, 1); });
  player.Wait(2);
  // Makes sure that the button is there at first, so that its absence at the end means something.
  EXPECT_TRUE(player.See("LanePurchaseButtonOverlayMV/Lane/Buy"));
  player.Get<ClearSegmentsSignal>()->Dispatch();
  // The segments are gone while their views remain, and the game has to keep running in this
  // state. The signal below is what makes the overlay notice.
  player.Wait(2);
  player.Get<SegmentsChangedSignal>()->Dispatch();
  player.Wait(2);
  EXPECT_FALSE(player.See("LanePurchaseButtonOverlayMV/Lane/Buy"));
}

}  // namespace
