#pragma once
#include "profile/IProfileRepository.h"

// The one door through which the game loads and saves the player's profile. Promises are settled on the main thread,
// and every failure comes as a rejected one.
class IProfileIOController {
 public:
  virtual ~IProfileIOController() = default;

  // What the last Load found; none before, and for a new player. The profile model plays on with this very record.
  virtual std::shared_ptr<PlayerProfile> Profile() const = 0;

  // Rejected when there may be saves, but none that can be read. Either they are kept aside, which the error's entry
  // "SetAside" tells, and the game goes on as for a new player; or nobody could look, and it must not go on without
  // them.
  virtual Promise<> Load() = 0;
  // The key of a text that the player must read after Load: what became of a damaged save. Empty when all is well, and
  // from the second call on.
  virtual std::string TakeNotice() = 0;

  virtual Promise<RemoteProfileResult> LoadRemote() = 0;
  // The saved text, as support needs it; nothing when it can't be read.
  virtual std::optional<std::string> LoadRaw() = 0;
  virtual std::optional<std::string> LoadRawBackup() = 0;

  // The record is copied at once, and may change afterwards.
  virtual Promise<> Save(PlayerProfile& profile) = 0;
  virtual Promise<> ForceSave(PlayerProfile& profile) = 0;
};
