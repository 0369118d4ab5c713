/*
 * Turns a profile into XML and back, and recovers that XML from its stored form. On reading,
 * DecodeText removes the Base64, DecodeBytes undoes the encryption if there is any, and
 * Deserialize fills a profile that already holds defaults. Serialize stops at the XML; its callers
 * add the Base64.
 */
#include "profile/ProfileSerializer.h"

#include "engine/Base64.h"
#include "engine/Ciphers.h"
#include "engine/Settings.h"
#include "engine/Xml.h"
#include "states/PlayerProfile.h"

namespace ProfileSerializer {

// CheckDataComplete and Deserialize spell this name out again, so all of them must change
// together.
constexpr std::string_view root = "PlayerProfile";
constexpr int64_t day = 24 * 60 * 60 * IClock::ticksPerSecond;

bool CheckDataFormat(std::string_view text) { return text.starts_with("<?xml"); }

// The closing tag must be the very end: even a line break after it makes the text incomplete.
bool CheckDataComplete(std::string_view text) {
  return CheckDataFormat(text) && text.find("<PlayerProfile") != text.npos && text.ends_with("</PlayerProfile>");
}

std::string Serialize(PlayerProfile& profile) { return ToXml(root, profile); }

std::shared_ptr<PlayerProfile> Deserialize(std::string_view text, int64_t now) {
  auto profile = std::make_shared<PlayerProfile>();
  // These values stay when the text lacks them, or has no readable date for them.
  profile->language = Language::English;
  profile->tutorialState = TutorialState::Completed;
  // One day back, as is the end of the discount below, so a profile without that date has no
  // running discount.
  profile->creationTimestamp = DateTimeOffset::FromUtcTicks(now - day);
  profile->modificationTimestamp = DateTimeOffset::FromUtcTicks(now);
  profile->idleStartTime = DateTimeOffset::FromUtcTicks(now);
  profile->nextDailyRewardsTimestamp = DateTimeOffset::FromUtcTicks(now);
  profile->discountForAdsEndTimestamp = DateTimeOffset::FromUtcTicks(now - day);
  // Text before the root element is ignored, such as the declaration of another encoding.
  const size_t begin = text.find("<PlayerProfile");
  // A text without the root element is handed over whole, and FromXml has to deal with it.
  FromXml(begin == text.npos ? text : text.substr(begin), root, *profile);
  DateTimeOffset& lastRequest = profile->appRatingState.LastRequestTime;
  if (lastRequest == AppRatingState::unreadable) lastRequest = DateTimeOffset::FromUtcTicks(now);
  return profile;
}

std::optional<std::string> DecodeText(std::string_view stored, const Settings& settings) {
  std::optional<std::string> bytes = FromBase64(stored);
  if (!bytes) return std::nullopt;
  return DecodeBytes(std::move(*bytes), settings);
}

std::string DecodeBytes(std::string bytes, const Settings& settings) {
  // AES-256 needs a key of 32 bytes and a vector of 16. Shorter settings switch decryption off,
  // and longer ones are cut.
  if (settings.legacyProfileKey.size() < 32 || settings.legacyProfileVector.size() < 16) return bytes;
  const std::optional<std::string> legacy = DecryptAes(bytes, std::string_view(settings.legacyProfileKey).substr(0, 32),
                                                       std::string_view(settings.legacyProfileVector).substr(0, 16));
  // A plain text can be decrypted by accident, into rubbish.
  return legacy && CheckDataComplete(*legacy) ? *legacy : bytes;
}

}  // namespace ProfileSerializer
