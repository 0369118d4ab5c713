#pragma once
#include <string>

#include "base/Members.h"

class Assets;
class Files;

// What belongs to the deployment and not to the code: addresses, and keys for outside services. Shipped in
// assets/Settings.json; a file Settings.json in the data folder overrides single values. An empty address leads
// nowhere, an empty key keeps its service silent.
struct Settings {
  Settings() = default;
  Settings(const Assets& assets, const Files& dataFolder);

  std::string storePage;
  std::string legalPage;
  std::string forumPage;
  std::string surveyPage;
  std::string surveyPageGerman;
  std::string supportAddress;  // for mail

  std::string backendServiceUrl;
  std::string backendServiceClientId;
  std::string backendServiceClientSecret;
  std::string exchangeRateUrl;
  std::string reachabilityUrl;  // asked whether the internet can be reached; without one it always can

  std::string adNetworkKey;
  std::string appAnalyticsKey;
  std::string attributionKey;
  std::string sessionAnalyticsKey;
  std::string socialAppEventsKey;

  std::string legacyProfileKey;  // for profiles that older versions enciphered, 64 characters each
  std::string legacyProfileVector;

  bool developmentBuild = false;  // shows the developer menu

  void Describe(Members& m);
};
