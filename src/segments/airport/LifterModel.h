#pragma once
#include "base/Handle.h"
#include "configuration/IAirPortSegmentConfiguration.h"
#include "playfield/cargo/CargoMono.h"
#include "segments/machines/Earned.h"
#include "states/AirportStates.h"

class IEconomyController;
class ResourceDefinition;
class SegmentItem;

// A lifter in front of a parking space. It takes one unit of cargo, raises it, and hands it to the airplane that is
// being loaded there.
class LifterModel final : public Held {
 public:
  using LoadingState = LifterState::LoadingState;

  // The lifter has taken a unit of cargo. Its object is unchanged during this signal, and gone afterwards.
  Signal<CargoMono&> CargoReceived;
  // The cargo is on the platform, and the transporter that brought it may leave.
  Signal<> cargoRecievingProcessCompleted;

  // Takes the level from a saved state; a new lifter has the default one. Every lifter starts without cargo.
  LifterModel(const LifterState& saved, SegmentItem& segment, const IAirPortSegmentConfiguration& columns,
              IEconomyController& economyController);
  LifterState State() const { return {.SpeedLevel = speedLevel.Saved()}; }

  // ---- The cycle

  LoadingState GetLoadingState() const { return state.Loading; }
  // Seconds since this state began, and how long it lasts. A duration of 0 means that the state waits for an event.
  // Loading can last longer, until an airplane wants the cargo.
  float StateTime() const { return state.LoadingStateTime; }
  float StateDuration() const { return stateDuration; }
  void Update(float seconds);

  bool IsFull() const { return cargo != CargoType::None; }
  bool CanReceiveCargo() const { return !IsFull() && state.Loading == LoadingState::WaitingForCargo; }
  // The player may also drop cargo while the platform comes down.
  bool CanReceiveCargoFromManualDrop() const { return !IsFull(); }
  void ReceivePickapable(CargoMono& received);

  // Called each frame while an airplane wants cargo. Raised cargo first slides out; then the next call returns its kind
  // and empties the lifter. Returns CargoType::None until then.
  CargoType LoadAirplane();

  // ---- Its speed, for sale

  int SpeedLevel() const { return speedLevel; }
  bool ReachMaxSpeedLevel() const { return speedLevel >= maxSpeedLevel; }
  int64_t GetSpeedUpgradePrice(int level) const;
  ResourceDefinition* CostResource() const;
  bool TryUpgradeSpeed();
  int AvailableUpgradesCount() const;
  float GetCargoLoadingTime(int level) const;  // seconds for each movement

 private:
  void Enter(LoadingState next);
  bool IsStateOver() const { return StateTime() >= stateDuration; }
  void Lower();

  LifterState state;
  SegmentItem& parentSegment;
  const IAirPortSegmentConfiguration& configuration;
  IEconomyController& economy;
  int maxSpeedLevel = 0;
  Earned speedLevel;

  CargoType cargo = CargoType::None;
  bool loadedManualy = false;  // by the player: the cargo lies on the platform at once
  float stateDuration = 0;
};
