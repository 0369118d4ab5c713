#pragma once
#include <string>

#include "base/Members.h"

class Assets;
class Files;

// Addresses, and keys for outside services. They are in assets/Settings.json; a file Settings.json in the data folder
// can replace single values. Without its address or key, a page or service is not used.
struct Settings {
  Settings() = default;
  Settings(const Assets& assets, const Files& dataFolder);

  std::string storePage;
  std::string legalPage;
  std::string forumPage;
  std::string surveyPage;
  std::string surveyPageGerman;
  std::string supportAddress;  // a mail address

  std::string backendServiceUrl;
  std::string backendServiceClientId;
  std::string backendServiceClientSecret;
  std::string backendServiceKey;  // for DecryptBlowfish; if set, the files hold the three values above enciphered
  std::string exchangeRateUrl;
  std::string reachabilityUrl;  // requested to test the internet access; if empty, access is assumed

  std::string adNetworkKey;
  std::string appAnalyticsKey;
  std::string attributionKey;
  std::string sessionAnalyticsKey;
  std::string socialAppEventsKey;

  std::string legacyProfileKey;     // deciphers profiles of older versions; the first 32 characters count
  std::string legacyProfileVector;  // the first 16 characters count

  bool developmentBuild = false;  // shows the developer menu

  void Describe(Members& m);

 private:
  void DecipherBackend();
};
