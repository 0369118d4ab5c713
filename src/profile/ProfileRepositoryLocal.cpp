/*
 * Saves the profile by writing a new file in full and then renaming, so that a readable save
 * exists at every step. Loading tries the new file first, then the main file, then the backup, and
 * sets damaged files aside instead of deleting them. Reads and writes run as jobs on the worker
 * thread and answer through promises on the main thread; only the raw reads work on the caller's
 * thread. The jobs use this object, which is why its destructor waits for the worker.
 */
#include "profile/ProfileRepositoryLocal.h"

#include "base/Log.h"
#include "engine/Base64.h"
#include "profile/CloudCopies.h"
#include "profile/ProfileSerializer.h"
#include "states/PlayerProfile.h"

namespace {

constexpr const char* unfinishedFile = "Profile/PlayerProfile.zrs.new";

// Runs `action` on the worker thread. An exception rejects the promise.
template <class... Result, class Action>
void Fulfil(WorkQueue& worker, const Promise<Result...>& promise, Action action) {
  // The action must resolve the promise itself. If it returns without doing so, the caller waits
  // forever.
  worker.Add([promise, action = std::move(action)] {
    try {
      action(promise);
    } catch (const std::exception& failure) {
      promise.Reject(Error::FromException(failure));
    }
  });
}

// Runs an action that cleans up after a failure. Only logs its own failure, since the caller must hear of the first
// one.
void Attempt(const std::function<void()>& action) {
  try {
    action();
  } catch (const Error& refused) {
    LogWarning("ProfileRepositoryLocal: " + refused.Message());
  }
}

// Catches by reference and rethrows the same error, so the added stage reaches the caller.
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
  // The clock is read on the calling thread; the job only gets the number.
  Fulfil(*worker, read, [this, now = clock->Ticks()](const auto& promise) { promise.Resolve(Load(now)); });
  return read;
}

Promise<RemoteProfileResult> ProfileRepositoryLocal::ReadRemote() {
  const Promise<RemoteProfileResult> read(*mainThread);
  read.Resolve({.Result = RemoteProfileResult::LoadingResult::HasNoRemoteSave});
  return read;
}

Promise<> ProfileRepositoryLocal::Write(PlayerProfile& profile) {
  // The profile becomes text before the job is queued. The worker never touches the live profile,
  // and later changes don't slip into this save.
  return WriteText(ProfileSerializer::Serialize(profile));
}

Promise<> ProfileRepositoryLocal::ForceWrite(PlayerProfile& profile) {
  return ReplaceText(ProfileSerializer::Serialize(profile));
}

Promise<> ProfileRepositoryLocal::WriteText(std::string text) {
  const Promise<> written(*mainThread);
  Fulfil(*worker, written, [this, text = std::move(text)](const auto& promise) {
    Store(ToBase64(text));
    promise.Resolve();
  });
  return written;
}

Promise<> ProfileRepositoryLocal::ReplaceText(std::string text) {
  const Promise<> written(*mainThread);
  Fulfil(*worker, written, [this, text = std::move(text)](const auto& promise) {
    // Comes before Store: if the former save can't be set aside, the exception ends the job and
    // nothing is replaced.
    if (const auto former = files->Read(FileNameProfile)) CloudCopies::SetAside(*files, *former);
    Store(ToBase64(text));
    promise.Resolve();
  });
  return written;
}

Promise<> ProfileRepositoryLocal::KeepCopy(std::string data) {
  const Promise<> kept(*mainThread);
  Fulfil(*worker, kept, [this, data = std::move(data)](const auto& promise) {
    CloudCopies::SetAside(*files, data);
    promise.Resolve();
  });
  return kept;
}

std::optional<std::string> ProfileRepositoryLocal::ReadText(const char* file) const {
  // Doesn't check that the text is complete, so a damaged save can be read here too. The result is
  // empty if the file is missing or isn't Base64.
  const std::optional<std::string> content = files->Read(file);
  return content ? ProfileSerializer::DecodeText(*content, *settings) : std::nullopt;
}

