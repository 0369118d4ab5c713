#include "engine/Settings.h"

#include "base/Log.h"
#include "engine/Assets.h"
#include "engine/Ciphers.h"
#include "engine/Files.h"
#include "engine/Json.h"

Settings::Settings(const Assets& assets, const Files& dataFolder) {
  const std::string fileName = "Settings.json";
  const auto shipped = assets.Read(fileName);
  if (!shipped || !FromJson(*shipped, *this)) LogError("Settings: assets/Settings.json can't be read.");
  try {
    const auto own = dataFolder.Read(fileName);
    if (own && !FromJson(*own, *this)) LogError("Settings: not all of Settings.json in the data folder can be read.");
  } catch (const Error& error) {
    LogException("Settings", error);
  }
  if (!backendServiceKey.empty()) DecipherBackend();
}

// Empties what can't be deciphered, so that it is never sent. The log names the setting, not its value.
void Settings::DecipherBackend() {
  const std::pair<const char*, std::string&> settings[] = {{"backendServiceUrl", backendServiceUrl},
                                                           {"backendServiceClientId", backendServiceClientId},
                                                           {"backendServiceClientSecret", backendServiceClientSecret}};
  for (const auto& [name, value] : settings) {
    const auto plain = DecryptBlowfish(value, backendServiceKey);
    if (!plain) LogError(std::string("Settings: ") + name + " can't be deciphered with backendServiceKey.");
    value = plain.value_or("");
  }
}

void Settings::Describe(Members& m) {
  m("storePage", storePage);
  m("legalPage", legalPage);
  m("forumPage", forumPage);
  m("surveyPage", surveyPage);
  m("surveyPageGerman", surveyPageGerman);
  m("supportAddress", supportAddress);
  m("backendServiceUrl", backendServiceUrl);
  m("backendServiceClientId", backendServiceClientId);
  m("backendServiceClientSecret", backendServiceClientSecret);
  m("backendServiceKey", backendServiceKey);
  m("exchangeRateUrl", exchangeRateUrl);
  m("reachabilityUrl", reachabilityUrl);
  m("adNetworkKey", adNetworkKey);
  m("appAnalyticsKey", appAnalyticsKey);
  m("attributionKey", attributionKey);
  m("sessionAnalyticsKey", sessionAnalyticsKey);
  m("socialAppEventsKey", socialAppEventsKey);
  m("legacyProfileKey", legacyProfileKey);
  m("legacyProfileVector", legacyProfileVector);
  m("developmentBuild", developmentBuild);
}
