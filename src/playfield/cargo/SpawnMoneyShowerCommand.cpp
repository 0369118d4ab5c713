/*
 * Places a particle effect at the delivery's world position, chosen by whether the active location
 * is generic. If the effect can't be created, nothing happens.
 */
#include "playfield/cargo/SpawnMoneyShowerCommand.h"

void SpawnMoneyShowerCommand::Execute(const CargoDeliverySignalParameters& delivery) {
  const bool isGeneric = locationMediator->ActiveLocation() == LocationType::Generic;
  const char* effect = isGeneric ? "Playfield/Particles/DollarBlastSmall" : "Playfield/Particles/EventCashBlastSmall";
  if (SceneObject* shower = scene->Instantiate(effect, scene->Root()))
    shower->SetPosition({delivery.DeliveryWorldPosition, -1});
}
