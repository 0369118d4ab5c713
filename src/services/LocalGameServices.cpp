#include "services/LocalGameServices.h"

#include "base/Log.h"

namespace {

const std::string cloudFolder = "Cloud/";

}  // namespace

void LocalGameServices::Authenticate(std::function<void(bool success, const std::string& payload)> done) {
  workQueue->Add([this, accepted = acceptsSignIn, done = std::move(done)] {
    authenticated = accepted;
    done(accepted, accepted ? std::string() : std::string(Cancelled));
  });
}

// A file is the description, a line break, and the data.
std::optional<SavedGame> LocalGameServices::Load(const std::string& path) const {
  const auto content = files->Read(path);
  if (!content) return std::nullopt;
  const auto line = content->find('\n');
  if (line == content->npos) return SavedGame{{}, *content};
  return SavedGame{content->substr(0, line), content->substr(line + 1)};
}

void LocalGameServices::Answer(std::function<void()> action, Done done) {
  workQueue->Add([this, action = std::move(action), done = std::move(done)] {
    if (!authenticated) return done(GameServicesStatus::AuthenticationError);
    try {
      action();
    } catch (const Error& error) {
      LogException("LocalGameServices", error);
      return done(GameServicesStatus::InternalError);
    }
    done(GameServicesStatus::Success);
  });
}

void LocalGameServices::Open(const std::string& name, bool, ChooseBase choose, Done done) {
  const std::string path = cloudFolder + name;
  const auto settleConflict = [this, path, choose = std::move(choose)] {
    const std::string other = path + ".unmerged";
    const auto unmerged = Load(other);
    if (!unmerged) return;
    const auto base = Load(path);
    if (base && choose(*base, *unmerged))
      files->Delete(other);
    else
      files->Move(other, path);
  };
  Answer(settleConflict, std::move(done));
}

void LocalGameServices::Read(const std::string& name,
                             std::function<void(GameServicesStatus, const std::string& data)> done) {
  auto data = std::make_shared<std::string>();
  Answer(
      [this, name, data] {
        if (const auto game = Load(cloudFolder + name)) *data = game->data;
      },
      [data, done = std::move(done)](GameServicesStatus status) { done(status, *data); });
}

void LocalGameServices::Commit(const std::string& name, SavedGame game, Done done) {
  Answer(
      [this, name, game = std::move(game)] {
        files->CreateFolder(cloudFolder);
        files->ReplaceFile(cloudFolder + name, game.description + "\n" + game.data);
      },
      std::move(done));
}
