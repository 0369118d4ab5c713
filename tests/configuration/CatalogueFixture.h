#pragma once
#include "ConfigurationFixture.h"
#include "architecture/items/ItemsConfig.h"
#include "configuration/catalogue/CatalogueCommands.h"
#include "configuration/catalogue/CatalogueConfig.h"
#include "configuration/catalogue/CatalogueInput.h"
#include "configuration/catalogue/PaymentRewards.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "engine/Clock.h"
#include "standins/PinnedColumns.h"
#include "states/CarriedRecords.h"

// Builds the catalogue as a session does, from the default sheets and the columns that a test replaces.
class CatalogueFixture : public ConfigurationFixture {
 protected:
  CatalogueFixture() {
    context.Bind<IClock>().ToValue(clock);
    context.AddConfig<ItemsConfig>();
    context.AddConfig<CatalogueConfig>();
    catalogue = context.Get<IDefinitionManager>();
    items = context.Get<IItemManager>();
  }

  void Build(const PinnedColumns& columns = {}) {
    std::vector<SheetFile> changes;
    for (const PinnedColumn& column : columns) changes.push_back(column.AsSheet());
    ASSERT_TRUE(Load(changes));
    context.Make<InitializeDefinitionsCommand>()->Execute();
  }
  // Gives `profile` to the catalogue. Without this call the catalogue is built for an empty profile.
  void UseProfile(bool isNewPlayer = false) {
    context.Get<CatalogueInput>()->profile = &profile;
    context.Get<CatalogueInput>()->isNewPlayer = isNewPlayer;
  }
  void Restore(bool isNewPlayer = false) {
    UseProfile(isNewPlayer);
    context.Make<InitializeItemsCommand>()->Execute();
  }

  template <class T>
  T& Get(std::string_view name) {
    T* found = catalogue->GetDefinition<T>(name);
    if (!found) throw std::logic_error("no " + std::string(name));
    return *found;
  }

  ExplicitClock clock{IClock::ticksPerSecond * 63'000'000'000};
  PlayerProfile profile;
  std::shared_ptr<IDefinitionManager> catalogue;
  std::shared_ptr<IItemManager> items;
};
