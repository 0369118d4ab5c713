/*
 * Keeps what the last load found until the session asks for it, and leaves all access to the disk
 * and the cloud to the repository.
 */
#pragma once
#include "base/Context.h"
#include "profile/IProfileIOController.h"

// Reads and writes with this platform's repository, and remembers the profile that was loaded.
class ProfileIOController final : public IProfileIOController {
 public:
  std::shared_ptr<PlayerProfile> Profile() const override { return profile; }
  Promise<> Load() override;
  std::string TakeNotice() override { return std::exchange(notice, {}); }
  Promise<RemoteProfileResult> LoadRemote() override;
  std::optional<std::string> LoadRaw() override;
  std::optional<std::string> LoadRawBackup() override;
  Promise<> Save(PlayerProfile& record) override;
  Promise<> ForceSave(PlayerProfile& record) override;

 private:
  Inject<IProfileRepository> repository;
  Inject<IAsyncOperationsResolver> mainThread;
  // After a reset of the player this is still the former record, until the next Load.
  std::shared_ptr<PlayerProfile> profile;
  // Stays until it is taken; a later load without trouble doesn't clear it.
  std::string notice;
};
