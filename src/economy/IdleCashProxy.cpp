/*
 * Keeps uncollected absence income directly in the player's profile, one record per currency, and
 * picks the offer for a returning player. Reading, adding and resetting find their record through
 * StateOf; when it finds none, reads give a default state and writes do nothing.
 * IdleTimeExtendProxy separately sums the durations of the player's extension items.
 */
#include "economy/IdleCashProxy.h"

#include "base/Numbers.h"
#include "configuration/catalogue/WorldDefinitions.h"

// Resources are compared by address, so a copy of a currency's definition would find no record.
// The pointer leads into the live profile, so writing through it changes the profile itself.
IdleGainState* IdleCashProxy::StateOf(const ResourceDefinition& resource) const {
  PlayerProfile* record = profile->Profile();
  if (!record) return nullptr;
  if (&resource == &resources->SoftCurrency()) return &record->idleGainState;
  if (&resource == &resources->TropicalIslandCurrency()) return &record->tropicalIslandEventIdleGainState;
  return nullptr;
}

IdleGainState IdleCashProxy::CurrentIdleGain(const ResourceDefinition& resource) const {
  const IdleGainState* state = StateOf(resource);
  return state ? *state : IdleGainState();
}

void IdleCashProxy::SetIdleGain(const IdleGainState& gain, const ResourceDefinition& resource) {
  IdleGainState* state = StateOf(resource);
  if (!state) return;
  // Has to run before Add: afterwards the sum could already contain the new gain, and the old
  // empty time would stay counted.
  if (state->AccumulatedGains == 0)
    state->IdleTime = 0;  // time without income, as on an island without trucks, doesn't count
  state->Add(gain);
}

void IdleCashProxy::ResetIdleGain(const ResourceDefinition& resource) {
  IdleGainState* state = StateOf(resource);
  if (!state) return;
  state->Reset();
  resetted->Dispatch(resource);
}

SpecialOfferDefinition* IdleCashProxy::AdvertisementOffer() const {
  constexpr std::string_view bundle = "tollbrook.special.bundle06";
  constexpr std::string_view membership = "subscription_investor_0.99";
  SpecialOfferDefinition* night = nullptr;
  SpecialOfferDefinition* member = nullptr;
  if (oneTimeOffers->FulfillsOfferRequirements(bundle) && oneTimeOffers->IsOfferAvailable(bundle))
    night = oneTimeOffers->GetOneTimeOffer(bundle);
  if (!subscriptions->HasActiveSubscription())
    for (SpecialOfferDefinition* offer : catalogue->GetDefinitions<SpecialOfferDefinition>())
      if (!member && offer->paymentIdentifier == membership) member = offer;
  if (!night || !member) return night ? night : member;
  // Priorities 5 for the bundle and 3 for the membership give the bundle; 4 and 4 fall through to
  // the draw.
  if (night->priority != member->priority) return night->priority > member->priority ? night : member;
  return random->Int(0, 2) == 0 ? night : member;
}

int64_t IdleTimeExtendProxy::GetTotalExtendDuration() const {
  int64_t total = 0;
  for (const IdleTimeExtendItem* extension : items->GetItems<IdleTimeExtendItem>())
    total = AddSaturating(total, extension->Definition()->extendDuration);
  return total;
}
