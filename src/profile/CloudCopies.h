#pragma once
#include <cstdint>
#include <memory>
#include <string>

class Files;
struct PlayerProfile;
struct Settings;

// Saved games as the cloud holds them. Any thread may ask, also one of the platform's.
namespace CloudCopies {

// None when it is no complete profile. `now` is the clock's time.
std::shared_ptr<PlayerProfile> Decode(const std::string& data, const Settings& settings, int64_t now);

// Of two copies that were saved apart from each other: true when the first one is to go on. None is an unreadable one.
bool IsFirstBetter(const PlayerProfile* first, const PlayerProfile* second);
// Whether a player could miss something of `replaced` when only `kept` is left.
bool IsWorthKeeping(const PlayerProfile& replaced, const PlayerProfile* kept);

// Keeps what is about to be replaced beside the save, for the support; the newest ten. Throws when the disk refuses:
// then nothing must be replaced.
void SetAside(Files& files, const std::string& data);

}  // namespace CloudCopies
