/*
 * Passes loads and saves on to the bound repository, and turns its exceptions into answers: a
 * rejected promise, or nullopt for the raw texts. Load also stores the profile and a notice, and
 * does so before it settles its promise, so that whoever waits for it finds both.
 */
#include "profile/ProfileIOController.h"

#include "base/Log.h"
#include "profile/ProfileIOConfig.h"
#include "profile/ProfileRepositoryAndroid.h"
#include "profile/ProfileRepositoryGooglePlay.h"
#include "states/PlayerProfile.h"

namespace {

template <class Read>
std::optional<std::string> ReadOrNothing(Read read) {
  try {
    return read();
  } catch (const std::exception& failure) {
    LogWarning(std::string("ProfileIOController: ") + failure.what());
    return std::nullopt;
  }
}

// Turns an exception of the repository into a rejected promise.
template <class... Result, class Ask>
Promise<Result...> Answered(IAsyncOperationsResolver& mainThread, Ask ask) {
  // Catches only what `ask` throws before it returns its promise. Later failures arrive as a
  // rejection of that promise.
  try {
    return ask();
  } catch (const std::exception& failure) {
    const Promise<Result...> refused(mainThread);
    refused.Reject(Error::FromException(failure));
    return refused;
  }
}

}  // namespace

Promise<> ProfileIOController::Load() {
  const Promise<> loaded(*mainThread);
  Answered<StoredProfile>(*mainThread, [this] { return repository->Read(); })
      .Then(
          [this, loaded](const StoredProfile& stored) {
            profile = stored.profile;
            if (stored.wasRestored) notice = "SaveRestored_Message";
            loaded.Resolve();
          },
          [this, loaded](const Error& error) {
            // Other errors leave no notice. `profile` keeps its former value after any failure.
            if (error.Find("SetAside")) notice = "SaveSetAside_Message";
            loaded.Reject(error);
          });
  return loaded;
}

Promise<RemoteProfileResult> ProfileIOController::LoadRemote() {
  return Answered<RemoteProfileResult>(*mainThread, [this] { return repository->ReadRemote(); });
}

Promise<> ProfileIOController::Save(PlayerProfile& record) {
  // Capturing by reference is enough here, because Answered calls `ask` before it returns.
  return Answered(*mainThread, [&] { return repository->Write(record); });
}

Promise<> ProfileIOController::ForceSave(PlayerProfile& record) {
  return Answered(*mainThread, [&] { return repository->ForceWrite(record); });
}

std::optional<std::string> ProfileIOController::LoadRaw() {
  return ReadOrNothing([this] { return repository->ReadRaw(); });
}

std::optional<std::string> ProfileIOController::LoadRawBackup() {
  return ReadOrNothing([this] { return repository->ReadRawBackup(); });
}

void ProfileIOConfig::Configure(Context& context) {
  context.Bind<IProfileIOController>().To<ProfileIOController>().AsSingleton().CrossContext();
  // Bound under the class as well, because IProfileRepository has no WriteText, ReplaceText or
  // KeepCopy, which the Android repository calls on `local`.
  context.Bind<IProfileRepository, ProfileRepositoryLocal>(ProfileRepositoryType::Local)
      .To<ProfileRepositoryLocal>()
      .AsSingleton()
      .CrossContext();
  context.Bind<IProfileSubRepository>(ProfileRepositoryType::GooglePlay)
      .To<ProfileRepositoryGooglePlay>()
      .AsSingleton()
      .CrossContext();
  // Without a name, so this is the repository that ProfileIOController gets.
  context.Bind<IProfileRepository>().To<ProfileRepositoryAndroid>().AsSingleton().CrossContext();
}
