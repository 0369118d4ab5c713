#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/Promise.h"
#include "profile/PlayerProfileProgress.h"

struct PlayerProfile;

// Names the kinds of repositories for their bindings. The one that the game uses is bound without a name.
enum class ProfileRepositoryType { Local, GooglePlay, ICloud = 3 };

// The result of reading this device's save.
struct StoredProfile {
  std::shared_ptr<PlayerProfile> profile;  // null for a new player
  bool wasRestored = false;                // read from the backup, because the latest save was damaged
};

// The result of comparing the cloud's copy with this device's.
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
  std::function<void()> InvokeRemoteResolved;  // must be called, if set, when the local copy stays
  std::shared_ptr<PlayerProfile> RemoteProfile;
  std::string RemoteData;  // RemoteProfile as the cloud holds it
  std::optional<PlayerProfileProgress> LocalPlayerProfileProgress;
  std::optional<PlayerProfileProgress> RemotePlayerProfileProgress;
};

// Stores profiles between two sessions. Must be called on the main thread. Write copies the profile before it returns.
// The disk is used on another thread, one operation after the other; all are done when WorkQueue::Wait returns.
class IProfileRepository {
 public:
  virtual ~IProfileRepository() = default;
  // Reads the newest readable save. Damaged files are set aside, and the error then has the entry "SetAside". Rejected
  // when there was no other save, or when the disk can't be read.
  virtual Promise<StoredProfile> Read() = 0;
  virtual Promise<RemoteProfileResult> ReadRemote() = 0;
  // Return the text of the latest save and of the one before it, or nullopt when there is none or it can't be decoded.
  virtual std::optional<std::string> ReadRaw() = 0;
  virtual std::optional<std::string> ReadRawBackup() = 0;
  virtual Promise<> Write(PlayerProfile& profile) = 0;
  // Replaces this device's copy and the cloud's by another one, which the player has chosen. The former save is set
  // aside. After a failure, this device may hold either copy.
  virtual Promise<> ForceWrite(PlayerProfile& profile) = 0;
};

// The copy in the cloud. Its promises may be settled late.
class IProfileSubRepository {
 public:
  virtual ~IProfileSubRepository() = default;
  // Resolves to IsNotAuthenticated, HasNoRemoteSave, RemoteSaveIsCorrupted, or None with the profile.
  virtual Promise<RemoteProfileResult> Read() = 0;
  // Writes the text of a profile. Rejected when the cloud holds something else than was last read or written here: then
  // another device has saved, and only the player can choose.
  virtual Promise<> Write(const std::string& text) = 0;
};
