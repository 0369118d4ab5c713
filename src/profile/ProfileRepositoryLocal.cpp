#include "profile/ProfileRepositoryLocal.h"

#include "base/Log.h"
#include "engine/Base64.h"
#include "profile/ProfileSerializer.h"
#include "states/PlayerProfile.h"

namespace {

constexpr const char* unfinishedFile = "Profile/PlayerProfile.zrs.new";

// Runs on the worker; whatever it throws becomes the promise's failure.
template <class... Result, class Action>
void Fulfil(WorkQueue& worker, const Promise<Result...>& promise, Action action) {
  worker.Add([promise, action = std::move(action)] {
    try {
      action(promise);
    } catch (const std::exception& failure) {
      promise.Reject(Error::FromException(failure));
    }
  });
}

// For what is tidied up after a failure, which is what the caller must hear of.
void Attempt(const std::function<void()>& action) {
  try {
    action();
  } catch (const Error& refused) {
    LogWarning("ProfileRepositoryLocal: " + refused.Message());
  }
}

void InStage(const char* stage, const std::function<void()>& action) {
  try {
    action();
  } catch (Error& error) {
    error.Add("Stage", stage);
    throw;
  }
}

}  // namespace

Promise<StoredProfile> ProfileRepositoryLocal::Read() {
  const Promise<StoredProfile> read(*mainThread);
  Fulfil(*worker, read, [this, now = clock->Ticks()](const auto& promise) { promise.Resolve(Load(now)); });
  return read;
}

Promise<RemoteProfileResult> ProfileRepositoryLocal::ReadRemote() {
  const Promise<RemoteProfileResult> read(*mainThread);
  read.Resolve({.Result = RemoteProfileResult::LoadingResult::HasNoRemoteSave});
  return read;
}

Promise<> ProfileRepositoryLocal::Write(PlayerProfile& profile) {
  const Promise<> written(*mainThread);
  Fulfil(*worker, written, [this, text = ProfileSerializer::Serialize(profile)](const auto& promise) {
    Store(ToBase64(text));
    promise.Resolve();
  });
  return written;
}

std::optional<std::string> ProfileRepositoryLocal::ReadText(const char* file) const {
  const std::optional<std::string> content = files->Read(file);
  return content ? ProfileSerializer::DecodeText(*content, *settings) : std::nullopt;
}

std::shared_ptr<PlayerProfile> ProfileRepositoryLocal::ReadProfile(const char* file, int64_t now) const {
  const std::optional<std::string> text = ReadText(file);
  if (!text || !ProfileSerializer::CheckDataComplete(*text)) throw Error("The file is damaged.");
  return ProfileSerializer::Deserialize(*text, now);
}

StoredProfile ProfileRepositoryLocal::Load(int64_t now) {
  FinishInterruptedSave();
  std::optional<Error> damage;
  for (const char* file : {FileNameProfile, FileNameProfileBackup}) {
    if (!files->Exists(file)) continue;
    try {
      return {ReadProfile(file, now), damage.has_value()};
    } catch (Error& error) {
      Attempt([&] { SetAside(file, error); });
      damage = error;
    }
  }
  if (damage) throw *damage;
  return {};
}

// What was written to its end is the newest save, even if it did not get its name.
void ProfileRepositoryLocal::FinishInterruptedSave() {
  if (!files->Exists(unfinishedFile)) return;
  try {
    ReadProfile(unfinishedFile, 0);
    KeepMainFile();
    files->Move(unfinishedFile, FileNameProfile);
  } catch (const Error&) {
    // It never became a save.
  }
}

void ProfileRepositoryLocal::Store(const std::string& content) {
  InStage("Folder_Creation", [this] { files->CreateFolder(Folder); });
  try {
    InStage("Save", [&] { files->Write(unfinishedFile, content); });
  } catch (const Error&) {
    Attempt([this] { files->Delete(unfinishedFile); });  // gives a full disk its room back
    throw;
  }
  InStage("Backup_Save", [this] { KeepMainFile(); });
  InStage("Save", [this] { files->Move(unfinishedFile, FileNameProfile); });
}

// Only what can be read may replace the backup.
void ProfileRepositoryLocal::KeepMainFile() {
  if (!files->Exists(FileNameProfile)) return;
  try {
    ReadProfile(FileNameProfile, 0);
  } catch (Error& error) {
    SetAside(FileNameProfile, error);
    return;
  }
  files->Move(FileNameProfile, FileNameProfileBackup);
}

void ProfileRepositoryLocal::SetAside(const char* file, Error& reason) {
  const std::string kept = files->SetAside(file);
  reason.Add("SetAside", kept);
  LogWarning("ProfileRepositoryLocal: can't read " + std::string(file) + ", now " + kept + ". " + reason.Message());
}
