#pragma once
#include "economy/IBoosterProxy.h"
#include "economy/IEconomyController.h"
#include "economy/IIdleEconomyManager.h"
#include "economy/IResourceProxy.h"
#include "engine/Clock.h"
#include "playfield/ILocationProxy.h"
#include "runtime/IUpdateController.h"

// Pays the income of the generic locations that are not on screen: every second, at the same rates as during an
// absence. Nothing is paid while an event's location is on screen.
class InactiveLocationsIncome {
 public:
  void PostConstruct();

 private:
  static constexpr int MaxSupportedLocations = 4;
  void Pay();

  Inject<ILocationProxy> locations;
  Inject<IIdleEconomyManager> idleEconomy;
  Inject<IBoosterProxy> boosters;
  Inject<IResourceProxy> resources;
  Inject<IEconomyController> economy;
  Inject<IClock> clock;
  Inject<IUpdateController> updates;
  Connection timer;
};
