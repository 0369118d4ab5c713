#pragma once
#include "architecture/items/IDefinitionManager.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/IUnlockCriteriaProxy.h"
#include "economy/UnlockCriteriaSignals.h"
#include "engine/Clock.h"
#include "playfield/IPlayfieldQuery.h"

class UnlockCriteriaProxy final : public IUnlockCriteriaProxy {
 public:
  bool IsUnlocked(UnlockCriteriaType type) const override;

 private:
  bool IsMet(const UnlockCriteriaDefinition::Condition& condition) const;

  Inject<IDefinitionManager> definitions;
  Inject<IPlayfieldQuery> query;
};

// Calls the registered callbacks when their feature opens, which depends on the player's segments.
class UnlockCriteriaController {
 public:
  void PostConstruct();

 private:
  struct Waiting {
    UnlockCriteriaType type;
    const void* owner;
    UnlockedCallback callback;
  };
  void Register(UnlockCriteriaType type, const void* owner, const UnlockedCallback& callback);
  void Unregister(UnlockCriteriaType type, const void* owner);
  void Check();

  Inject<IClock> clock;
  Inject<IUnlockCriteriaProxy> criteria;
  Inject<IPlayfieldQuery> query;
  Inject<RegisterUnlockCriteriaSignal> registration;
  Inject<UnregisterUnlockCriteriaSignal> unregistration;

  std::vector<Waiting> waiting;
  std::vector<Waiting> due;  // about to be called
  Connections connections;
};
