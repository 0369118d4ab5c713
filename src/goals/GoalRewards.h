#pragma once
#include <functional>
#include <memory>
#include <string_view>

#include "architecture/items/IOfferController.h"
#include "architecture/items/ItemContexts.h"
#include "economy/EconomySignals.h"
#include "economy/IBoosterProxy.h"
#include "economy/IIdleEconomyManager.h"
#include "economy/IResourceProxy.h"
#include "runtime/PopupSignals.h"

// Pays what contracts, quests, ranks and days bring, and shows it. Money in their reward offers is configured as time:
// whoever collects it gets what his crew earns in that time, with the boosters that run now.
//
//   if (const auto paid = rewards->Pay(offer, PurchaseType::Quest)) rewards->ShowCollected(paid);
class GoalRewards {
 public:
  enum class Time { Minutes, Seconds };
  using Collected = std::shared_ptr<OfferItemContext>;

  // Within this call, whether anything was paid before or not: that is for the caller to know. None when the offer
  // could not be carried out. The game saves in the next frame; what the caller notes until then is saved with it.
  Collected Pay(OfferDefinition& offer, PurchaseType purchaseType, Time time = Time::Minutes);
  // "All yours!", with the paid amounts. `closed` comes when the player has seen them.
  void ShowCollected(const Collected& paid, std::function<void()> closed = {},
                     std::string_view popup = "PopupDailyRewardsCollectedMV");

 private:
  float PaidAmount(float configured, const ResourceDefinition& currency, Time time) const;

  Inject<IOfferController> offers;
  Inject<IResourceProxy> resources;
  Inject<IIdleEconomyManager> idleEconomy;
  Inject<IBoosterProxy> boosters;
  Inject<EconomyExecuteOfferItemSignal> execute;
  Inject<CreatePopupSignal> createPopup;
};

class GoalRewardsConfig final : public Config {
 public:
  void Configure(Context& context) override { context.Bind<GoalRewards>().To<GoalRewards>().AsSingleton(); }
};
