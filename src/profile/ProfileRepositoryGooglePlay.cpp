/*
 * Reads and writes one named saved game of the signed-in account, and answers through promises
 * that settle on the main thread. A read opens the saved game, remembers a hash of its data and
 * decodes it. A write opens it again and commits only if the data found there has a remembered
 * hash and the account is still the same. A signed-in write is therefore rejected until a read has
 * succeeded. While the player is signed out, neither reaches the service.
 */
#include "profile/ProfileRepositoryGooglePlay.h"

#include <algorithm>

#include "engine/Base64.h"
#include "profile/CloudCopies.h"
#include "states/PlayerProfile.h"

namespace {

Error CloudFailure(const std::string& operation, const char* stage, const Error& error) {
  return Error(error).Add("Source", "Google Play Service").Add("Operation", operation).Add("Stage", stage);
}

// The message follows from the exact word "Read"; any other operation counts as saving.
Error Refused(const std::string& operation, const char* stage, GameServicesStatus status) {
  const Error error(operation == "Read" ? "Profile load error" : "Profile save error");
  return CloudFailure(operation, stage, error).Add("Status", std::string(ToName(status)));
}

// Returns the local time: "12/24/2026 18:05:59".
std::string LocalDate(int64_t utcTicks, const ITimeZone& zone) {
  // The offset is asked for the very moment that is shown, so daylight saving time is right for
  // that date. The parts are cut out by position, from a text such as "2026-12-24 18:05:59": the
  // month at 5, the day at 8, the time at 11.
  const std::string date = ToText(DateTimeOffset::FromUtcTicks(utcTicks + zone.OffsetAt(utcTicks)));
  return date.substr(5, 2) + "/" + date.substr(8, 2) + "/" + date.substr(0, 4) + " " + date.substr(11, 8);
}

// std::hash promises equal results only within one run of the program, so these values must not be
// stored.
size_t HashOf(const std::string& data) { return std::hash<std::string>()(data); }

}  // namespace

// The returned function runs on any thread, and perhaps after this object was destroyed.
IGameServices::ChooseBase ProfileRepositoryGooglePlay::ChooseCopy() const {
  return [&disk = *files, &keys = *settings, now = clock->Ticks()](const SavedGame& base, const SavedGame& unmerged) {
    const bool isBaseBetter = CloudCopies::IsFirstBetter(CloudCopies::Decode(base.data, keys, now).get(),
                                                         CloudCopies::Decode(unmerged.data, keys, now).get());
    // The losing copy is set aside before the choice is returned, while its data is still at hand.
    CloudCopies::SetAside(disk, (isBaseBetter ? unmerged : base).data);
    return isBaseBetter;
  };
}

// Opening and reading are two requests. `opened` carries the first answer to the main thread,
// where the second request starts; `held` is what the caller gets, and it takes the failures of
// both.
Promise<std::string> ProfileRepositoryGooglePlay::Open(bool networkOnly, const std::string& operation) {
  const Promise<std::string> held(*mainThread);
  const Promise<GameServicesStatus> opened(*mainThread);
  opened.Then(whileHere([this, held, operation](GameServicesStatus status) {
    if (status != GameServicesStatus::Success) return held.Reject(Refused(operation, "Opening", status));
    // This callback doesn't touch the object, so it needs no whileHere, unlike the one around it.
    services->Read(FileNameProfile, [held, operation](GameServicesStatus readStatus, const std::string& data) {
      if (readStatus != GameServicesStatus::Success) return held.Reject(Refused(operation, "Reading", readStatus));
      held.Resolve(data);
    });
  }));
  // An exception from the service becomes a rejection, so callers have one way of failure to
  // handle.
  try {
    services->Open(FileNameProfile, networkOnly, ChooseCopy(),
                   [opened](GameServicesStatus status) { opened.Resolve(status); });
  } catch (const std::exception& failure) {
    held.Reject(CloudFailure(operation, "Preparation", Error::FromException(failure)));
  }
  return held;
}

