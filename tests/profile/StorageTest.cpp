/*
 * Runs the storage of player profiles through whole game starts on a folder on disk. Tests lay
 * files there, start a game on the folder and check which amount of money comes back and which
 * notice the player gets. The amount tells the saves apart: after Prepare, 2 is the main file and
 * 1 the backup, and larger amounts are later saves. The end of a Storage object stands for the end
 * of the game, so the scopes around it matter: what the next object loads must come from the
 * folder.
 */
#include <cerrno>
#include <fstream>
#include <random>
#include <set>

#include "SaveFolder.h"
#include "base/Log.h"
#include "engine/Base64.h"
#include "profile/ProfileSerializer.h"

namespace {

// Expected results of TakeNotice. The first follows a load that fell back from a damaged main file
// to the backup, the second a load that found both files damaged. No notice is the empty string.
constexpr const char* restored = "SaveRestored_Message";
constexpr const char* setAside = "SaveSetAside_Message";

class ProfileStorage : public SaveFolder {
 protected:
  // Other fields keep their defaults, so equal amounts must give equal text.
  // SurvivesAFullDiskAndAKillAtEveryStep relies on this when it looks for FileOf(4) among the
  // files.
  static std::string FileOf(int64_t money) {
    PlayerProfile profile;
    profile.money = money;
    return ToBase64(ProfileSerializer::Serialize(profile));
  }
  // Binary mode keeps every byte as given. The stream is a temporary, so the file is closed before
  // the next statement reads or moves it.
  void Put(const std::string& file, const std::string& content) {
    std::ofstream(folder / file, std::ios::binary) << content;
  }
  // Creates a folder with two saves: an amount of 2 in the main file, and of 1 in the backup.
  void Prepare() {
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder / "Profile");
    Put(main, FileOf(2));
    Put(backup, FileOf(1));
  }
  // Names are left out, so a save that was only renamed still counts as kept. A multiset is needed
  // because main file and backup can hold the same damaged content, and the loss of one of the two
  // must show.
  std::multiset<std::string> Contents() {
    const Files files(folder);
    std::multiset<std::string> contents;
    for (const std::string& name : files.List("Profile")) contents.insert(*files.Read("Profile/" + name));
    return contents;
  }
  // Starts the game, expects `money` and `notice`, saves, and starts the game once more.
  void Expect(std::optional<int64_t> money, const std::string& notice) {
    // Taken before the game starts, since loading may already move files.
    const auto before = Contents();
    {
      Storage game(folder);
      EXPECT_EQ(game.Load(), money);
      EXPECT_EQ(game.profiles->TakeNotice(), notice);
      EXPECT_EQ(game.profiles->TakeNotice(), "");
      const auto after = Contents();
      // std::includes needs sorted ranges, which multisets provide, and it respects duplicates:
      // {a, a} is not included in {a, b}.
      EXPECT_TRUE(std::includes(after.begin(), after.end(), before.begin(), before.end())) << "a saved file was lost";
      // Save returns the failure as an optional, so false means that the save succeeded.
      EXPECT_FALSE(game.Save(3));
    }
    // The first game has ended with the scope above, so the 3 must have reached the disk.
    Storage again(folder);
    EXPECT_EQ(again.Load(), 3);
    EXPECT_EQ(again.profiles->TakeNotice(), "");
  }
};

TEST_F(ProfileStorage, KeepsTheSaveBefore) {
  EXPECT_EQ(Storage(folder).Load(), std::nullopt);
  {
    Storage game(folder);
    EXPECT_FALSE(game.Save(1));
    // The first save has no predecessor, so no backup may appear. The second save then turns 1
    // into the backup.
    EXPECT_FALSE(game.files.Exists(backup));
    EXPECT_FALSE(game.Save(2));
    EXPECT_NE(game.profiles->LoadRaw()->find("<money>2</money>"), std::string::npos);
    EXPECT_NE(game.profiles->LoadRawBackup()->find("<money>1</money>"), std::string::npos);
    game.files.Write(main, "no Base64");
    EXPECT_FALSE(game.profiles->LoadRaw());
  }
}

TEST_F(ProfileStorage, SurvivesDamage) {
  const std::string good = FileOf(2);
  // An empty file, bytes outside the Base64 alphabet, and valid Base64 whose XML ends after the
  // opening tag.
  std::vector<std::string> damaged = {"", "\xFF\xFE", ToBase64("<?xml version=\"1.0\"?><PlayerProfile>")};
  // Cuts the good file after 10 % to 90 % of its length.
  for (size_t tenth = 1; tenth < 10; ++tenth) damaged.push_back(good.substr(0, good.size() * tenth / 10));
  // The fixed seed repeats the same damage in each run.
  std::mt19937 random(1);
  for (int i = 0; i < 10; ++i) {
    damaged.push_back(good);
    // Keeps all 64 overwritten bytes inside the text: the largest place is size - 65, so the last
    // byte written is at size - 2. The good file must be longer than 64 characters, or the
    // subtraction wraps or the divisor is zero.
    const size_t place = random() % (good.size() - 64);
    for (size_t at = place; at < place + 64; ++at) damaged.back()[at] = char(random());
  }
  for (const std::string& content : damaged) {
    // Prints the index in the list: 0 to 2 are the handmade contents, 3 to 11 the cut ones, 12 to
    // 21 the overwritten ones.
    SCOPED_TRACE(&content - damaged.data());
    // The folder is rebuilt before each case because Expect saves 3 into it. Only damage that
    // affects the loaded amount brings a notice: a bad backup beside a good main file stays
    // silent.
    Prepare();
    Put(main, content);
    Expect(1, restored);
    Prepare();
    Put(backup, content);
    Expect(2, "");
    Prepare();
    Put(main, content);
    Put(backup, content);
    Expect(std::nullopt, setAside);
  }
}

