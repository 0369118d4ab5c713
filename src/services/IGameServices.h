#pragma once
#include <functional>
#include <string>
#include <string_view>

enum class GameServicesStatus { Success, TimeoutError, InternalError, AuthenticationError, BadInputError };

struct SavedGame {
  std::string description;
  std::string data;
};

// The platform's account of the player, with saved games in the cloud. Answers may come on any thread.
class IGameServices {
 public:
  using Done = std::function<void(GameServicesStatus)>;
  virtual ~IGameServices() = default;

  // Whether there are any on this platform.
  virtual bool IsAvailable() const = 0;
  virtual bool IsUserAuthenticated() const = 0;
  static constexpr std::string_view Cancelled = "Authentication canceled";  // the payload when the player said no
  virtual void Authenticate(std::function<void(bool success, const std::string& payload)> done) = 0;
  virtual void SignOut() = 0;

  // Of two devices that saved apart from each other, one copy is chosen: true for `base`. An exception leaves both, and
  // the game is not opened.
  using ChooseBase = std::function<bool(const SavedGame& base, const SavedGame& unmerged)>;
  // Must have succeeded before the game is read or written.
  virtual void Open(const std::string& name, bool networkOnly, ChooseBase choose, Done done) = 0;
  // No data when nothing was saved yet.
  virtual void Read(const std::string& name, std::function<void(GameServicesStatus, const std::string& data)> done) = 0;
  virtual void Commit(const std::string& name, SavedGame game, Done done) = 0;
};
