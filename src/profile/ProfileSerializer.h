#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

struct PlayerProfile;
struct Settings;

// The text form of a profile: one XML document, stored as Base64 in files and in the cloud. Also reads the encrypted
// form of early versions, if the settings hold its keys.
namespace ProfileSerializer {

// CheckDataFormat tells whether a text begins like a profile, CheckDataComplete whether it is complete.
bool CheckDataFormat(std::string_view text);
bool CheckDataComplete(std::string_view text);

std::string Serialize(PlayerProfile& profile);
// Throws an Error when the text can't be read. `now` is the clock's time, which stands in for missing dates.
std::shared_ptr<PlayerProfile> Deserialize(std::string_view text, int64_t now);

// Both return the profile's text, decrypted if necessary. DecodeText takes it as Base64, and returns nullopt when
// `stored` is none. DecodeBytes takes the bytes that were decoded from Base64.
std::optional<std::string> DecodeText(std::string_view stored, const Settings& settings);
std::string DecodeBytes(std::string bytes, const Settings& settings);

}  // namespace ProfileSerializer
