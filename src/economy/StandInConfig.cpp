#include <limits>

#include "base/Numbers.h"
#include "configuration/IEconomyConfiguration.h"
#include "economy/EconomyConfig.h"
#include "economy/IBoosterProxy.h"
#include "economy/IIdleEconomyManager.h"
#include "economy/IIdleTimeExtendProxy.h"
#include "economy/IRainbowBoostManager.h"
#include "economy/ISkillProvider.h"
#include "economy/ISpeedBoostManager.h"
#include "economy/ISuperBuildingBoosterProxy.h"
#include "engine/Clock.h"
#include "runtime/ISkipAdsController.h"
#include "runtime/ISubscriptionsController.h"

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
  float ConstructionTimeMultiplier() const override { return 1; }
};

class NoIdleEconomy final : public IIdleEconomyManager {
  bool IdleGainsEnabled() const override { return false; }
  float GetResourceGainPerIdleMinute(const ResourceDefinition&) const override { return 0; }
  int64_t MaxIdleTimeSpanBaseValue() const override {
    return Truncate(configuration->GetIdleEconomyValue(0, IdleEconomyTypes::MaxIdleTimeHours) * 3600 *
                    IClock::ticksPerSecond);
  }

 private:
  Inject<IIdleEconomyConfiguration> configuration;
};

class NoIdleTimeExtension final : public IIdleTimeExtendProxy {
  int64_t GetTotalExtendDuration() const override { return 0; }
};

class NoSubscriptions final : public ISubscriptionsController {
  bool IsSubscriptionAvailableForPurchase() const override { return false; }
  const ISubscription* CurrentSubscription() const override { return nullptr; }
};

class NoSkipAds final : public ISkipAdsController, public ISkipAdsProxy {
  void ShowRV(RVContext context, std::function<void(RVResult)> callback) override {
    ads->ShowRV(context, std::move(callback));
  }
  int64_t GetSkipAdsStockAmount() const override { return 0; }

  Inject<IAdsController> ads;
};

}  // namespace

void StandInConfig::Configure(Context& context) {
  context.Bind<IBoosterProxy>().To<NoBoosters>().AsSingleton();
  context.Bind<ISkillProvider>().To<NoSkills>().AsSingleton();
  context.Bind<ISpeedBoostManager>().To<NoSpeedBoost<ISpeedBoostManager>>().AsSingleton();
  context.Bind<IRainbowBoostManager>().To<NoSpeedBoost<IRainbowBoostManager>>().AsSingleton();
  context.Bind<ISuperBuildingBoosterProxy>().To<NoSuperBuildingBooster>().AsSingleton();
  context.Bind<IIdleEconomyManager>().To<NoIdleEconomy>().AsSingleton();
  context.Bind<IIdleTimeExtendProxy>().To<NoIdleTimeExtension>().AsSingleton();
  context.Bind<ISubscriptionsSignals>().To<ISubscriptionsSignals>().AsSingleton();
  context.Bind<ISubscriptionsController>().To<NoSubscriptions>().AsSingleton();
  context.Bind<ISkipAdsController, ISkipAdsProxy>().To<NoSkipAds>().AsSingleton();
}
