#pragma once
#include "profile/IAuthenticationController.h"
#include "profile/ProfileRepositoryLocal.h"

// This device's save, with a copy in the cloud for who is signed in. Nothing is written there until the copies have
// been compared and this device's is the one that stays.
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

  // All of them as AccountChanges counts: under another count the player may have another account.
  static constexpr int never = -1;
  int comparedUnder = never;
  int cloudSaveEnabledUnder = never;
  int writingUnder = never;            // to the cloud, one save at a time
  std::optional<std::string> waiting;  // the newest save that the cloud does not have
};
