/*
 * Stands in for an account service on desktops by reporting it as unavailable, while still
 * answering the calls that take a callback.
 */
#pragma once
#include "base/Context.h"
#include "engine/WorkQueue.h"
#include "services/IGameServices.h"

// A desktop has no game services, so the player is never signed in.
class LocalGameServices final : public IGameServices {
 public:
  bool IsAvailable() const override { return false; }
  bool IsUserAuthenticated() const override { return false; }
  void Authenticate(std::function<void(bool success, const std::string& payload)> done) override;
  // Nothing to undo, since Authenticate never succeeds.
  void SignOut() override {}
  void Open(const std::string& name, bool networkOnly, ChooseBase choose, Done done) override;
  void Read(const std::string& name, std::function<void(GameServicesStatus, const std::string& data)> done) override;
  void Commit(const std::string& name, SavedGame game, Done done) override;

 private:
  // Runs the callbacks of Authenticate, Open, Read and Commit, which may therefore arrive on
  // another thread than the caller's.
  Inject<WorkQueue> workQueue;
};