// A save of enormous size counts as damaged, even if its text is valid.
TEST_F(ProfileStorage, AnEnormousSaveIsDamage) {
  Prepare();
  std::string text = *FromBase64(FileOf(2));
  // Adds 25 * 1048576 = 26214400 spaces before the root element, where XML allows white space.
  // Only the size can make this save unacceptable.
  text.insert(text.find("<PlayerProfile"), 25 << 20, ' ');
  Put(main, ToBase64(text));
  Storage game(folder);
  EXPECT_EQ(game.Load(), 1);
  EXPECT_EQ(game.profiles->TakeNotice(), restored);
}

// An absent file is not damage: the backup is loaded as in SurvivesDamage, but without a notice.
TEST_F(ProfileStorage, SurvivesMissingFiles) {
  Prepare();
  Files(folder).Delete(main);
  Expect(1, "");
  Prepare();
  Files(folder).Delete(backup);
  Expect(2, "");
}

// A file that can't be read now may be the newest save. The game changes no file, and the next attempt finds the save.
TEST_F(ProfileStorage, ARefusedReadIsNoDamage) {
  struct Case {
    std::string refused;
    std::function<void()> prepare;
    // The amount expected once the refused path can be read again.
    int64_t money;
  };
  // Each row makes the refused file the one that decides. The backup matters only when the main
  // file is damaged, and the file ending in ".new" holds 3, which is newer than the main file.
  const Case cases[] = {{"Profile", [] {}, 2},
                        {main, [] {}, 2},
                        {backup, [this] { Put(main, "damaged"); }, 1},
                        {main + ".new", [this] { Put(main + ".new", FileOf(3)); }, 3}};
  for (const Case& tested : cases) {
    SCOPED_TRACE(tested.refused);
    Prepare();
    tested.prepare();
    // Moved away rather than deleted, so that the same file can come back below.
    std::filesystem::rename(folder / tested.refused, folder / "Away");
    std::filesystem::create_symlink(folder / tested.refused,
                                    folder / tested.refused);  // a link to itself can't be read
    Storage game(folder);
    const std::optional<Error> failure = game.Finish(game.profiles->Load());
    ASSERT_TRUE(failure);
    EXPECT_FALSE(failure->Find("SetAside"));
    EXPECT_EQ(game.profiles->TakeNotice(), "");
    // This removes the link itself, which makes room for the real file. The same game object then
    // loads again, without a restart.
    std::filesystem::remove(folder / tested.refused);
    std::filesystem::rename(folder / "Away", folder / tested.refused);
    EXPECT_EQ(game.Load(), tested.money);
    EXPECT_EQ(game.profiles->TakeNotice(), tested.money == 1 ? restored : "");
  }
}

TEST_F(ProfileStorage, WhatIsInTheWayIsSetAside) {
  for (const std::string& name : {std::string("Profile"), main, backup, main + ".new"}) {
    SCOPED_TRACE(name);
    Prepare();
    std::filesystem::remove_all(folder / name);
    // The obstacle is of the wrong kind for its path: a plain file where the folder belongs, or a
    // folder with content where a save belongs.
    if (name == "Profile")
      std::ofstream(folder / name) << "precious";
    else
      std::filesystem::create_directories(folder / name / "precious");
    Storage game(folder);
    game.Load();
    // Two saves are needed: the second turns 3 into the backup, which shows that the backup's path
    // is usable again too.
    for (int64_t money : {3, 4}) EXPECT_FALSE(game.Save(money));
    EXPECT_EQ(game.Load(), 4);
    EXPECT_NE(game.profiles->LoadRawBackup()->find("<money>3</money>"), std::string::npos);
    EXPECT_TRUE(std::filesystem::exists(folder / (name + ".aside1")));
  }
}

