#pragma once
#include "account/backend/IBackendController.h"
#include "base/Context.h"
#include "engine/IHttp.h"
#include "engine/Settings.h"
#include "profile/IProfileModel.h"

// Signs in with the first request, and keeps the token for the rest of the session. Headers, bodies and the device's
// identifier never go into a log.
class BackendController final : public IBackendController {
 public:
  void RedeemSupportCode(std::string_view code,
                         std::function<void(const std::optional<SupportCodeResult>& granted)> callback) override;

 private:
  using Answered = std::function<void(const HttpAnswer& answer)>;
  void Get(const std::string& path, const Answered& answered, bool mayRepeat = true);
  void Authenticate(const std::function<void(bool isAuthenticated)>& done);
  HttpRequest Request(const std::string& path, const std::string& authorization) const;

  Inject<IProfileModel> profile;
  Inject<IHttp> http;
  Inject<Settings> settings;
  std::string authToken;
};
