/*
 * Redeems support codes over HTTP and stores grants that can't be booked yet. A code goes from
 * RedeemSupportCode to Consume, which signs in through Authenticate if there is no token, and then
 * sends the request. Both steps share authToken, which stays until the service rejects it. An
 * answer normally ends in the caller's callback; if this object is gone by then, a grant goes into
 * the preferences, where TakeKept finds it.
 */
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

// Reads one JSON object. Returns false when the service refuses, or when its answer can't be understood.
template <class Response>
bool ReadResponse(const HttpAnswer& answer, Response& response) {
  // The body has to be a JSON object, so an empty answer or a list counts as a refusal even if the
  // status is good.
  if (!answer.IsFailure() && Trimmed(answer.body).starts_with('{') && FromJson(answer.body, response)) return true;
  LogWarning("BackendController: The service refuses or can't be understood, with status " +
             std::to_string(answer.status) + ". " + answer.networkError);
  return false;
}

constexpr std::string_view keptKey = "SupportCodes";

struct KeptGrants {
  std::vector<SupportCodeResult> grants;
  void Describe(Members& m) { m("grants", grants); }
};

KeptGrants ReadKept(const Preferences& preferences) {
  KeptGrants kept;
  // Text that can't be read counts as no grants, and the next KeepIn writes over it.
  if (const std::string text = preferences.GetString(keptKey); !text.empty() && !FromJson(text, kept)) return {};
  return kept;
}

void KeepIn(Preferences& preferences, const SupportCodeResult& granted) {
  KeptGrants kept = ReadKept(preferences);
  kept.grants.push_back(granted);
  preferences.SetString(keptKey, ToJson(kept));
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
  // The code becomes part of the path, so it is escaped. This happens here and not in Consume,
  // which calls itself with the same code and would escape it twice.
  Consume(EscapeUrl(code), callback, true);
}

// Repeats a request only if its token was rejected, with a new token. After any other failure the code may have been
// redeemed.
void BackendController::Consume(const std::string& code, const Redeemed& redeemed, bool mayRepeat) {
  const auto send = [=, this](bool isAuthenticated) {
    if (!isAuthenticated) {
      LogWarning("BackendController: There is no access to the service.");
      return redeemed({});
    }
    // The answer may come after this object is gone. Until caller has been checked, the handler
    // therefore uses no member, only its copies and a direct reference to the preferences, which
    // must outlive the request.
    lastingHttp->Send(Request("v1/supportcode/consume/" + code, "Bearer " + authToken),
                      [=, this, caller = std::weak_ptr(here), &kept = *preferences](const HttpAnswer& answer) {
                        const bool isRejected = answer.status == unauthorized;
                        SupportCodeResult granted;
                        const bool isGranted = !isRejected && ReadResponse(answer, granted);
                        if (caller.expired()) {
                          // The service has accepted the code by now, so a grant dropped here
                          // would be lost to the player.
                          if (isGranted) KeepIn(kept, granted);
                          return;
                        }
                        // The token must be cleared before the repeat, or Consume would send the
                        // rejected one again. A second rejection ends with nullopt, and the next
                        // code begins with a new sign-in.
                        if (isRejected) authToken.clear();
                        if (isRejected && mayRepeat) return Consume(code, redeemed, false);
                        redeemed(isGranted ? std::optional(granted) : std::nullopt);
                      });
  };
  if (authToken.empty())
    Authenticate(send);
  else
    send(true);
}

void BackendController::Keep(const SupportCodeResult& granted) { KeepIn(*preferences, granted); }

std::vector<SupportCodeResult> BackendController::TakeKept() {
  std::vector<SupportCodeResult> grants = ReadKept(*preferences).grants;
  if (!grants.empty()) preferences->SetString(keptKey, "");
  return grants;
}

void BackendController::Authenticate(const std::function<void(bool isAuthenticated)>& done) {
  const std::string& id = settings->backendServiceClientId;
  const std::string& secret = settings->backendServiceClientSecret;
  const PlayerProfile* record = profile->Profile();
  // Without an address, credentials or a profile nothing is sent, and done is called before this
  // method returns.
  if (settings->backendServiceUrl.empty() || id.empty() || secret.empty() || !record) return done(false);

  HttpRequest request = Request("v1/authentication/authenticate", "Basic " + ToBase64(id + ":" + secret));
  AuthenticationRequest device{record->deviceUniqueIdentifier};
  request.body = ToJson(device);
  http->Send(std::move(request), [this, done](const HttpAnswer& answer) {
    AuthenticationResponse response;
    // A token that is blank after trimming counts as a failed sign-in, since done reports whether
    // there is a token. No code has been sent at this point, so a failure here uses none up.
    if (ReadResponse(answer, response)) authToken = Trimmed(response.Token);
    done(!authToken.empty());
  });
}

HttpRequest BackendController::Request(const std::string& path, const std::string& authorization) const {
  return {settings->backendServiceUrl + "/api/" + path,
          {"Accept: application/json", "Content-Type: application/json", "ZUMO-API-VERSION: 2.0.0",
           "Authorization: " + authorization}};
}
