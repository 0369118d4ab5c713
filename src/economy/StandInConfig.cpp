#include <limits>

#include "economy/EconomyConfig.h"
#include "economy/IBoosterProxy.h"
#include "economy/ISkillProvider.h"
#include "economy/ISuperBuildingBoosterProxy.h"
#include "economy/IdleCashSignals.h"
#include "runtime/ISkipAdsController.h"
#include "runtime/ISubscriptionsController.h"

namespace {

class NoBoosters final : public IBoosterProxy {
  float GetTotalBoostFactor(const ResourceDefinition&) const override { return 0; }
  int64_t GetBoostedGainAmount(int64_t gain, const ResourceDefinition&) const override { return gain; }
  int32_t GetMinRemainingDuration(int64_t, const ResourceDefinition&) const override {
    return std::numeric_limits<int32_t>::max();
  }
  std::vector<EntityItem*> GetRunningBoosters(int64_t, int64_t) const override { return {}; }
  bool IsBoosterOf(const EntityDefinition&, const ResourceDefinition&) const override { return false; }
  float GetBoostFactor(const EntityDefinition&) const override { return 1; }
  std::vector<BoosterGroup> GetBoosterGroupsElapseTime(const ResourceDefinition&) const override { return {}; }
};

class NoSkills final : public ISkillProvider {
  double GetBoost(SkillEffect) const override { return 1; }
  double GetCargoBoost(CargoType) const override { return 1; }
};

class NoSuperBuildingBooster final : public ISuperBuildingBoosterProxy {
  bool HasActiveSuperBuildingBooster() const override { return false; }
  float CashBoostMultiplier() const override { return 1; }
  float ConstructionTimeMultiplier() const override { return 1; }
  int64_t LastElapseTime() const override { return 0; }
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

// Of all that greets a player who comes back, there is only the popup with his idle income.
class ExecuteStartupPopupChainCommand {
 public:
  void Execute(IdleTimeSource, bool isIdleCashBlocked) {
    if (!isIdleCashBlocked) openIdleCash->Dispatch();
  }

 private:
  Inject<OpenIdleCashSignal> openIdleCash;
};

}  // namespace

void StandInConfig::Configure(Context& context) {
  context.Bind<IBoosterProxy>().To<NoBoosters>().AsSingleton();
  context.Bind<ISkillProvider>().To<NoSkills>().AsSingleton();
  context.Bind<ISuperBuildingBoosterProxy>().To<NoSuperBuildingBooster>().AsSingleton();
  context.Bind<ISubscriptionsSignals>().To<ISubscriptionsSignals>().AsSingleton();
  context.Bind<ISubscriptionsController>().To<NoSubscriptions>().AsSingleton();
  context.Bind<ISkipAdsController, ISkipAdsProxy>().To<NoSkipAds>().AsSingleton();
  context.OnSignal<ExecuteStartupPopupChainSignal>().Run<ExecuteStartupPopupChainCommand>();
}
