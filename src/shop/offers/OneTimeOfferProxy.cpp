#include "shop/offers/OneTimeOfferProxy.h"

#include <algorithm>
#include <limits>

#include "base/Numbers.h"
#include "shop/Marks.h"

namespace {

constexpr int64_t twoDays = 48 * 3600 * IClock::ticksPerSecond;

}  // namespace

const std::vector<SpecialOfferDefinition*>& OneTimeOfferProxy::GetOneTimeOffers() const {
  if (!offers.empty()) return offers;
  for (SpecialOfferDefinition* offer : definitions->GetDefinitions<SpecialOfferDefinition>())
    for (const CategoryDefinition* category : offer->CategoryDefinitions())
      if (category->name == "Category.OneTimeOffer") {
        offers.push_back(offer);
        break;
      }
  return offers;
}

std::vector<SpecialOfferDefinition*> OneTimeOfferProxy::GetGenericOneTimeOffers() const {
  std::vector<SpecialOfferDefinition*> generic;
  for (SpecialOfferDefinition* offer : GetOneTimeOffers())
    if (!offer->requiredSpecialEvent) generic.push_back(offer);
  return generic;
}

std::vector<SpecialOfferDefinition*> OneTimeOfferProxy::GetOneTimeOffersForEvent(
    const SpecialEventDefinition& event) const {
  std::vector<SpecialOfferDefinition*> ofEvent;
  for (SpecialOfferDefinition* offer : GetOneTimeOffers())
    if (offer->requiredSpecialEvent == &event) ofEvent.push_back(offer);
  return ofEvent;
}

SpecialOfferDefinition* OneTimeOfferProxy::GetOneTimeOffer(std::string_view id) const {
  for (SpecialOfferDefinition* offer : GetOneTimeOffers())
    if (offer->paymentIdentifier == id) return offer;
  return nullptr;
}

// ---- Who may have it

bool OneTimeOfferProxy::IsOfferAvailable(std::string_view id) const {
  const SpecialOfferDefinition* offer = GetOneTimeOffer(id);
  if (!offer || GetRemainingDuration(id) <= 0) return false;
  return !offer->canOnlyBeBoughtOnce || !FindMark(*profile->Profile(), id);
}

bool OneTimeOfferProxy::FulfillsOfferRequirements(std::string_view id) const {
  const SpecialOfferDefinition* offer = GetOneTimeOffer(id);
  if (!offer) return true;
  switch (offer->requirementType) {
    case RequirementType::AfterTutorial:
      return tutorial->IsHudUnlocked();
    case RequirementType::AfterTruckLane5:
      return query->TotalLaneCount() >= 5;
    case RequirementType::AfterTruckLane10:
      return query->TotalLaneCount() >= 10;
    case RequirementType::AfterTruckLane15:
      return query->TotalLaneCount() >= 15;
    case RequirementType::AfterTruckLane20:
      return query->TotalLaneCount() >= 20;
    case RequirementType::PaidAnythingButLessThan10USDIn48Hrs:
      return tutorial->IsHudUnlocked() &&
             economy->HasSpentAmount(Decimal::FromDouble(0.01), Decimal::FromDouble(9.99), twoDays);
  }
  return false;
}

int32_t OneTimeOfferProxy::GetValueFactor(std::string_view id) const {
  const SpecialOfferDefinition* offer = GetOneTimeOffer(id);
  return offer ? offer->valueFactor : 0;
}

// ---- For how long

const SpecialOfferState* OneTimeOfferProxy::FindState(std::string_view id) const {
  for (const SpecialOfferState& state : profile->Profile()->specialOfferStates)
    if (state.DefinitionName == id) return &state;
  return nullptr;
}

void OneTimeOfferProxy::SetActivated(std::string_view id) {
  const SpecialOfferDefinition* offer = GetOneTimeOffer(id);
  if (!offer) return;
  auto& states = profile->Profile()->specialOfferStates;
  if (!FindState(id)) states.emplace_back().DefinitionName = id;
  for (SpecialOfferState& state : states) {
    if (state.DefinitionName != id || state.FirstActivatedTime > 0) continue;
    state.FirstActivatedTime = clock->Ticks();
    if (offer->availabilityDuration > 0)
      state.NextInactiveTime = AddSaturating(state.FirstActivatedTime, offer->availabilityDuration);
  }
}

int64_t OneTimeOfferProxy::GetRemainingDuration(std::string_view id) const {
  const SpecialOfferDefinition* offer = GetOneTimeOffer(id);
  if (!offer) return 0;
  if (offer->availabilityDuration <= 0) return std::numeric_limits<int64_t>::max();
  const SpecialOfferState* state = FindState(id);
  if (!state) return offer->availabilityDuration;
  if (state->NextInactiveTime <= 0) return std::numeric_limits<int64_t>::max();
  return std::max<int64_t>(state->NextInactiveTime - clock->Ticks(), 0);
}
