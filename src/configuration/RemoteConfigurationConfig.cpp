/*
 * Fetches configuration sheets from one of two sources behind the same interface and hands them
 * over as name and text pairs. One source goes through fetch, activation and reading of the remote
 * configuration service; the other sends a single web request and parses a JSON list. Both report
 * a failure by passing a default result to the callback. Configure chooses which one the context
 * gets.
 */
#include "configuration/RemoteConfigurationConfig.h"

#include "configuration/ConfigSandbox.h"
#include "configuration/IRemoteConfigurationProvider.h"
#include "engine/Error.h"
#include "engine/IAsyncOperationsResolver.h"
#include "engine/IHttp.h"
#include "engine/Json.h"
#include "engine/Strings.h"
#include "runtime/IAnalytics.h"
#include "services/IRemoteConfigurationService.h"

namespace {

constexpr int cacheSeconds = 8;
constexpr std::string_view ConfigController = "v1/configuration";

class RemoteConfigurationProviderService final : public IRemoteConfigurationProvider {
 public:
  // Values are read only after activation, which follows only a successful fetch. The callbacks
  // capture this provider, so it must stay alive until they have run.
  void TryLoadConfiguration(std::function<void(ConfigFetchResult)> onResult) override {
    service->Fetch(cacheSeconds, [this, onResult = std::move(onResult)] {
      if (service->LastFetchStatus() != FetchStatus::Success)
        onResult({});
      else
        service->Activate([this, onResult] { onResult(ReadValues()); });
    });
  }

 private:
  // Runs on a worker thread, like everything after the fetch.
  ConfigFetchResult ReadValues() const {
    const std::string name(NameOf<RemoteConfigurationProviderService>());
    // A successful fetch without keys counts as a failure, so the caller gets a default result and
    // not a successful one with no sheets.
    const std::vector<std::string> keys = service->Keys();
    if (keys.empty()) {
      LogError(name + ": Config fetch was successful, but no keys were detected.");
      return {};
    }
    ConfigFetchResult result{true, {}, service->ServesTrials()};
    for (const std::string& key : keys) {
      std::string text = service->GetText(key);
      // Trimming serves only the test: a sheet of nothing but blanks is reported and left out,
      // while others are passed on with their blanks intact. One empty sheet doesn't fail the
      // whole result.
      if (Trimmed(text).empty())
        Report(Error::FromMessage(name + ": Received file " + key + " with empty string value!", true));
      else
        result.filesStrings.push_back({key, std::move(text)});
    }
    return result;
  }
  // Passes the error on to the main thread. The job holds the consumer and its own copy of the
  // error, so it doesn't depend on this provider or on the caller's local variables.
  void Report(const Error& error) const {
    mainThread->Resolve([consumer = AnalyticsErrorConsumer.Get(), error] { consumer->LogError(error); });
  }

  Inject<IRemoteConfigurationService> service;
  Inject<IAsyncOperationsResolver> mainThread;
  Inject<IAnalyticsErrorConsumer> AnalyticsErrorConsumer;
};

// One element of the JSON list. The names given in Describe are the member names in the answer, so
// renaming them breaks the parsing.
struct BackendSheet {
  std::string Item1;  // name
  std::string Item2;  // text
  void Describe(Members& m) {
    m("Item1", Item1);
    m("Item2", Item2);
  }
};

class RemoteConfigurationProviderBackend final : public IRemoteConfigurationProvider {
 public:
  void TryLoadConfiguration(std::function<void(ConfigFetchResult)> onResult) override {
    const std::string& ApiAddress = settings->backendServiceUrl;
    // Without an address no request is sent, and the callback runs at once, before this function
    // returns.
    if (ApiAddress.empty()) return onResult({});
    // Captures only the callback, not the provider, so the answer can be handled without it.
    http->Send({ApiAddress + "/api/" + std::string(ConfigController), {}, {}}, [onResult](const HttpAnswer& answer) {
      std::vector<BackendSheet> sheets;
      // The failure test comes first, so the body of a failed answer is never parsed. The log
      // names the most specific cause: the network error, else the status, else the unreadable
      // body.
      if (answer.IsFailure() || !FromJson(answer.body, sheets)) {
        LogError("Config API: " + (!answer.networkError.empty() ? answer.networkError
                                   : answer.IsFailure()         ? "status " + std::to_string(answer.status)
                                                                : "the answer is no list of sheets"));
        return onResult({});
      }
      // Leaves the trial value at its default; only the service source sets it.
      ConfigFetchResult result{true, {}};
      for (BackendSheet& sheet : sheets)
        result.filesStrings.push_back({std::move(sheet.Item1), std::move(sheet.Item2)});
      onResult(std::move(result));
    });
  }

 private:
  Inject<Settings> settings;
  Inject<IHttp> http;
};

}  // namespace

void RemoteConfigurationConfig::Configure(Context& context) {
  auto provider = context.Bind<IRemoteConfigurationProvider>();
  // The mode is read while Configure runs, so the sandbox must be available from the context by
  // then. Switching the mode later doesn't change a binding already made.
  if (context.Get<ConfigSandbox>()->IsSandboxMode())
    provider.To<RemoteConfigurationProviderBackend>().AsSingleton();
  else
    provider.To<RemoteConfigurationProviderService>().AsSingleton();
}
