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

// Pays the rewards of contracts, quests, ranks and days, and shows them. Amounts of money in these offers are
// configured as time: the player gets the idle income of that time, with the boosters that run now.
//
//   if (const auto paid = rewards->Pay(offer, PurchaseType::Quest)) rewards->ShowCollected(paid);
class GoalRewards {
 public:
  enum class Time { Minutes, Seconds };
  using Collected = std::shared_ptr<OfferItemContext>;

  // Pays at once. Returns nullptr when the offer could not be carried out. Doesn't check whether the reward was paid
  // before: the caller must. The game is saved in the next frame, together with what the caller changes until then.
  Collected Pay(OfferDefinition& offer, PurchaseType purchaseType, Time time = Time::Minutes);
  // Returns how much money Pay() would give now for a configured time.
  float PaidAmount(float configured, const ResourceDefinition& currency, Time time) const;
  // Opens the popup "All yours!" with the paid amounts. `closed` is called when the player closes it.
  void ShowCollected(const Collected& paid, std::function<void()> closed = {},
                     std::string_view popup = "PopupDailyRewardsCollectedMV");

 private:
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
