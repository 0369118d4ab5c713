/*
 * Answers which one-time bundles exist, whether the player may have them and for how long. The
 * definitions come from the catalogue, while the profile holds purchase marks and the times of
 * activation. Availability and requirements are separate questions: the first is about time and
 * earlier purchase, the second about progress or spending. A limited bundle's clock starts with
 * SetActivated, and until then its full duration is reported.
 */
#include "shop/offers/OneTimeOfferProxy.h"

#include <algorithm>
#include <limits>

#include "base/Numbers.h"
#include "shop/Marks.h"

namespace {

constexpr int64_t twoDays = 48 * 3600 * IClock::ticksPerSecond;

}  // namespace

const std::vector<SpecialOfferDefinition*>& OneTimeOfferProxy::GetOneTimeOffers() const {
  // The list is gathered on first use and kept. An empty result isn't kept, so a call that finds
  // no bundles leads to a new search next time.
  if (!offers.empty()) return offers;
  for (SpecialOfferDefinition* offer : definitions->GetDefinitions<SpecialOfferDefinition>())
    if (offer->IsOfCategory("Category.OneTimeOffer")) offers.push_back(offer);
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
  // Marks are stored under the payment identifier. They block only bundles that can be bought
  // once.
  return !offer->canOnlyBeBoughtOnce || !FindMark(*profile->Profile(), id);
}

bool OneTimeOfferProxy::FulfillsOfferRequirements(std::string_view id) const {
  const SpecialOfferDefinition* offer = GetOneTimeOffer(id);
  // An unknown id passes here but fails in IsOfferAvailable, so callers with an arbitrary id need
  // both checks.
  if (!offer) return true;
  // A lane requirement decides alone, without the tutorial check below: for AfterTruckLane10, 9
  // lanes fail and 10 pass.
  if (const int32_t lanes = GetRequiredLanes(id); lanes > 0) return query->TotalLaneCount() >= lanes;
  if (!tutorial->IsHudUnlocked()) return false;
  return offer->requirementType == RequirementType::AfterTutorial ||
         (offer->requirementType == RequirementType::PaidAnythingButLessThan10USDIn48Hrs &&
          economy->HasSpentAmount(Decimal::FromDouble(0.01), Decimal::FromDouble(9.99), twoDays));
}

int32_t OneTimeOfferProxy::GetRequiredLanes(std::string_view id) const {
  const SpecialOfferDefinition* offer = GetOneTimeOffer(id);
  if (!offer) return 0;
  switch (offer->requirementType) {
    case RequirementType::AfterTruckLane5:
      return 5;
    case RequirementType::AfterTruckLane10:
      return 10;
    case RequirementType::AfterTruckLane15:
      return 15;
    case RequirementType::AfterTruckLane20:
      return 20;
    default:
      return 0;
  }
}

OfferObstacle OneTimeOfferProxy::GetObstacle(std::string_view id) const {
  // Time left on an unavailable bundle means that the purchase mark is the obstacle. An unknown id
  // has no time left and gives NotNow.
  if (!IsOfferAvailable(id)) return GetRemainingDuration(id) > 0 ? OfferObstacle::Bought : OfferObstacle::NotNow;
  if (FulfillsOfferRequirements(id)) return OfferObstacle::None;
  return GetRequiredLanes(id) > 0 ? OfferObstacle::TooFewLanes : OfferObstacle::NotNow;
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
    // The first activation counts. The HUD calls this again and again, and without the check each
    // call would push the end further away.
    if (state.DefinitionName != id || state.FirstActivatedTime > 0) continue;
    state.FirstActivatedTime = clock->Ticks();
    // Without a limit NextInactiveTime stays unset, which GetRemainingDuration reads as no end.
    if (offer->availabilityDuration > 0)
      state.NextInactiveTime = AddSaturating(state.FirstActivatedTime, offer->availabilityDuration);
  }
}

// Gives ticks, with the largest int64_t for no end and 0 for unknown or over. A bundle of 3600
// seconds has 3600 before activation, 3000 when activated 600 seconds ago, and 0 after 4000.
int64_t OneTimeOfferProxy::GetRemainingDuration(std::string_view id) const {
  const SpecialOfferDefinition* offer = GetOneTimeOffer(id);
  if (!offer) return 0;
  if (offer->availabilityDuration <= 0) return std::numeric_limits<int64_t>::max();
  const SpecialOfferState* state = FindState(id);
  if (!state) return offer->availabilityDuration;
  // Applies to a state activated while the bundle had no limit: a limit that the catalogue gains
  // later doesn't affect it.
  if (state->NextInactiveTime <= 0) return std::numeric_limits<int64_t>::max();
  return std::max<int64_t>(state->NextInactiveTime - clock->Ticks(), 0);
}
