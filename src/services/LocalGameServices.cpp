/*
 * Answers each request with a failure, handed to the work queue instead of being called directly,
 * so callers get their callback just as they would from a real service.
 */
#include "services/LocalGameServices.h"

void LocalGameServices::Authenticate(std::function<void(bool success, const std::string& payload)> done) {
  // The payload is the one for a player who declined, so callers can treat both alike.
  workQueue->Add([done = std::move(done)] { done(false, std::string(Cancelled)); });
}

void LocalGameServices::Open(const std::string&, bool, ChooseBase, Done done) {
  workQueue->Add([done = std::move(done)] { done(GameServicesStatus::AuthenticationError); });
}

void LocalGameServices::Read(const std::string&,
                             std::function<void(GameServicesStatus, const std::string& data)> done) {
  // Empty data alone would look like a game never saved; the status tells the difference.
  workQueue->Add([done = std::move(done)] { done(GameServicesStatus::AuthenticationError, {}); });
}

void LocalGameServices::Commit(const std::string&, SavedGame, Done done) {
  workQueue->Add([done = std::move(done)] { done(GameServicesStatus::AuthenticationError); });
}
