#pragma once
#include "profile/IProfileRepository.h"

// Loads and saves the player's profile for the whole game. Promises are settled on the main thread, and every failure
// rejects the promise.
class IProfileIOController {
 public:
  virtual ~IProfileIOController() = default;

  // Returns the profile that the last Load found. Null before that, and for a new player. The profile model uses this
  // very record.
  virtual std::shared_ptr<PlayerProfile> Profile() const = 0;

  // Rejected when there may be saves, but none can be read. If the error has the entry "SetAside", the damaged saves
  // were kept under another name, and the game goes on as for a new player. Otherwise the disk could not be read, and
  // the game must not go on without the saves.
  virtual Promise<> Load() = 0;
  // Returns the key of a text about a damaged save, which the player must read after Load. Empty when all is well, and
  // from the second call on.
  virtual std::string TakeNotice() = 0;

  virtual Promise<RemoteProfileResult> LoadRemote() = 0;
  // Return the text of the latest save and of the one before it, for the support, or nullopt when it can't be read.
  virtual std::optional<std::string> LoadRaw() = 0;
  virtual std::optional<std::string> LoadRawBackup() = 0;

  // The record is copied before the call returns, and may change afterwards.
  virtual Promise<> Save(PlayerProfile& profile) = 0;
  virtual Promise<> ForceSave(PlayerProfile& profile) = 0;
};
