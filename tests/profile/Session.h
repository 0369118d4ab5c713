#pragma once
#include "SaveFolder.h"
#include "architecture/items/Entities.h"
#include "architecture/items/IItemManager.h"
#include "configuration/IEconomyConfiguration.h"
#include "engine/Device.h"
#include "engine/GameTime.h"
#include "profile/IProfileController.h"
#include "profile/IProfileModel.h"
#include "profile/ProfileSignals.h"
#include "runtime/IAdsController.h"
#include "runtime/IAppController.h"
#include "standins/Analytics.h"
#include "standins/Catalogue.h"
#include "standins/Controls.h"
#include "standins/Frames.h"
#include "standins/Localization.h"

// A session of the game with a small catalogue, from its start until the process ends.
struct Session : Storage, StandInCatalogue, IEconomyConfiguration {
  // If `complete` is false, the catalogue only has the currencies, as with broken sheets.
  explicit Session(const std::filesystem::path& folder, bool complete = true);
  // Load runs the steps of the game's start that concern the profile. Begin does the same, and then allows saves.
  void Load();
  void Begin();

  template <class Item, class Definition>
  Item& Own(std::string_view definition) {
    Item& item = items->Create<Item>(catalogue->GetDefinition<Definition>(definition));
    if constexpr (std::is_base_of_v<EntityItem, Item>) items->SetupEntityItem(item);
    return item;
  }
  int64_t Stock(std::string_view resource) {
    return items->GetDefinitionTotalStockAmount(catalogue->GetDefinition(resource));
  }
  // Runs `count` frames of one second each.
  void PlaySeconds(int count) {
    for (int i = 0; i < count; ++i) {
      time.realSeconds += 1;
      clock.SetTicks(clock.Ticks() + IClock::ticksPerSecond);
      frames.frame.Dispatch(1);
      RunFrame();
    }
  }
  size_t CountEvents(std::string_view name) const {
    return size_t(std::count(analytics.events.begin(), analytics.events.end(), name));
  }

  Device device{files};
  GameTime time;
  StandInLocalization texts;
  int64_t startingMoney = 250;
  StandInControls controls;
  StandInAnalytics analytics;
  StandInFrames frames;
  std::shared_ptr<IDefinitionManager> catalogue;
  std::shared_ptr<IItemManager> items;
  std::shared_ptr<IProfileController> controller;
  std::shared_ptr<IProfileModel> model;
  std::shared_ptr<IProfileSignals> signals;
  std::shared_ptr<IAppSignals> application;
  std::shared_ptr<IAdsSignals> ads;

 private:
  std::vector<std::unique_ptr<DefinitionBase>> Definitions() override;
  int64_t GetPrice(int, EconomyType) const override { return startingMoney; }

  bool isComplete;
};
