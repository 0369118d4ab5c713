#include <limits>

#include "economy/EconomyConfig.h"
#include "economy/IBoosterProxy.h"
#include "economy/IIdleEconomyManager.h"
#include "economy/IRainbowBoostManager.h"
#include "economy/ISkillProvider.h"
#include "economy/ISpeedBoostManager.h"
#include "economy/ISuperBuildingBoosterProxy.h"

namespace {

class NoBoosters final : public IBoosterProxy {
  float GetTotalBoostFactor(const ResourceDefinition&) const override { return 0; }
  int64_t GetBoostedGainAmount(int64_t gain, const ResourceDefinition&) const override { return gain; }
  int32_t GetMinRemainingDuration(int64_t, const ResourceDefinition&) const override {
    return std::numeric_limits<int32_t>::max();
  }
};

class NoSkills final : public ISkillProvider {
  double GetBoost(SkillEffect) const override { return 1; }
  double GetCargoBoost(CargoType) const override { return 1; }
};

template <class Manager>
class NoSpeedBoost final : public Manager {
  bool IsSpeedBoosted() const override { return false; }
  float TruckBoost() const override { return 1; }
  float TruckDeliveryTime() const override { return 1; }
  float TrainDeliveryFactor() const override { return 1; }
  float ShipDurationFactor() const override { return 1; }
  float CargoFactor() const override { return 1; }
  float DroneSpeed() const override { return 1; }
};

class NoSuperBuildingBooster final : public ISuperBuildingBoosterProxy {
  bool HasActiveSuperBuildingBooster() const override { return false; }
  float CashBoostMultiplier() const override { return 1; }
};

class NoIdleEconomy final : public IIdleEconomyManager {
  bool IdleGainsEnabled() const override { return false; }
  float GetResourceGainPerIdleMinute(const ResourceDefinition&) const override { return 0; }
};

}  // namespace

void StandInConfig::Configure(Context& context) {
  context.Bind<IBoosterProxy>().To<NoBoosters>().AsSingleton();
  context.Bind<ISkillProvider>().To<NoSkills>().AsSingleton();
  context.Bind<ISpeedBoostManager>().To<NoSpeedBoost<ISpeedBoostManager>>().AsSingleton();
  context.Bind<IRainbowBoostManager>().To<NoSpeedBoost<IRainbowBoostManager>>().AsSingleton();
  context.Bind<ISuperBuildingBoosterProxy>().To<NoSuperBuildingBooster>().AsSingleton();
  context.Bind<IIdleEconomyManager>().To<NoIdleEconomy>().AsSingleton();
}
