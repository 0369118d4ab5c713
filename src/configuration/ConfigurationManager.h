/*
 * Declares the manager that fetches sheets through a provider and publishes them through the
 * proxy. LoadConfiguration only starts the work, so Update has to be called repeatedly until one
 * of the two callbacks has run. A new load replaces the callbacks of one that is still waiting.
 */
#pragma once
#include <memory>
#include <vector>

#include "configuration/ConfigSandbox.h"
#include "configuration/ConfigurationIO.h"
#include "configuration/ConfigurationProxy.h"
#include "configuration/ConfigurationSignals.h"
#include "configuration/IConfigurationManager.h"
#include "engine/Assets.h"
#include "runtime/IAnalytics.h"

class ConfigurationManager final : public IConfigurationManager {
 public:
  void LoadConfiguration(IRemoteConfigurationProvider& provider, std::function<void()> onLoaded,
                         std::function<void()> onFailed) override;
  void Update(float delta) override;

 private:
  // Only names the source in error reports.
  enum class ConfigurationSource { None, Remote, Downloaded, Resources };
  struct Answer;

  bool ProcessResult(const ConfigFetchResult& result);
  bool ProcessFetched(const ConfigFetchResult& result, const ParsedConfiguration* defaults);
  std::unique_ptr<ParsedConfiguration> ParseDefaults();
  // Applies the sheets on top of the default ones. Returns false and applies none of them when one is faulty.
  bool TryProcessConfiguration(const std::vector<SheetFile>& files, const ParsedConfiguration* defaults,
                               ConfigurationSource source);
  void Report(const std::string& message, bool addStackTrace);

  // Null until the first load, and shared with the provider's callback.
  std::shared_ptr<Answer> answer;
  // Holds the callback of the current load and is moved out before the call.
  std::function<void()> loaded;
  std::function<void()> failed;

  Inject<Assets> assets;
  Inject<ConfigurationProxy> configuration;
  Inject<ConfigurationIO> cache;
  Inject<ConfigSandbox> sandbox;
  Inject<ConfigurationLoadedSignal> configurationLoaded;
  Inject<IAnalyticsErrorConsumer> AnalyticsErrorConsumer;
};
