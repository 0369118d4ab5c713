#pragma once
#include "architecture/items/IItemManager.h"

// These two commands run at the start of a session, after the profile was installed. The first one builds the
// catalogue, the second one the player's items.

class InitializeDefinitionsCommand {
 public:
  void Execute() {
    provider->Initialize();
    definitions->Initialize(*provider);
  }

 private:
  Inject<IDefinitionManagerDataProvider> provider;
  Inject<IDefinitionManager> definitions;
};

class InitializeItemsCommand {
 public:
  void Execute() { items->Initialize(*definitions, *provider); }

 private:
  Inject<IItemManagerDataProvider> provider;
  Inject<IDefinitionManager> definitions;
  Inject<IItemManager> items;
};
