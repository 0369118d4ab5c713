/*
 * Loads the configuration from the best source that works: the fetched sheets, then the ones kept
 * on disk, then the defaults alone. The provider's callback only stores its result, and Update
 * does the parsing and runs the callbacks on its own thread. Every source is merged onto the
 * default sheets, so without them no source can be applied. A failed attempt leaves the proxy's
 * current configuration in place.
 */
#include "configuration/ConfigurationManager.h"

#include <mutex>

#include "configuration/ConfigurationParser.h"
#include "engine/Error.h"

namespace {
const std::string DefaultConfigurationLocation = "Configuration/CSV";
}

// Passes a provider's result, which can arrive on any thread, to the next Update.
struct ConfigurationManager::Answer {
  std::mutex guard;
  std::optional<ConfigFetchResult> result;

  void Put(ConfigFetchResult received) {
    const std::lock_guard lock(guard);
    result = std::move(received);
  }
  // Empties the slot, so that each result is processed once.
  std::optional<ConfigFetchResult> Take() {
    const std::lock_guard lock(guard);
    return std::exchange(result, std::nullopt);
  }
};

void ConfigurationManager::LoadConfiguration(IRemoteConfigurationProvider& provider, std::function<void()> onLoaded,
                                             std::function<void()> onFailed) {
  loaded = std::move(onLoaded);
  failed = std::move(onFailed);
  answer = std::make_shared<Answer>();  // late results of an earlier load go to the old object and are ignored
  // The callback owns the slot and does not refer to the manager, so it may even run after the
  // manager is gone.
  provider.TryLoadConfiguration([slot = answer](ConfigFetchResult result) { slot->Put(std::move(result)); });
}

void ConfigurationManager::Update(float /*delta*/) {
  const std::optional<ConfigFetchResult> result = answer ? answer->Take() : std::nullopt;
  if (!result) return;
  const bool successful = ProcessResult(*result);
  if (successful)
    configurationLoaded->Dispatch();
  else
    Report("Configuration Manager: Unable to Parse Any configuration sources! Application initialization is failed.",
           false);
  // Listeners of the signal have run by now. The function is moved out first because it may start
  // another load, which assigns both members while it is still running.
  if (const auto continuation = std::move(successful ? loaded : failed)) continuation();
}

bool ConfigurationManager::ProcessResult(const ConfigFetchResult& result) {
  // Parsed anew for each result, as all three attempts below need it.
  const auto defaults = ParseDefaults();
  if (result.isSuccess && ProcessFetched(result, defaults.get())) return true;
  const std::vector<SheetFile> kept = cache->Load();
  if (!kept.empty() && TryProcessConfiguration(kept, defaults.get(), ConfigurationSource::Downloaded)) return true;
  return defaults && TryProcessConfiguration({}, defaults.get(), ConfigurationSource::Resources);
}

bool ConfigurationManager::ProcessFetched(const ConfigFetchResult& result, const ParsedConfiguration* defaults) {
  if (!TryProcessConfiguration(result.filesStrings, defaults, ConfigurationSource::Remote)) return false;
  // Saved only after the sheets were applied, so faulty ones never replace the kept ones. Trial
  // and sandbox sheets are left out, or a later start without a connection would use them.
  if (!result.areTrials && !sandbox->IsSandboxMode()) cache->Save(result.filesStrings);
  return true;
}

std::unique_ptr<ParsedConfiguration> ConfigurationManager::ParseDefaults() {
  try {
    std::vector<SheetFile> files;
    for (const std::string& name : assets->List(DefaultConfigurationLocation, ".csv"))
      files.push_back({name, assets->Read(DefaultConfigurationLocation + "/" + name, ".csv")});
    // Without this, an empty folder would pass as a valid default configuration.
    if (files.empty()) throw Error("There are no default sheets.");
    return std::make_unique<ParsedConfiguration>(ParseConfiguration(files));
  } catch (const std::exception& error) {
    Report("Configuration Manager: Encounter an error while trying to parse default configuration. " +
               std::string(error.what()),
           true);
    return nullptr;
  }
}

bool ConfigurationManager::TryProcessConfiguration(const std::vector<SheetFile>& files,
                                                   const ParsedConfiguration* defaults, ConfigurationSource source) {
  try {
    const ParsedConfiguration parsed = ParseConfiguration(files);
    // Sheets of newer versions may come along: the rest still counts.
    if (!files.empty() && !parsed.hasKnownColumns) throw Error("The game knows none of the columns.");
    if (!defaults) throw Error("There is no default configuration.");
    // Comes last, so that an error in parsing or merging is thrown before the proxy changes.
    configuration->WrapConfiguration(std::make_shared<const ConfigurationDict>(defaults->Merge(parsed)));
    return true;
  } catch (const std::exception& error) {
    Report("Configuration Manager: Encounter an error while trying to parse configuration from the source " +
               std::string(ToName(source)) + ". " + error.what(),
           true);
    return false;
  }
}

void ConfigurationManager::Report(const std::string& message, bool addStackTrace) {
  LogError(message);
  AnalyticsErrorConsumer->LogError(Error::FromMessage(message, addStackTrace));
}
