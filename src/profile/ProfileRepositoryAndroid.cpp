/*
 * Writes a profile to this device first and then to the cloud, which stays closed until the two
 * copies were compared and the outcome was settled. ReadRemote closes it, and InvokeRemoteResolved
 * opens it through OnRemoteResolved; from then on WriteToCloud passes on what Write left in
 * `waiting`. The number from AccountChanges stands for the signed-in account: it is noted at the
 * start of an operation and checked later, so that answers for a former account have no effect on
 * the present one.
 */
#include "profile/ProfileRepositoryAndroid.h"

#include "base/Log.h"
#include "engine/Base64.h"
#include "profile/CloudCopies.h"
#include "profile/ProfileSerializer.h"
#include "states/PlayerProfile.h"

namespace {

std::function<void(const Error&)> RejectLocal(const Promise<>& written) {
  return [written](const Error& error) {
    written.Reject(Error(error)
                       .Add("Source", "Profile Repository Android")
                       .Add("Mode", "Unauthenticated")
                       .Add("Stage", "Local PreSave"));
  };
}

}  // namespace

// ---- Comparing

Promise<RemoteProfileResult> ProfileRepositoryAndroid::ReadRemote() {
  const Promise<RemoteProfileResult> compared(*mainThread);
  // Also kept in `comparedUnder`, by which ForceWrite sees whether the player's choice still
  // belongs to this account.
  const int account = comparedUnder = authentication->AccountChanges();
  // Closes the cloud to ordinary saves. Otherwise one made during the comparison could replace the
  // copy that the player may want.
  cloudSaveEnabledUnder = never;
  if (!authentication->IsAuthenticated()) {
    compared.Resolve(Compare(nullptr, {.Result = RemoteProfileResult::LoadingResult::IsNotAuthenticated}, account));
    return compared;
  }
  // This device's copy is read first, since the game goes on saving: the copy with which the player came is compared.
  local->Read().Then(
      [this, compared, account](const StoredProfile& own) {
        cloud->Read().Then(
            [this, compared, account, own](RemoteProfileResult remote) {
              compared.Resolve(Compare(own.profile.get(), std::move(remote), account));
            },
            [compared](const Error& error) {
              compared.Reject(Error(error)
                                  .Add("Source", "Profile Repository Android")
                                  .Add("Operation", "Read")
                                  .Add("Mode", "Async"));
            });
      },
      [compared](const Error& error) { compared.Reject(error); });
  return compared;
}

RemoteProfileResult ProfileRepositoryAndroid::Compare(const PlayerProfile* own, RemoteProfileResult remote,
                                                      int account) {
  using enum RemoteProfileResult::LoadingResult;
  // The account changed while the cloud was being read, so the copy belongs to someone else's
  // session and is dropped.
  if (account != authentication->AccountChanges()) remote = {.Result = IsNotAuthenticated};
  // A damaged copy has no profile to judge it by, so its data is kept in any case.
  bool isWorthKeeping = remote.Result == RemoteSaveIsCorrupted;
  if (const PlayerProfile* other = remote.RemoteProfile.get()) {
    isWorthKeeping = CloudCopies::IsWorthKeeping(*other, own);
    remote.LocalPlayerProfileProgress = ConvertToPlayerProfileProgress(own);
    remote.RemotePlayerProfileProgress = ConvertToPlayerProfileProgress(other);
    // On the same device one greater measure is enough: 3 ships in the cloud against 2 here give
    // RemoteIsMoreAdvanced, even if this device leads elsewhere. A tie in all measures gives
    // LocalIsMoreAdvanced.
    if (!own)
      remote.Result = HasOnlyRemoteSave;
    else if (own->deviceUniqueIdentifier != other->deviceUniqueIdentifier)
      remote.Result = IsDifferentDevice;
    else
      remote.Result = IsOtherMoreAdvancedInAnySegment(*own, *other) ? RemoteIsMoreAdvanced : LocalIsMoreAdvanced;
    isWorthKeeping |= remote.Result == IsDifferentDevice;  // it may have an airport, which the comparison ignores
  }
  // Set for every result, even without a cloud copy, since the cloud stays closed until this is
  // called. Holds its own copy of the data, because the caller may drop the result.
  remote.InvokeRemoteResolved = [this, account, replaced = isWorthKeeping ? remote.RemoteData : ""] {
    OnRemoteResolved(account, replaced);
  };
  return remote;
}

void ProfileRepositoryAndroid::OnRemoteResolved(int account, const std::string& replaced) {
  if (account != authentication->AccountChanges()) return;
  const auto enable = [this, account] {
    cloudSaveEnabledUnder = account;
    WriteToCloud();
  };
  if (replaced.empty()) return enable();
  // The cloud's copy must be on this device before it may be overwritten. If keeping it fails, the
  // cloud stays closed to ordinary saves.
  local->KeepCopy(replaced).Then(enable);
}

// ---- Writing

Promise<> ProfileRepositoryAndroid::Write(PlayerProfile& profile) {
  const Promise<> written(*mainThread);
  // Serialized once and before the call returns, so that the device and the cloud get the same
  // text while the game goes on changing the record.
  const std::string text = ProfileSerializer::Serialize(profile);
  local->WriteText(text).Then(
      [this, written, text] {
        written.Resolve();  // even if the cloud can't be written
        if (!authentication->IsAuthenticated()) return;
        // Replaces an older text that still waits. While the cloud is closed, the newest one stays
        // here until it is opened.
        waiting = text;
        WriteToCloud();
      },
      RejectLocal(written));
  return written;
}

void ProfileRepositoryAndroid::WriteToCloud() {
  const int account = authentication->AccountChanges();
  // One write at a time for an account. If B and C are saved while A is being written, C replaces
  // B, and the cloud gets A and then C.
  if (!waiting || cloudSaveEnabledUnder != account || writingUnder == account) return;
  writingUnder = account;
  const auto goOn = [this, account] {
    // A late answer for a former account must not clear the mark of a write that runs for the
    // present one.
    if (writingUnder == account) writingUnder = never;
    WriteToCloud();
  };
  // Emptied before the write, so that a text arriving meanwhile is seen by `goOn`. A text that
  // failed isn't tried again; the next save brings a newer one.
  cloud->Write(*std::exchange(waiting, std::nullopt)).Then(goOn, [goOn](const Error& error) {
    LogWarning("ProfileRepositoryAndroid: " + error.ToString());
    goOn();
  });
}

Promise<> ProfileRepositoryAndroid::ForceWrite(PlayerProfile& profile) {
  const Promise<> written(*mainThread);
  const std::string text = ProfileSerializer::Serialize(profile);
  // The account is captured now, since another comparison could change `comparedUnder` before the
  // disk is done.
  local->ReplaceText(text).Then(
      [this, written, text, account = comparedUnder] {
        if (account != authentication->AccountChanges())
          return written.Reject(Error("The player has signed out or in since the copies were compared."));
        // If this fails, the chosen copy may be overwritten in the cloud later, so it is also kept on this device.
        cloud->Write(text).Then([written] { written.Resolve(); },
                                [this, written, text](const Error& error) {
                                  // Used for both outcomes of KeepCopy, hence the open parameter
                                  // list. The caller gets the cloud's error either way.
                                  const auto reject = [written, error](auto&&...) { written.Reject(error); };
                                  local->KeepCopy(ToBase64(text)).Then(reject, reject);
                                });
      },
      RejectLocal(written));
  return written;
}
