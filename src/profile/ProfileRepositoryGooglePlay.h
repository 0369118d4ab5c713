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

// Keeps the profile as a saved game of the signed-in account.
class ProfileRepositoryGooglePlay final : public IProfileSubRepository {
 public:
  static constexpr const char* FileNameProfile = "PlayerProfile.zrs";

  Promise<RemoteProfileResult> Read() override;
  Promise<> Write(const std::string& text) override;

 private:
  // Opens the saved game, and resolves to its data.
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
  // Hashes of the data that was last read, and of the data written since. A write whose answer got lost may have
  // succeeded.
  std::vector<size_t> known;
  WhileHere whileHere;
};
