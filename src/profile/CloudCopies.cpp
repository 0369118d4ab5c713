/*
 * Reads saved games, ranks two of them, and files away data that is about to be replaced. Decode
 * turns unreadable data into nullptr, which the comparisons take as a missing copy. Both
 * comparisons weigh the progress in the segments as well as the time of modification, but they
 * answer different questions: which copy to go on with, and whether the other is worth storing.
 */
#include "profile/CloudCopies.h"

#include <algorithm>
#include <mutex>

#include "base/Log.h"
#include "engine/Files.h"
#include "profile/PlayerProfileProgress.h"
#include "profile/ProfileSerializer.h"
#include "states/PlayerProfile.h"

namespace CloudCopies {

namespace {

constexpr const char* folder = "Profile/";
constexpr std::string_view copyName = "PlayerProfile.cloud";
constexpr size_t mostCopies = 10;

// Returns the oldest copy first: the numbers in their names grow.
std::vector<std::string> KeptCopies(const Files& files) {
  std::vector<std::string> names = files.List(folder);
  std::erase_if(names, [](const std::string& name) { return !name.starts_with(copyName); });
  // Shorter names come first, because plain text order would put a number 10 before a 9.
  std::sort(names.begin(), names.end(), [](const std::string& a, const std::string& b) {
    return a.size() == b.size() ? a < b : a.size() < b.size();
  });
  for (std::string& name : names) name = folder + name;
  return names;
}

std::shared_ptr<PlayerProfile> DecodeText(const std::string& text, int64_t now) {
  if (!ProfileSerializer::CheckDataComplete(text)) return nullptr;
  try {
    return ProfileSerializer::Deserialize(text, now);
  } catch (const std::exception&) {
    return nullptr;
  }
}

}  // namespace

std::shared_ptr<PlayerProfile> Decode(const std::string& data, const Settings& settings, int64_t now) {
  // The text form is tried only when the byte form gives no complete profile.
  if (auto profile = DecodeText(ProfileSerializer::DecodeBytes(data, settings), now)) return profile;
  const std::optional<std::string> text = ProfileSerializer::DecodeText(data, settings);
  return text ? DecodeText(*text, now) : nullptr;
}

bool IsFirstBetter(const PlayerProfile* first, const PlayerProfile* second) {
  // A missing copy loses to one that exists. If both are missing, the result is true.
  if (!first || !second) return !second;
  const bool isFirstAhead = IsOtherMoreAdvancedInAnySegment(*second, *first);
  const bool isSecondAhead = IsOtherMoreAdvancedInAnySegment(*first, *second);
  // If each copy is ahead in some segment, or neither is, progress can't decide and the later
  // modification wins. Equal times give false.
  if (isFirstAhead != isSecondAhead) return isFirstAhead;
  return first->modificationTimestamp.UtcTicks() > second->modificationTimestamp.UtcTicks();
}

// This is not the reverse of IsFirstBetter: a copy that is ahead in a single segment is worth
// keeping, even if the other is ahead elsewhere.
bool IsWorthKeeping(const PlayerProfile& replaced, const PlayerProfile* kept) {
  return !kept || IsOtherMoreAdvancedInAnySegment(*kept, replaced) ||
         replaced.modificationTimestamp.UtcTicks() > kept->modificationTimestamp.UtcTicks();
}

void SetAside(Files& files, const std::string& data) {
  static std::mutex guard;  // two copies must not get one name
  const std::lock_guard lock(guard);
  // The list is made before the new file is written, so that the new copy isn't found to be its
  // own duplicate and deleted.
  std::vector<std::string> former = KeptCopies(files);
  files.CreateFolder("Profile");
  LogInformation("CloudCopies: kept " + files.SetTextAside(folder + std::string(copyName), data) + ".");
  // Only the clean-up is caught, since the data is stored by now. A failure to write it has
  // already reached the caller.
  try {
    // Older copies with the same content are deleted, so that they don't drive out others.
    std::erase_if(former, [&](const std::string& name) {
      const bool isSame = files.Read(name) == data;
      if (isSame) files.Delete(name);
      return isSame;
    });
    // This leaves room for the new copy: of ten former files one is deleted, as 0 + 10 <= 10, and
    // nine remain beside the new one.
    for (size_t i = 0; i + mostCopies <= former.size(); ++i) files.Delete(former[i]);
  } catch (const Error& refused) {
    LogWarning("CloudCopies: " + refused.Message());
  }
}

}  // namespace CloudCopies
