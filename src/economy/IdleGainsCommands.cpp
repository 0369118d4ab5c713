#include "economy/IdleGainsCommands.h"

#include <algorithm>

#include "architecture/items/Entities.h"
#include "base/Numbers.h"

namespace {

double SecondsOf(int64_t ticks) { return double(ticks) / IClock::ticksPerSecond; }

}  // namespace

void CalculateApplicationIdleTimeCommand::Execute() {
  const int64_t ticks = clock->Ticks() - profile->Profile()->idleStartTime.UtcTicks();
  calculated->Dispatch(RoundHalfEven(SecondsOf(ticks)), IdleTimeSource::ApplicationOff);
}

// ---- The income of an absence

void CalculateIdleGainsCommand::Execute(int64_t idleSeconds, IdleTimeSource source) {
  if (WasBusyElsewhere() || !idleEconomy->IdleGainsEnabled()) return startPopupChain->Dispatch(source, true);
  if (idleSeconds < IIdleCashProxy::MinIdleTimeSeconds) return;
  const Window paid = PaidWindow(idleSeconds, source);
  for (const ResourceDefinition* currency : resources->GetIdleResourceDefinitions()) UpdateIdleGain(*currency, paid);
  closeScreens->Dispatch();
  const IdleGainState waiting = idleCash->CurrentIdleGain(resources->GetLocationResourceDefinition());
  startPopupChain->Dispatch(source, waiting.AccumulatedGains < 1);
}

// Returns true when the game stood still because the player watched a video, used the store or signed in. This is no
// absence.
bool CalculateIdleGainsCommand::WasBusyElsewhere() const {
  constexpr int64_t storeFrames = 60;
  return ads->IdleGainsBlockActive() || store->LastActivityFrame() + storeFrames >= time->frame ||
         authentication->IsAuthenticating();
}

CalculateIdleGainsCommand::Window CalculateIdleGainsCommand::PaidWindow(int64_t idleSeconds,
                                                                        IdleTimeSource source) const {
  const int64_t now = clock->Ticks();
  const int64_t longest = RoundHalfEven(SecondsOf(idleEconomy->MaxIdleTimeSpan()));
  const int64_t start = source == IdleTimeSource::ApplicationOff
                            ? profile->Profile()->idleStartTime.UtcTicks()
                            : SubtractSaturating(now, MultiplySaturating(idleSeconds, IClock::ticksPerSecond));
  const int64_t end = std::min(now, AddSaturating(start, MultiplySaturating(longest, IClock::ticksPerSecond)));
  return {start, end, std::min(longest, idleSeconds)};
}

void CalculateIdleGainsCommand::UpdateIdleGain(const ResourceDefinition& currency, const Window& paid) {
  const float perSecond = idleEconomy->GetResourceGainPerIdleMinute(currency) / 60;
  IdleGainState gain;
  gain.AccumulatedGains = RoundHalfEven(double(perSecond * float(paid.seconds)));
  if (&currency == &resources->SoftCurrency())
    gain.AccumulatedGains = AddSaturating(gain.AccumulatedGains, HotelGain(paid));
  gain.BoostedAccumulatedGains = BoosterGain(currency, paid, perSecond);
  gain.IdleTime = MultiplySaturating(paid.seconds, IClock::ticksPerSecond);
  idleCash->SetIdleGain(gain, currency);
}

// Returns the income that boosters add to the plain income. The plain income is paid separately, so it is subtracted
// for the time until the last booster ends. Factors of boosters that run at the same time add up.
int64_t CalculateIdleGainsCommand::BoosterGain(const ResourceDefinition& currency, const Window& paid,
                                               float perSecond) const {
  float sum = 0;
  int64_t lastEnd = 0;
  for (const EntityItem* booster : boosters->GetRunningBoosters(paid.start, paid.end)) {
    if (!boosters->IsBoosterOf(*booster->Definition(), currency)) continue;
    const float factor = boosters->GetBoostFactor(*booster->Definition());
    const auto* timer = booster->GetEntityComponent<TimerComponentItem>();
    const int64_t end = timer ? std::min(timer->elapseTime, paid.end) : paid.end;
    const double seconds = timer ? SecondsOf(end - std::max(timer->startedTime, paid.start)) : double(paid.seconds);
    sum += perSecond * float(seconds) * factor;
    lastEnd = std::max(lastEnd, end);
  }
  if (lastEnd == 0) return 0;
  return RoundHalfEven(double(std::max(0.f, sum - perSecond * float(SecondsOf(lastEnd - paid.start)))));
}

// Returns the extra income of hotels from a super building booster that ended during the absence. While a booster still
// runs, the hotels' rate includes it already.
int64_t CalculateIdleGainsCommand::HotelGain(const Window& paid) const {
  if (superBuildingBooster->HasActiveSuperBuildingBooster()) return 0;
  const int64_t boosted = std::min(superBuildingBooster->LastElapseTime(), paid.end) - paid.start;
  if (boosted <= 0) return 0;
  return Truncate(SecondsOf(boosted) * double(1.f / 60) * double(idleEconomy->HotelBonusPerMinute()) *
                  (double(superBuildingBooster->CashBoostMultiplier()) - 1));
}

// ---- Paying it out

// The kept income is reset before it is paid, so that an error while paying can't lead to a second payment.
void ProcessIdleGainsCommand::Execute(ResourceDefinition& currency, bool isDoubled) {
  const IdleGainState gain = idleCash->CurrentIdleGain(currency);
  idleCash->ResetIdleGain(currency);
  int64_t amount = AddSaturating(gain.AccumulatedGains, gain.BoostedAccumulatedGains);
  if (isDoubled) {
    events->ReceiveEvent("Reward_DoubleIdleGains");
    amount = MultiplySaturating(amount, 2);
  }
  economy->AddMoney(amount, currency);
  processed->Dispatch(currency, amount);
}
