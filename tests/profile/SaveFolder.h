#pragma once
#include <gtest/gtest.h>

#include "base/Context.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/MainThread.h"
#include "engine/Settings.h"
#include "engine/WorkQueue.h"
#include "profile/IProfileIOController.h"
#include "profile/ProfileIOConfig.h"
#include "states/PlayerProfile.h"

// The storage of a running game in a real data folder. To start the game again, make another one.
struct Storage {
  explicit Storage(const std::filesystem::path& folder, IProfileRepository* repository = nullptr) : files(folder) {
    context.Bind<IClock>().ToValue(clock);
    context.Bind<Files>().ToValue(files);
    context.Bind<Settings>().ToValue(settings);
    context.Bind<WorkQueue>().ToValue(worker);
    context.Bind<IAsyncOperationsResolver>().ToValue(mainThread);
    context.AddConfig<ProfileIOConfig>();
    context.Bind<IProfileRepository>().ToValue(
        repository ? *repository : *context.Get<IProfileRepository>(ProfileRepositoryType::Local));
    profiles = context.Get<IProfileIOController>();
  }
  void RunFrame() {
    worker.Wait();
    // Three rounds run an operation and the callbacks that are chained to it.
    for (int i = 0; i < 3; ++i) mainThread.RunPending();
  }
  // Waits for `promise`. Returns the error if it failed, or nullopt.
  std::optional<Error> Finish(const Promise<>& promise) {
    std::optional<Error> failure = Error("never settled");
    promise.Then([&] { failure.reset(); }, [&](const Error& error) { failure = error; });
    RunFrame();
    return failure;
  }
  std::optional<Error> Save(int64_t money) {
    PlayerProfile profile;
    profile.money = money;
    return Finish(profiles->Save(profile));
  }
  // Loads the profile and returns its money, by which tests tell saves apart. Returns nullopt for a new player.
  std::optional<int64_t> Load() {
    Finish(profiles->Load());
    if (!profiles->Profile()) return std::nullopt;
    return profiles->Profile()->money;
  }

  ExplicitClock clock{int64_t(740'000) * 24 * 60 * 60 * IClock::ticksPerSecond};
  Files files;
  Settings settings;
  MainThread mainThread;
  WorkQueue worker;
  Context context;
  std::shared_ptr<IProfileIOController> profiles;
};

class SaveFolder : public testing::Test {
 protected:
  SaveFolder() { std::filesystem::remove_all(folder); }
  ~SaveFolder() override { std::filesystem::remove_all(folder); }

  const std::filesystem::path folder =
      std::filesystem::temp_directory_path() / ("tollbrook-profile-test-" + std::to_string(::getpid()));
  const std::string main = "Profile/PlayerProfile.zrs";
  const std::string backup = "Profile/PlayerProfile.zrs.backup";
};
