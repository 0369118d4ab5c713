#pragma once
#include <atomic>
#include <optional>

#include "base/Context.h"
#include "engine/Files.h"
#include "engine/WorkQueue.h"
#include "services/IGameServices.h"

// A desktop has no such account, so nobody is ever signed in. Tests of cloud saves accept sign-ins: then the folder
// "Cloud" of the data folder is the cloud, where "NAME.unmerged" is what another device has saved.
class LocalGameServices final : public IGameServices {
 public:
  bool acceptsSignIn = false;

  bool IsUserAuthenticated() const override { return authenticated; }
  void Authenticate(std::function<void(bool success, const std::string& payload)> done) override;
  void SignOut() override { authenticated = false; }
  void Open(const std::string& name, bool networkOnly, ChooseBase choose, Done done) override;
  void Read(const std::string& name, std::function<void(GameServicesStatus, const std::string& data)> done) override;
  void Commit(const std::string& name, SavedGame game, Done done) override;

 private:
  std::optional<SavedGame> Load(const std::string& path) const;
  void Answer(std::function<void()> action, Done done);

  Inject<Files> files;
  Inject<WorkQueue> workQueue;
  std::atomic<bool> authenticated = false;
};
