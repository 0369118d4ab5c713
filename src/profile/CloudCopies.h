#pragma once
#include <cstdint>
#include <memory>
#include <string>

class Files;
struct PlayerProfile;
struct Settings;

// Functions for saved games as the cloud holds them. They may be called on any thread, also on one of the platform's.
namespace CloudCopies {

// Returns nullptr when `data` is no complete profile. `now` is the clock's time.
std::shared_ptr<PlayerProfile> Decode(const std::string& data, const Settings& settings, int64_t now);

// Returns true when the game should go on with `first`, of two copies that were saved independently. A copy that can't
// be read is passed as null.
bool IsFirstBetter(const PlayerProfile* first, const PlayerProfile* second);
// Returns true when the player could miss something of `replaced` if only `kept` is left.
bool IsWorthKeeping(const PlayerProfile& replaced, const PlayerProfile* kept);

// Keeps data that is about to be replaced in a file beside the save, for the support. The newest ten files stay. Throws
// when the disk can't be written: then the data must not be replaced.
void SetAside(Files& files, const std::string& data);

}  // namespace CloudCopies
