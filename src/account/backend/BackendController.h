#pragma once
#include "account/backend/IBackendController.h"
#include "base/Context.h"
#include "engine/IHttp.h"
#include "engine/Preferences.h"
#include "engine/Settings.h"
#include "profile/IProfileModel.h"

// Signs in with the first request, and keeps the token for the rest of the session. Headers, bodies and the device's
// identifier never go into a log.
class BackendController final : public IBackendController {
 public:
  void RedeemSupportCode(std::string_view code,
                         std::function<void(const std::optional<SupportCodeResult>& granted)> callback) override;
  void Keep(const SupportCodeResult& granted) override;
  std::vector<SupportCodeResult> TakeKept() override;

 private:
  using Redeemed = std::function<void(const std::optional<SupportCodeResult>& granted)>;
  void Consume(const std::string& code, const Redeemed& redeemed, bool mayRepeat);
  void Authenticate(const std::function<void(bool isAuthenticated)>& done);
  HttpRequest Request(const std::string& path, const std::string& authorization) const;

  Inject<IProfileModel> profile;
  Inject<IHttp> http;
  Inject<IHttp, HttpRequests::Lasting> lastingHttp;
  Inject<Preferences> preferences;
  Inject<Settings> settings;
  std::string authToken;
  std::shared_ptr<void> here = std::make_shared<char>();  // expires with this object, for answers that come later
};
