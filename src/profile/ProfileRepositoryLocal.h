#pragma once
#include "base/Context.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Settings.h"
#include "engine/WorkQueue.h"
#include "profile/IProfileRepository.h"

// One file in the data folder, and the one before it as a backup. The last readable save is never overwritten by
// anything that is not readable itself.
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

  // For who has a serialized profile already.
  Promise<> WriteText(std::string text);
  Promise<> ReplaceText(std::string text);  // as ForceWrite does
  // Sets aside what the cloud held before it is replaced.
  Promise<> KeepCopy(std::string data);

 private:
  // Neither of the two when there is no such file.
  struct SavedFile {
    std::shared_ptr<PlayerProfile> profile;
    std::optional<Error> damage;  // what was read is no complete profile
  };
  std::optional<std::string> ReadText(const char* file) const;

  // On the worker.
  StoredProfile Load(int64_t now);
  void NameUnfinishedFile();
  void Store(const std::string& content);
  void KeepMainFile();
  void SetAside(const char* file, Error& damage);
  // Throws what the disk refuses: that is no damage, and may pass.
  SavedFile ReadProfile(const char* file, int64_t now) const;

  Inject<Files> files;
  Inject<WorkQueue> worker;
  Inject<IAsyncOperationsResolver> mainThread;
  Inject<IClock> clock;
  Inject<Settings> settings;
};
