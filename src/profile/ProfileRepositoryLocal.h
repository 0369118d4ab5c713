#pragma once
#include "base/Context.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Settings.h"
#include "engine/WorkQueue.h"
#include "profile/IProfileRepository.h"

// Keeps the save in one file of the data folder, and the save before it as a backup. Only a readable save may replace
// the last readable one.
class ProfileRepositoryLocal final : public IProfileRepository {
 public:
  static constexpr const char* Folder = "Profile";
  static constexpr const char* FileNameProfile = "Profile/PlayerProfile.zrs";
  static constexpr const char* FileNameProfileBackup = "Profile/PlayerProfile.zrs.backup";

  ~ProfileRepositoryLocal() override { worker->Wait(); }

  Promise<StoredProfile> Read() override;
  Promise<RemoteProfileResult> ReadRemote() override;
  std::optional<std::string> ReadRaw() override { return ReadText(FileNameProfile); }
  std::optional<std::string> ReadRawBackup() override { return ReadText(FileNameProfileBackup); }
  Promise<> Write(PlayerProfile& profile) override;
  Promise<> ForceWrite(PlayerProfile& profile) override;

  // These two take a profile that is serialized already.
  Promise<> WriteText(std::string text);
  Promise<> ReplaceText(std::string text);  // like ForceWrite
  // Sets aside the cloud's data before it is replaced.
  Promise<> KeepCopy(std::string data);

 private:
  // Both members are empty when there is no such file.
  struct SavedFile {
    std::shared_ptr<PlayerProfile> profile;
    std::optional<Error> damage;  // set when the file holds no complete profile
  };
  std::optional<std::string> ReadText(const char* file) const;

  // These functions run on the worker thread.
  StoredProfile Load(int64_t now);
  void NameUnfinishedFile();
  void Store(const std::string& content);
  void KeepMainFile();
  void SetAside(const char* file, Error& damage);
  // Throws when the disk can't be read. The file may be sound, and readable later.
  SavedFile ReadProfile(const char* file, int64_t now) const;

  Inject<Files> files;
  Inject<WorkQueue> worker;
  Inject<IAsyncOperationsResolver> mainThread;
  Inject<IClock> clock;
  Inject<Settings> settings;
};
