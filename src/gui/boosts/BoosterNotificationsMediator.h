#pragma once
#include "economy/BoosterSignals.h"
#include "economy/IBoosterProxy.h"
#include "economy/ISuperBuildingBoosterProxy.h"
#include "runtime/PopupSignals.h"

// Opens a popup with the boosters that the player has just started.
class BoosterNotificationsMediator {
 public:
  void PostConstruct();

 private:
  void Tell(const std::vector<EntityItem*>& started);

  Inject<IBoosterProxy> proxy;
  Inject<BoostersActivatedSignal> activated;
  Inject<CreatePopupSignal> createPopup;
  Connection activation;
};

// Returns the popup that tells the player that super building boosters were started.
PopupContextParameters BuildingBoosterNotice(const ISuperBuildingBoosterProxy& boosters, int32_t started);
