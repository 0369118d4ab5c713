#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>

// Loads, saves and resets the player's progress while the game runs.
class IProfileController {
 public:
  virtual ~IProfileController() = default;

  // Returns "Default_Name" until the player chooses a name. That text is also the key of the name that is shown then.
  // Setting a name leaves out characters that can't be saved, and cuts long names.
  virtual std::string PlayerName() const = 0;
  virtual void SetPlayerName(std::string_view name) = 0;
  virtual bool IsDefaultPlayerName() const = 0;

  // Installs the profile that was read when the game was loaded, or a new one.
  virtual void Load() = 0;
  // Saves at once, or in the next frame. Saves nothing while saving is not allowed. `completed` is called in a later
  // frame, with true when this very record is on disk. It isn't called when the game ends before that.
  virtual void Save(bool immediately, std::function<void(bool isOnDisk)> completed = {}) = 0;
  // The last start command of a session allows saving: before that, the record is ahead of the game. Code that replaces
  // the stored profile must forbid it, or the game would overwrite the new profile with its own.
  virtual void AllowSaving(bool allowed) = 0;
  virtual bool IsSavingAllowed() const = 0;
  // Starts anew, as a new player. Doesn't save.
  virtual void Reset() = 0;

  // Returns the whole days since the player began.
  virtual int32_t GetDay() const = 0;
  bool IsDay(int32_t day) const { return day == GetDay(); }

  // Returns the saved text, for the support.
  virtual std::optional<std::string> ReadProfileDataRaw() = 0;
};
