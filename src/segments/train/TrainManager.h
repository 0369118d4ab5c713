#pragma once
#include "economy/IEconomyUpgradesController.h"
#include "economy/IRainbowBoostManager.h"
#include "economy/ISpeedBoostManager.h"
#include "playfield/ICharacterSkinController.h"
#include "segments/train/ITrainManager.h"
#include "segments/train/TrainTrackManager.h"

// Advances the time of a station's trains, and sends trains without a lane to the next free lane for their kind of
// cargo.
class TrainManager final : public ITrainManager {
 public:
  void Initialize(SegmentItem& segment, TrainTrackManager& lanes, const TrainSegmentConfigurationReader& columns);
  void SetState(const std::vector<TrainState>& states);
  std::vector<TrainState> GetState() const;
  // Once a frame.
  void Update(float seconds);

  const std::vector<std::unique_ptr<TrainModel>>& Trains() const override { return trains; }
  // The kinds of cargo that the trains carry, each kind once.
  const std::vector<CargoType>& GetReceivableCargo() const { return receivableCargo; }

 private:
  void AddBoughtItem(const OfferItem& offer) override;
  void ManageTrain(TrainState state);

  Inject<IEconomyController> economy;
  Inject<IEconomyUpgradesController> upgrades;
  Inject<ICharacterSkinController> skins;
  Inject<ISpeedBoostManager> speedBoost;
  Inject<IRainbowBoostManager> rainbowBoost;
  Inject<TrainPurchasedSignal> purchased;
  Inject<TrainUpgradedSignal> upgraded;

  TrainTrackManager* track = nullptr;
  const TrainSegmentConfigurationReader* configuration = nullptr;
  std::vector<std::unique_ptr<TrainModel>> trains;
  std::vector<TrainModel*> arrivalQueue;  // trains without a lane
  std::vector<CargoType> receivableCargo;
  Connections departures;
};
