#pragma once
#include "engine/Scene.h"
#include "playfield/ILocationMediator.h"
#include "playfield/cargo/CargoSignals.h"

// Shows banknotes flying up where the player has dropped a cargo on a truck.
class SpawnMoneyShowerCommand {
 public:
  void Execute(const CargoDeliverySignalParameters& delivery);

 private:
  Inject<Scene> scene;
  Inject<ILocationMediator> locationMediator;
};
