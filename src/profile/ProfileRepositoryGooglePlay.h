#pragma once
#include "base/Context.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Settings.h"
#include "profile/IAuthenticationController.h"
#include "profile/IProfileRepository.h"
#include "runtime/IAnalytics.h"
#include "services/IGameServices.h"
#include "services/ITimeZone.h"

// Keeps the profile as a saved game of the account that is signed in.
class ProfileRepositoryGooglePlay final : public IProfileSubRepository {
 public:
  static constexpr const char* FileNameProfile = "PlayerProfile.zrs";

  Promise<RemoteProfileResult> Read() override;
  Promise<> Write(const std::string& text) override;

 private:
  // Opens the saved game, and tells what it holds.
  Promise<std::string> Open(bool networkOnly, const std::string& operation);
  void Commit(const std::string& data, const Promise<>& written);
  IGameServices::ChooseBase ChooseCopy() const;

  Inject<IGameServices> services;
  Inject<IAuthenticationController> authentication;
  Inject<IAnalyticsEventReceiver> events;
  Inject<IAsyncOperationsResolver> mainThread;
  Inject<Files> files;
  Inject<Settings> settings;
  Inject<IClock> clock;
  Inject<ITimeZone> timeZone;
  // Hashes of what was read last, and of what was written since: an answer that got lost may mean that it is there.
  std::vector<size_t> known;
  WhileHere whileHere;
};
