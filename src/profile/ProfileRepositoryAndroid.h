#pragma once
#include "profile/IAuthenticationController.h"
#include "profile/ProfileRepositoryLocal.h"

// Keeps this device's save, with a copy in the cloud for players who are signed in. The cloud is not written until the
// copies have been compared and this device's copy stays.
class ProfileRepositoryAndroid final : public IProfileRepository {
 public:
  Promise<StoredProfile> Read() override { return local->Read(); }
  Promise<RemoteProfileResult> ReadRemote() override;
  std::optional<std::string> ReadRaw() override { return local->ReadRaw(); }
  std::optional<std::string> ReadRawBackup() override { return local->ReadRawBackup(); }
  Promise<> Write(PlayerProfile& profile) override;
  Promise<> ForceWrite(PlayerProfile& profile) override;

 private:
  RemoteProfileResult Compare(const PlayerProfile* own, RemoteProfileResult remote, int account);
  void OnRemoteResolved(int account, const std::string& replaced);
  void WriteToCloud();

  Inject<ProfileRepositoryLocal, ProfileRepositoryType::Local> local;
  Inject<IProfileSubRepository, ProfileRepositoryType::GooglePlay> cloud;
  Inject<IAuthenticationController> authentication;
  Inject<IAsyncOperationsResolver> mainThread;

  // These are values of AccountChanges(). After a sign-in or sign-out the player may have another account.
  static constexpr int never = -1;
  int comparedUnder = never;
  int cloudSaveEnabledUnder = never;
  int writingUnder = never;            // of the write to the cloud that is running; there is one at a time
  std::optional<std::string> waiting;  // the newest save that the cloud doesn't have yet
};
