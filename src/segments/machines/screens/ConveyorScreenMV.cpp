/*
 * Ties one speed stat to the belt that AttachTo() was given last. Start() sets up the stat's
 * functions once. They read the current belt at each call, so another belt needs only a reset of
 * the stat.
 */
#include "segments/machines/screens/ConveyorScreenMV.h"

#include "base/Numbers.h"
#include "engine/Formats.h"

void ConveyorScreenMV::AttachTo(IUpgradeableConveyorEntity& shown) {
  conveyor = shown;
  ShowWorkerName();
  speedStat->ResetState();
}

void ConveyorScreenMV::ShowWorkerName() {
  if (!conveyor) return;
  WorkerName = FillPlaces(texts->GetText("Format_FullName"),
                          {texts->GetText(conveyor->WorkerNameKey()), texts->GetText(conveyor->WorkerSurnameKey())});
}

void ConveyorScreenMV::Start() {
  const auto price = [this](int level) {
    return StatUpgradeMV::Price{
        double(economy->GetFinalPrice(Truncate(conveyor->GetUpgradeCost(level)), conveyor->UpgradeCostResource())),
        conveyor->UpgradeCostResource()};
  };
  const auto canAfford = [this](int level) {
    return economy->CanAfford(Truncate(conveyor->GetUpgradeCost(level)), conveyor->UpgradeCostResource());
  };
  const auto speed = [this](int level) { return conveyor ? conveyor->GetSpeed(level) : 0; };
  speedStat->Initialize({"Speed", price, canAfford}, {{"Conveyor_Speed", ParameterType::CargoMin, speed}});
  Keep(speedStat->OnClicked.Add([this] { BuySpeed(); }));
  // The name is stored as finished text, so it is built again when the texts change.
  Keep(texts->Changed.Add([this] { ShowWorkerName(); }));
}

void ConveyorScreenMV::ModelUpdate(float deltaTime) {
  // Without a belt the stat is not updated, as its price functions need one.
  if (conveyor) speedStat->UpdateState(deltaTime, conveyor->MaxSpeed(), !conveyor->CanBeUpgraded());
}

void ConveyorScreenMV::BuySpeed() {
  if (conveyor && conveyor->CanBeUpgraded() && conveyor->TryPurchaseSpeedLevel()) sounds->PlayPurchaseSound();
}
