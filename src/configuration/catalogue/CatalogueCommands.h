#pragma once
#include "architecture/items/IItemManager.h"

// At the start of a session, once the profile is installed: first the catalogue, then what the player owns of it.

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
