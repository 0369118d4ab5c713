#pragma once
#include "economy/BoosterSignals.h"
#include "runtime/PopupSignals.h"

// Opens a popup with the boosters that the player has just started.
class BoosterNotificationsMediator {
 public:
  void PostConstruct();

 private:
  void Tell(const std::vector<EntityItem*>& started);

  Inject<BoostersActivatedSignal> activated;
  Inject<CreatePopupSignal> createPopup;
  Connection activation;
};
