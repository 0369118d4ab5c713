/*
 * Leaves the answer to a sign-in to a function that the test supplies, and ignores all requests
 * about saved games.
 */
#pragma once
#include "services/IGameServices.h"

// A cloud that answers as the test says, or never.
struct StandInGameServices final : IGameServices {
  // While this is empty, Authenticate never answers. It doesn't touch `signedIn` either, so the
  // test sets that itself.
  std::function<void(std::function<void(bool success, const std::string& payload)> done)> authenticate;
  bool signedIn = false;
  bool IsUserAuthenticated() const override { return signedIn; }
  void Authenticate(std::function<void(bool success, const std::string& payload)> done) override {
    if (authenticate) authenticate(std::move(done));
  }
  void SignOut() override {}
  void Open(const std::string&, bool, ChooseBase, Done) override {}
  void Read(const std::string&, std::function<void(GameServicesStatus, const std::string&)>) override {}
  void Commit(const std::string&, SavedGame, Done) override {}
};