// Throws inside the call instead of returning a rejected promise. Raise is [[noreturn]], so the
// methods need no return statement.
struct RaisingRepository final : IProfileRepository {
  [[noreturn]] static void Raise() { throw std::runtime_error("raised at once"); }
  Promise<StoredProfile> Read() override { Raise(); }
  Promise<RemoteProfileResult> ReadRemote() override { Raise(); }
  std::optional<std::string> ReadRaw() override { Raise(); }
  std::optional<std::string> ReadRawBackup() override { Raise(); }
  Promise<> Write(PlayerProfile&) override { Raise(); }
  Promise<> ForceWrite(PlayerProfile&) override { Raise(); }
};
// The profiles object must catch what the repository throws: calls with a promise reject it with
// the same message, and the raw reads return nothing.
TEST_F(ProfileStorage, EveryFailureIsARejectedPromise) {
  RaisingRepository repository;
  Storage game(folder, &repository);
  PlayerProfile profile;
  for (const Promise<>& answer :
       {game.profiles->Load(), game.profiles->Save(profile), game.profiles->ForceSave(profile)})
    EXPECT_EQ(game.Finish(answer)->Message(), "raised at once");
  std::string remote;
  game.profiles->LoadRemote().Then([](const auto&) {}, [&](const Error& error) { remote = error.Message(); });
  game.RunFrame();
  EXPECT_EQ(remote, "raised at once");
  EXPECT_FALSE(game.profiles->LoadRaw());
  EXPECT_FALSE(game.profiles->LoadRawBackup());
}

TEST_F(ProfileStorage, AWriteBeforeAnyReadSparesTheBackupToo) {
  Prepare();
  Put(main, "damaged");
  Storage game(folder);
  EXPECT_FALSE(game.Save(3));
  // The new save, the damaged file and the backup must all be there. Loading 1 afterwards shows
  // that the damaged content has not replaced the backup.
  EXPECT_EQ(Contents().size(), 3u);
  game.files.Delete(main);
  EXPECT_EQ(game.Load(), 1);
}

TEST_F(ProfileStorage, SurvivesAFullDiskAndAKillAtEveryStep) {
  for (const bool killed : {false, true}) {
    // Each round lets one save fail at a later file step, until a save finishes before reaching
    // step `failing`.
    for (int failing = 0;; ++failing) {
      SCOPED_TRACE(failing);
      Prepare();
      bool reached = false;
      {
        Storage game(folder);
        int step = 0;
        game.files.intercept = [&](FileStep, const std::string&) {
          const int number = step++;
          // With `failing` at 2, steps 0 and 1 pass and step 2 fails. Later steps pass on a full
          // disk, so the game can still clean up, but fail after a kill, as a dead process does
          // nothing more.
          const bool fails = number == failing || (killed && number > failing);
          reached |= fails;
          return fails ? ENOSPC : 0;
        };
        const std::optional<Error> failure = game.Save(4);
        EXPECT_EQ(failure.has_value(), reached);
        if (failure) {
          EXPECT_TRUE(failure->IsDiskFull());
          EXPECT_TRUE(failure->Find("Stage"));
        }
      }
      Storage next(folder);
      // Must be worked out before Load, which may move the files. A complete save counts even if
      // it still lies under the ".new" name.
      const bool isComplete = Contents().contains(FileOf(4)) || next.files.Read(main + ".new") == FileOf(4);
      EXPECT_EQ(next.Load(), isComplete ? 4 : 2) << "this is not the newest complete save";
      EXPECT_EQ(next.profiles->TakeNotice(), "");
      EXPECT_EQ(next.files.Exists(backup), true);
      if (!reached) {
        EXPECT_TRUE(isComplete);
        // In this last round `failing` equals the number of steps in a save, so a save must take
        // at least nine.
        EXPECT_GT(failing, 8);  // the loop has met every step
        break;
      }
    }
  }
}

TEST_F(ProfileStorage, WritesEveryRequestInOrderBeforeTheProcessEnds) {
  {
    // No save is waited for. The end of this scope must finish all twenty, and 20 in the main file
    // with 19 in the backup shows that the last two were written in order.
    Storage game(folder);
    for (int64_t money = 1; money <= 20; ++money) {
      PlayerProfile profile;
      profile.money = money;
      game.profiles->Save(profile);
      profile.money = -1;  // the game changes the profile while it is being saved
    }
  }
  Storage next(folder);
  EXPECT_EQ(next.Load(), 20);
  next.files.Delete(main);
  EXPECT_EQ(next.Load(), 19);
}

TEST_F(ProfileStorage, ReadsEncipheredProfilesOfEarlyVersions) {
  // This is <money>77</money> in the old enciphered form, with the keys below.
  const std::string enciphered =
      "a5cgUk5lVBiantOZiMMyk4nORV/KoXK7dEqrEYgo7RC84b/"
      "cGbPHZHYaCQsxVz9h2rTopLooTLqgUqrk87bveRgjUDvs2xAsI3oGXHS6rSI6XpSGVkGwNC5TRsie/baT";
  Storage game(folder);
  game.files.CreateFolder("Profile");
  game.files.Write(main, enciphered);
  // The keys must be set before the first Load, which needs them to read the old form. They stay
  // set, so the last Load also shows that a new save is still read correctly beside them.
  game.settings.legacyProfileKey = std::string(64, 'k');
  game.settings.legacyProfileVector = std::string(64, 'v');
  EXPECT_EQ(game.Load(), 77);
  EXPECT_FALSE(game.Save(78));
  EXPECT_EQ(game.Load(), 78);
}

}  // namespace
