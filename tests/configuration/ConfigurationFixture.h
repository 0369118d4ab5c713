#pragma once
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "base/Context.h"
#include "base/Log.h"
#include "base/Random.h"
#include "configuration/ConfigurationConfig.h"
#include "configuration/ConfigurationProxy.h"
#include "configuration/IConfigurationManager.h"
#include "configuration/IRemoteConfigurationProvider.h"
#include "configuration/LocalizationConfig.h"
#include "engine/Assets.h"
#include "engine/Device.h"
#include "engine/Files.h"
#include "engine/Preferences.h"
#include "engine/Settings.h"
#include "standins/Analytics.h"

// Tests the configuration module with an empty data folder. The fixture is its remote provider and returns `answer`.
class ConfigurationFixture : public testing::Test, public IRemoteConfigurationProvider {
 protected:
  explicit ConfigurationFixture(const std::filesystem::path& assetsFolder = "assets") : assets(assetsFolder) {
    context.Bind<Assets>().ToValue(assets);
    context.Bind<Files>().ToValue(files);
    context.Bind<Preferences>().ToValue(preferences);
    context.Bind<Settings>().ToValue(settings);
    context.Bind<Device>().ToValue(device);
    context.Bind<IAnalyticsEventReceiver, IAnalyticsErrorConsumer>().ToValue(analytics);
    context.AddConfig<ConfigurationConfig>();
    context.AddConfig<LocalizationConfig>();
    manager = context.Get<IConfigurationManager>();
    configuration = context.Get<ConfigurationProxy>();
    SetLogHook([this](LogLevel level, const std::string& text) {
      if (level >= LogLevel::Error) errors.push_back(text);
    });
  }
  ~ConfigurationFixture() override {
    SetLogHook(nullptr);
    std::filesystem::remove_all(folder);
  }

  // Loads the configuration. Returns false when that failed.
  bool Load(std::optional<std::vector<SheetFile>> fetched, bool areTrials = false) {
    answer = {fetched.has_value(), fetched.value_or(std::vector<SheetFile>()), areTrials};
    int loaded = 0, failed = 0;
    errors.clear();
    manager->LoadConfiguration(
        *this, [&] { ++loaded; }, [&] { ++failed; });
    EXPECT_EQ(loaded + failed, 0);
    manager->Update(0);
    manager->Update(0);
    EXPECT_EQ(loaded + failed, 1);
    return loaded == 1;
  }
  void TryLoadConfiguration(std::function<void(ConfigFetchResult)> onResult) override { onResult(answer); }

  std::filesystem::path folder =
      std::filesystem::temp_directory_path() /
      ("tollbrook_configuration_" + std::to_string(::getpid()) + "_" + std::to_string(Random().Int(0, 1'000'000'000)));
  Assets assets;
  Files files{folder};
  Preferences preferences{files};
  Settings settings;
  Device device{files};
  StandInAnalytics analytics;
  Context context;
  std::shared_ptr<IConfigurationManager> manager;
  std::shared_ptr<ConfigurationProxy> configuration;
  ConfigFetchResult answer;
  std::vector<std::string> errors;
};
