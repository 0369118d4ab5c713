/*
 * Pays the rewards of an offer and shows them in a popup. Pay puts amounts that depend on the
 * current income into the shared reward definitions, executes the offer and copies the result,
 * which ShowCollected can display after the definitions have their configured amounts back.
 */
#include "goals/GoalRewards.h"

#include <algorithm>

#include "base/Numbers.h"
#include "configuration/catalogue/OfferContextFactory.h"

namespace {

constexpr int32_t collectedOrder = 200;

// Changes amounts in the catalogue for one payment, and restores them when destroyed: other code reads them, too.
class AmountsForOnePayment {
 public:
  AmountsForOnePayment() = default;
  // A copy would restore the same amounts a second time.
  AmountsForOnePayment(const AmountsForOnePayment&) = delete;
  AmountsForOnePayment& operator=(const AmountsForOnePayment&) = delete;
  ~AmountsForOnePayment() {
    for (const auto& [reward, configured] : changed) reward->gainAmount = configured;
  }
  void Change(RewardDefinition& reward, float amount) {
    changed.emplace_back(&reward, std::exchange(reward.gainAmount, amount));
  }

 private:
  std::vector<std::pair<RewardDefinition*, float>> changed;
};

}  // namespace

GoalRewards::Collected GoalRewards::Pay(OfferDefinition& offer, PurchaseType purchaseType, Time time) {
  // Must live until the amounts have been copied into the result. Its destructor restores them on
  // every return.
  AmountsForOnePayment amounts;
  for (RewardDefinition* reward : offer.ExecutedRewards()) {
    const ResourceDefinition* currency = resources->GetResourceDefinitionFromReward(*reward);
    if (currency && resources->IsIdleCurrency(currency))
      amounts.Change(*reward, PaidAmount(reward->gainAmount, *currency, time));
  }
  const auto taken = offers->CreateSingle(&offer);
  execute->Dispatch(taken, this, purchaseType, {});
  if (taken->state != OfferState::Booked) return nullptr;
  auto paid = std::make_shared<OfferItemContext>(taken);  // copies the amounts
  OfferContextFactory::CreateSpecificContexts(*paid->Definition.Get());
  return paid;
}

// The configured amount is a number of minutes or else of seconds of income. At 50 per minute, 30
// pays 1500 as minutes and 25 as seconds. In seconds, at least 1 per minute counts, so 120 pays 2
// even without income.
float GoalRewards::PaidAmount(float configured, const ResourceDefinition& currency, Time time) const {
  const int64_t income = Truncate(double(idleEconomy->GetResourceGainPerIdleMinute(currency)));
  const auto perMinute = float(boosters->GetBoostedGainAmount(income, currency));
  if (time == Time::Minutes) return configured * perMinute;
  return configured / 60 * std::max(1.f, perMinute);
}

void GoalRewards::ShowCollected(const Collected& paid, std::function<void()> closed, std::string_view popup) {
  PopupContextParameters request(paid, std::string(popup), collectedOrder);
  // Calling an empty function would throw, so the callback is then left unset.
  if (closed) request.ClosedCallback = [closed = std::move(closed)](const std::any&) { closed(); };
  createPopup->Dispatch(request);
}
