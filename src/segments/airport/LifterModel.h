#pragma once
#include "base/Handle.h"
#include "configuration/IAirPortSegmentConfiguration.h"
#include "playfield/cargo/CargoMono.h"
#include "segments/machines/Earned.h"
#include "states/AirportStates.h"

class IEconomyController;
class ResourceDefinition;
class SegmentItem;

// A lifter before a parking space: takes a cargo, raises it, and hands it to the airplane that is being loaded there.
class LifterModel final : public Held {
 public:
  using LoadingState = LifterState::LoadingState;

  // It has taken a cargo, which is still as it came, and is gone afterwards.
  Signal<CargoMono&> CargoReceived;
  // The cargo is on the platform: who brought it is free.
  Signal<> cargoRecievingProcessCompleted;

  // From a saved state, or that of a new one. It begins without cargo.
  LifterModel(const LifterState& saved, SegmentItem& segment, const IAirPortSegmentConfiguration& columns,
              IEconomyController& economyController);
  LifterState State() const { return {.SpeedLevel = speedLevel.Saved()}; }

  // ---- The cycle

  LoadingState GetLoadingState() const { return state.Loading; }
  // Seconds in this state, and how long it lasts; 0: until something happens. Loading can last longer.
  float StateTime() const { return state.LoadingStateTime; }
  float StateDuration() const { return stateDuration; }
  void Update(float seconds);

  bool IsFull() const { return cargo != CargoType::None; }
  bool CanReceiveCargo() const { return !IsFull() && state.Loading == LoadingState::WaitingForCargo; }
  // The player may also load it while it comes down.
  bool CanReceiveCargoFromManualDrop() const { return !IsFull(); }
  void ReceivePickapable(CargoMono& received);

  // An airplane wants cargo: the first call has it slide out as soon as it is raised, later ones give it away. None as
  // long as there is nothing to give.
  CargoType LoadAirplane();

  // ---- Its speed, for sale

  int SpeedLevel() const { return speedLevel; }
  bool ReachMaxSpeedLevel() const { return speedLevel >= maxSpeedLevel; }
  int64_t GetSpeedUpgradePrice(int level) const;
  ResourceDefinition* CostResource() const;
  bool TryUpgradeSpeed();
  int AvailableUpgradesCount() const;
  float GetCargoLoadingTime(int level) const;  // seconds, of each movement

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
  bool loadedManualy = false;  // it lies on the platform at once
  float stateDuration = 0;
};
