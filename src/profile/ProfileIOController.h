#pragma once
#include "base/Context.h"
#include "profile/IProfileIOController.h"

// Remembers what was loaded, over the repository that this platform uses.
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
  std::shared_ptr<PlayerProfile> profile;
  std::string notice;
};
