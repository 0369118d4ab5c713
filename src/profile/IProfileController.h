#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>

// Loads, saves and resets the player's progress while the game runs.
class IProfileController {
 public:
  virtual ~IProfileController() = default;

  // "Default_Name" until the player chooses one; the same text is the key of the name that is shown then. What can't be
  // saved is left out of a name, and long ones are cut.
  virtual std::string PlayerName() const = 0;
  virtual void SetPlayerName(std::string_view name) = 0;
  virtual bool IsDefaultPlayerName() const = 0;

  // Installs what was read when the game was loaded, or a new record.
  virtual void Load() = 0;
  // At once, or in the next frame. Nothing is saved while saving is not allowed. `completed` hears in a later frame
  // whether this very record is on disk; never when the game ends before.
  virtual void Save(bool immediately, std::function<void(bool isOnDisk)> completed = {}) = 0;
  // The session's last start command begins it: before, the record is ahead of the game. Whoever replaces the stored
  // profile ends it, or the game would write its own record over the new one.
  virtual void AllowSaving(bool allowed) = 0;
  virtual bool IsSavingAllowed() const = 0;
  // Starts anew, as a new player. Saves nothing by itself.
  virtual void Reset() = 0;

  // Whole days since the player began, also while he has never closed the game.
  virtual int32_t GetDay() const = 0;
  bool IsDay(int32_t day) const { return day == GetDay(); }

  // The saved text, for support.
  virtual std::optional<std::string> ReadProfileDataRaw() = 0;
};
