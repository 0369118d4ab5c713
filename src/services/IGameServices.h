#pragma once
#include <functional>
#include <string>
#include <string_view>

enum class GameServicesStatus { Success, TimeoutError, InternalError, AuthenticationError, BadInputError };

struct SavedGame {
  std::string description;
  std::string data;
};

// The player's account on this platform, with saved games in the cloud. Callbacks may run on any thread.
class IGameServices {
 public:
  using Done = std::function<void(GameServicesStatus)>;
  virtual ~IGameServices() = default;

  // Returns true when this platform has game services.
  virtual bool IsAvailable() const = 0;
  virtual bool IsUserAuthenticated() const = 0;
  static constexpr std::string_view Cancelled = "Authentication canceled";  // payload when the player declined
  virtual void Authenticate(std::function<void(bool success, const std::string& payload)> done) = 0;
  virtual void SignOut() = 0;

  // Chooses between copies that two devices saved independently: true for `base`. If it throws, both copies stay and
  // the saved game is not opened.
  using ChooseBase = std::function<bool(const SavedGame& base, const SavedGame& unmerged)>;
  // Must have succeeded before the saved game is read or written.
  virtual void Open(const std::string& name, bool networkOnly, ChooseBase choose, Done done) = 0;
  // `data` is empty when nothing was saved yet.
  virtual void Read(const std::string& name, std::function<void(GameServicesStatus, const std::string& data)> done) = 0;
  virtual void Commit(const std::string& name, SavedGame game, Done done) = 0;
};
