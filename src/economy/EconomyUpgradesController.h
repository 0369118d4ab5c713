/*
 * Declares a cache of affordable upgrade counts, in which one counter decides whether a stored
 * count still holds.
 */
#pragma once
#include <unordered_map>

#include "configuration/catalogue/BookingSignals.h"
#include "economy/EconomySignals.h"
#include "economy/IEconomyController.h"
#include "economy/IEconomyUpgradesController.h"
#include "economy/IResourceProxy.h"
#include "playfield/PlayfieldSignals.h"

class EconomyUpgradesController final : public IEconomyUpgradesController {
 public:
  void PostConstruct();

 protected:
  int Count(const PriceColumn& prices, int currentLevel) override;

 private:
  struct Level {
    int64_t price;
    int count = 0;
    uint64_t countedIn = 0;  // the value of `state` for which `count` is valid
  };
  std::vector<Level>& LevelsOf(const PriceColumn& prices);
  int CountAffordable(const std::vector<Level>& levels, size_t level) const;
  // Outdates the counts of all columns at once, without visiting them. Prices stay cached.
  void ForgetCounts() { ++state; }

  Inject<IEconomyController> economy;
  Inject<IResourceProxy> resources;
  Inject<ItemsStockChangedSignal> stockChanged;
  Inject<ChargeModificationStartedSignal> discountStarted;
  Inject<ChargeModificationFinishedSignal> discountFinished;
  Inject<ActiveLocationChangedSignal> locationChanged;
  Connections connections;

  struct Hash {
    size_t operator()(const PriceKey& key) const;
  };
  // Filled on first use, with one entry per level in each list.
  std::unordered_map<PriceKey, std::vector<Level>, Hash> columns;
  // Starts above the initial `countedIn` of 0, so a new level is counted before its first use.
  uint64_t state = 1;
};
