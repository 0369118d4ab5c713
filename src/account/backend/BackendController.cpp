#include "account/backend/BackendController.h"

#include "base/Log.h"
#include "engine/Base64.h"
#include "engine/Json.h"
#include "engine/Strings.h"
#include "states/PlayerProfile.h"

namespace {

constexpr int unauthorized = 401;

struct AuthenticationRequest {
  std::string PrincipalId;
  void Describe(Members& m) { m("PrincipalId", PrincipalId); }
};
struct AuthenticationResponse {
  std::string Token;
  void Describe(Members& m) { m("Token", Token); }
};

// One object is expected.
template <class Response>
bool ReadResponse(const HttpAnswer& answer, Response& response) {
  if (!answer.IsFailure() && Trimmed(answer.body).starts_with('{') && FromJson(answer.body, response)) return true;
  LogWarning("BackendController: The service refuses or can't be understood, with status " +
             std::to_string(answer.status) + ". " + answer.networkError);
  return false;
}

}  // namespace

void SupportCodeResult::Entry::Describe(Members& m) {
  m("definition", definition);
  m("amount", amount);
}

void SupportCodeResult::Describe(Members& m) {
  m("code", code);
  m("entries", entries);
}

void BackendController::RedeemSupportCode(
    std::string_view code, std::function<void(const std::optional<SupportCodeResult>& granted)> callback) {
  Get("v1/supportcode/consume/" + EscapeUrl(code), [callback = std::move(callback)](const HttpAnswer& answer) {
    SupportCodeResult result;
    callback(ReadResponse(answer, result) ? std::optional(result) : std::nullopt);
  });
}

// Only a rejected token lets a request be repeated, with a new one: after any other failure it may have been served.
void BackendController::Get(const std::string& path, const Answered& answered, bool mayRepeat) {
  const auto send = [=, this](bool isAuthenticated) {
    if (!isAuthenticated) return answered({"There is no access to the service."});
    http->Send(Request(path, "Bearer " + authToken), [=, this](const HttpAnswer& answer) {
      if (answer.status != unauthorized) return answered(answer);
      authToken.clear();
      mayRepeat ? Get(path, answered, false) : answered(answer);
    });
  };
  authToken.empty() ? Authenticate(send) : send(true);
}

void BackendController::Authenticate(const std::function<void(bool isAuthenticated)>& done) {
  const std::string& id = settings->backendServiceClientId;
  const std::string& secret = settings->backendServiceClientSecret;
  const PlayerProfile* record = profile->Profile();
  if (settings->backendServiceUrl.empty() || id.empty() || secret.empty() || !record) return done(false);

  HttpRequest request = Request("v1/authentication/authenticate", "Basic " + ToBase64(id + ":" + secret));
  AuthenticationRequest device{record->deviceUniqueIdentifier};
  request.body = ToJson(device);
  http->Send(std::move(request), [this, done](const HttpAnswer& answer) {
    AuthenticationResponse response;
    if (ReadResponse(answer, response)) authToken = Trimmed(response.Token);
    done(!authToken.empty());
  });
}

HttpRequest BackendController::Request(const std::string& path, const std::string& authorization) const {
  return {settings->backendServiceUrl + "/api/" + path,
          {"Accept: application/json", "Content-Type: application/json", "ZUMO-API-VERSION: 2.0.0",
           "Authorization: " + authorization}};
}