Promise<RemoteProfileResult> ProfileRepositoryGooglePlay::Read() {
  using enum RemoteProfileResult::LoadingResult;
  const Promise<RemoteProfileResult> read(*mainThread);
  // Being signed out is an ordinary result, not an error.
  if (!authentication->IsAuthenticated()) {
    read.Resolve({.Result = IsNotAuthenticated});
    return read;
  }
  Open(true, "Read")
      .Then(whileHere([this, read, account = authentication->AccountChanges()](const std::string& data) {
              // The hash is remembered before the data is judged. So a later write may also fill
              // an empty saved game or replace a corrupted one. After a change of account the data
              // is still delivered, but it doesn't permit a write.
              if (account == authentication->AccountChanges()) known = {HashOf(data)};
              if (data.empty()) return read.Resolve({.Result = HasNoRemoteSave});
              RemoteProfileResult found;
              found.RemoteData = data;
              found.RemoteProfile = CloudCopies::Decode(data, *settings, clock->Ticks());
              // RemoteData stays filled, so the caller can still keep the unreadable data.
              if (!found.RemoteProfile) found.Result = RemoteSaveIsCorrupted;
              read.Resolve(std::move(found));
            }),
            whileHere([read](const Error& error) { read.Reject(error); }));
  return read;
}

Promise<> ProfileRepositoryGooglePlay::Write(const std::string& text) {
  const Promise<> written(*mainThread);
  // Resolves although nothing was sent, so a resolved write doesn't prove that the cloud has the
  // text.
  if (!authentication->IsAuthenticated()) {
    written.Resolve();
    return written;
  }
  events->ReceiveEvent("Profile_Saving_Google_Play_Start");
  Open(false, "Write")
      .Then(whileHere([this, written, text, account = authentication->AccountChanges()](const std::string& held) {
              // Example: after reading A, `known` is {A}. A write of B makes it {A, B}, and if its
              // answer is lost, the cloud may hold either, so both are accepted. Data C from
              // another device matches neither, and the write is rejected.
              const bool isKnown = std::find(known.begin(), known.end(), HashOf(held)) != known.end();
              if (isKnown && account == authentication->AccountChanges()) return Commit(ToBase64(text), written);
              events->ReceiveEvent("Profile_Saving_Google_Play_Fail");
              written.Reject(CloudFailure(
                  "Write", "Opening",
                  Error(isKnown ? "The player has signed out or in since." : "Another device has saved since.")));
            }),
            whileHere([this, written](const Error& error) {
              events->ReceiveEvent("Profile_Saving_Google_Play_Fail_Opening");
              written.Reject(error);
            }));
  return written;
}

void ProfileRepositoryGooglePlay::Commit(const std::string& data, const Promise<>& written) {
  events->ReceiveEvent("Profile_Saving_Google_Play_Writing_Start");
  // The hash is of the Base64 text, because that is what the next Open delivers.
  const size_t hash = HashOf(data);
  // Must happen before the commit is sent, since the data may arrive even if an error comes back.
  known.push_back(hash);
  const Promise<GameServicesStatus> committed(*mainThread);
  committed.Then(
      whileHere([this, written, hash, account = authentication->AccountChanges()](GameServicesStatus status) {
        if (status != GameServicesStatus::Success) {
          events->ReceiveEvent("Profile_Saving_Google_Play_Fail");
          return written.Reject(Refused("Write", "Writing", status));
        }
        // Now the cloud is sure to hold this data, so older hashes no longer permit a write. If
        // the account has changed, the list is left alone, but the write still counts as done.
        if (account == authentication->AccountChanges()) known = {hash};
        events->ReceiveEvent("Profile_Saving_Google_Play_Success");
        written.Resolve();
      }));
  try {
    services->Commit(FileNameProfile, {"Saved at " + LocalDate(clock->Ticks(), *timeZone), data},
                     [committed](GameServicesStatus status) { committed.Resolve(status); });
  } catch (const std::exception& failure) {
    events->ReceiveEvent("Profile_Saving_Google_Play_Fail_Writing");
    written.Reject(CloudFailure("Write", "Data Preparation", Error::FromException(failure)));
  }
}