ProfileRepositoryLocal::SavedFile ProfileRepositoryLocal::ReadProfile(const char* file, int64_t now) const {
  // Stays outside of the try block. A disk that fails to read must not count as damage, or a sound
  // file would be set aside.
  const std::optional<std::string> content = files->Read(file);
  if (!content) return {};
  try {
    const std::optional<std::string> text = ProfileSerializer::DecodeText(*content, *settings);
    // A file that was cut off lacks the closing tag and is refused here, before it is parsed.
    if (!text || !ProfileSerializer::CheckDataComplete(*text)) throw Error("The file is damaged.");
    return {ProfileSerializer::Deserialize(*text, now), {}};
  } catch (const Error& damage) {
    return {nullptr, damage};
  }
}

StoredProfile ProfileRepositoryLocal::Load(int64_t now) {
  // A file that was written to its end is the newest save, even if it was never renamed. An unfinished file never
  // became a save.
  if (const SavedFile newest = ReadProfile(unfinishedFile, now); newest.profile) {
    // The profile is loaded already, so a failed rename does no harm: the file keeps its name, and
    // the next load finds it again.
    Attempt([this] { NameUnfinishedFile(); });
    return {newest.profile};
  }
  SavedFile latest = ReadProfile(FileNameProfile, now);
  if (latest.profile) return {latest.profile};
  SavedFile before = ReadProfile(FileNameProfileBackup, now);
  // Files are set aside only after both were read. If the disk refuses to read one, the next attempt finds both in
  // place.
  if (latest.damage) Attempt([&] { SetAside(FileNameProfile, *latest.damage); });
  // The flag tells that the main file was damaged. It is false if that file was merely missing.
  if (before.profile) return {before.profile, latest.damage.has_value()};
  if (before.damage) Attempt([&] { SetAside(FileNameProfileBackup, *before.damage); });
  // With no profile left, damage is reported as an error, the backup's first. Only when neither
  // file exists is the result empty.
  if (before.damage) throw *before.damage;
  if (latest.damage) throw *latest.damage;
  return {};
}

void ProfileRepositoryLocal::NameUnfinishedFile() {
  // The order matters. With saves 3 (new), 2 (main) and 1 (backup), 2 replaces 1 and then 3 takes
  // the main name. If the game stops in between, there is no main file, but Load still finds 3.
  InStage("Backup_Save", [this] { KeepMainFile(); });
  InStage("Save", [this] { files->Move(unfinishedFile, FileNameProfile); });
}

void ProfileRepositoryLocal::Store(const std::string& content) {
  InStage("Folder_Creation", [this] { files->CreateFolder(Folder); });
  try {
    // The main file and the backup are untouched until the new file is written completely.
    InStage("Save", [&] { files->Write(unfinishedFile, content); });
  } catch (const Error&) {
    Attempt([this] { files->Delete(unfinishedFile); });  // gives a full disk its room back
    throw;
  }
  // If this throws, the write is rejected, but the complete new file stays for the next load.
  NameUnfinishedFile();
}

// Only a readable save may replace the backup.
void ProfileRepositoryLocal::KeepMainFile() {
  // The time doesn't matter here, since the profile is only tested for being readable and then
  // dropped. A damaged main file is set aside, and the backup stays as it is.
  SavedFile latest = ReadProfile(FileNameProfile, 0);
  if (latest.profile) files->Move(FileNameProfile, FileNameProfileBackup);
  if (latest.damage) SetAside(FileNameProfile, *latest.damage);
}

// Adds the new file name to the caller's error, so an error that Load throws afterwards tells
// where the file went.
void ProfileRepositoryLocal::SetAside(const char* file, Error& damage) {
  const std::string kept = files->SetAside(file);
  damage.Add("SetAside", kept);
  LogWarning("ProfileRepositoryLocal: can't read " + std::string(file) + ", now " + kept + ". " + damage.Message());
}
