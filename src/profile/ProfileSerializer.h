#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

struct PlayerProfile;
struct Settings;

// The text form of a profile: one XML document, which rests as Base64 in files and in the cloud. Also reads the
// enciphered form of early versions, where the deployment has its keys.
namespace ProfileSerializer {

// Whether a text looks like a profile, and whether it is one from beginning to end.
bool CheckDataFormat(std::string_view text);
bool CheckDataComplete(std::string_view text);

std::string Serialize(PlayerProfile& profile);
// Throws an Error when the text can't be read. `now` is the clock's time, which stands in for missing dates.
std::shared_ptr<PlayerProfile> Deserialize(std::string_view text, int64_t now);

// The profile's text out of what was stored, before Base64 or after; nothing when it is neither.
std::optional<std::string> DecodeText(std::string_view stored, const Settings& settings);
std::string DecodeBytes(std::string bytes, const Settings& settings);

}  // namespace ProfileSerializer
