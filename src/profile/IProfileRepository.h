#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/Promise.h"
#include "profile/PlayerProfileProgress.h"

struct PlayerProfile;

// The name under which a kind of repository is bound; the one that the game uses has none.
enum class ProfileRepositoryType { Local, GooglePlay, ICloud = 3 };

// What was found on this device.
struct StoredProfile {
  std::shared_ptr<PlayerProfile> profile;  // none for a new player
  bool wasRestored = false;                // from the backup, because the latest save was damaged
};

// What comparing the cloud's copy with this device's led to.
struct RemoteProfileResult {
  enum class LoadingResult {
    IsNotAuthenticated,
    IsDifferentDevice,
    HasOnlyRemoteSave,
    HasNoRemoteSave,
    RemoteIsMoreAdvanced,
    LocalIsMoreAdvanced,
    RemoteSaveIsCorrupted,
    None
  };
  LoadingResult Result = LoadingResult::None;
  std::function<void()> InvokeRemoteResolved;  // to be called, if it is there, when the local copy stays
  std::shared_ptr<PlayerProfile> RemoteProfile;
  std::string RemoteData;  // the same as the cloud holds it
  std::optional<PlayerProfileProgress> LocalPlayerProfileProgress;
  std::optional<PlayerProfileProgress> RemotePlayerProfileProgress;
};

// Where profiles rest between two sessions. Called on the main thread, which takes a copy before Write returns; the
// disk is touched elsewhere, one operation after the other. The one WorkQueue has done it all when its Wait returns.
class IProfileRepository {
 public:
  virtual ~IProfileRepository() = default;
  // The newest readable save. What can't be read is set aside, and the error has the entry "SetAside"; rejected when
  // nothing else was there, or when the disk lets nobody look.
  virtual Promise<StoredProfile> Read() = 0;
  virtual Promise<RemoteProfileResult> ReadRemote() = 0;
  // The text of the latest save and of the one before, as they are; nothing when there is none.
  virtual std::optional<std::string> ReadRaw() = 0;
  virtual std::optional<std::string> ReadRawBackup() = 0;
  virtual Promise<> Write(PlayerProfile& profile) = 0;
  // Puts another copy, which the player has chosen, in place of this device's and the cloud's. The former save is set
  // aside. When it fails, this device may hold either.
  virtual Promise<> ForceWrite(PlayerProfile& profile) = 0;
};

// The copy in the cloud. Its answers may be late.
class IProfileSubRepository {
 public:
  virtual ~IProfileSubRepository() = default;
  // IsNotAuthenticated, HasNoRemoteSave, RemoteSaveIsCorrupted, or None with the profile.
  virtual Promise<RemoteProfileResult> Read() = 0;
  // The text of a profile. Refused when the cloud holds something else than was read or written here last: another
  // device has saved, and only the player can choose.
  virtual Promise<> Write(const std::string& text) = 0;
};
