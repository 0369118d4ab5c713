#include "profile/ProfileIOController.h"

#include "base/Log.h"
#include "profile/ProfileIOConfig.h"
#include "profile/ProfileRepositoryLocal.h"
#include "states/PlayerProfile.h"

namespace {

template <class Read>
std::optional<std::string> ReadOrNothing(Read read) {
  try {
    return read();
  } catch (const Error& error) {
    LogWarning("ProfileIOController: " + error.Message());
    return std::nullopt;
  }
}

}  // namespace

Promise<> ProfileIOController::Load() {
  const Promise<> loaded(*mainThread);
  repository->Read().Then(
      [this, loaded](const StoredProfile& stored) {
        profile = stored.profile;
        if (stored.wasRestored) notice = "SaveRestored_Message";
        loaded.Resolve();
      },
      [this, loaded](const Error& error) {
        if (error.Find("SetAside")) notice = "SaveSetAside_Message";
        loaded.Reject(error);
      });
  return loaded;
}

std::optional<std::string> ProfileIOController::LoadRaw() {
  return ReadOrNothing([this] { return repository->ReadRaw(); });
}

std::optional<std::string> ProfileIOController::LoadRawBackup() {
  return ReadOrNothing([this] { return repository->ReadRawBackup(); });
}

void ProfileIOConfig::Configure(Context& context) {
  context.Bind<IProfileIOController>().To<ProfileIOController>().AsSingleton().CrossContext();
  context.Bind<IProfileRepository>(ProfileRepositoryType::Local)
      .To<ProfileRepositoryLocal>()
      .AsSingleton()
      .CrossContext();
  context.Bind<IProfileRepository>()
      .ToValue(*context.Get<IProfileRepository>(ProfileRepositoryType::Local))
      .CrossContext();
}
