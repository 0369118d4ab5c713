/*
 * Keeps the HUD's row of bundle icons in step with what the player can buy. Begin picks and sorts
 * the candidates once for the current location; Refresh then filters them at an interval and
 * changes the row only where needed. Tapping an icon records its id in TappedOffers and opens the
 * bundle.
 */
#include "shop/hud/HudSpecialOffersHandler.h"

#include <algorithm>
#include <limits>

namespace {

constexpr float iconsInterval = 0.5f;

}  // namespace

void HudSpecialOffersHandler::Begin() {
  hidesTapped = location->CurrentLocationType() != LocationType::Event;
  if (hidesTapped) {
    observed = bundles->GetGenericOneTimeOffers();
    // Clamped before the cast, since a negative setting such as -1 would turn into a huge size_t
    // instead of no icons.
    most =
        size_t(std::max<int64_t>(configuration->GetValue(0, SpecialOfferConfigTypes::SpecialOfferHUDMaxIcons, 3), 0));
  } else {
    const auto running = events->GetRunningEvents();
    observed = running.empty() ? std::vector<SpecialOfferDefinition*>()
                               : bundles->GetOneTimeOffersForEvent(*running.front()->Definition());
    most = std::numeric_limits<size_t>::max();
  }
  // Highest priority first; a stable sort keeps the catalogue's order among equals.
  std::stable_sort(observed.begin(), observed.end(),
                   [](const auto* a, const auto* b) { return a->priority > b->priority; });
  Show();
  Refresh();
  connections += updates->Register([this](float) { Refresh(); }, iconsInterval);
}

bool HudSpecialOffersHandler::Qualifies(const SpecialOfferDefinition& offer) const {
  const std::string& id = offer.paymentIdentifier;
  return store->State() == InAppStoreAdapterState::Initialized && !(hidesTapped && tapped->ids.contains(id)) &&
         bundles->IsOfferAvailable(id) && bundles->FulfillsOfferRequirements(id);
}

// New icons come at the end of the row.
void HudSpecialOffersHandler::Refresh() {
  std::vector<SpecialOfferDefinition*> wanted;
  for (SpecialOfferDefinition* offer : observed) {
    if (!Qualifies(*offer)) continue;
    // Comes before the limit on icons, so the time of a limited bundle starts even when there is
    // no room for it. With room for 3 and 4 that qualify, the fourth runs too, and gets an icon
    // once one of the others drops out.
    if (offer->availabilityDuration > 0) bundles->SetActivated(offer->paymentIdentifier);
    if (wanted.size() < most) wanted.push_back(offer);
  }
  auto icons = element->OneTimeOffers.Get();
  const size_t removed = std::erase_if(icons, [&wanted](const auto& icon) {
    return std::find(wanted.begin(), wanted.end(), icon->model) == wanted.end();
  });
  bool isChanged = removed > 0;
  for (SpecialOfferDefinition* offer : wanted) {
    if (std::any_of(icons.begin(), icons.end(), [offer](const auto& icon) { return icon->model == offer; })) continue;
    const auto icon = std::make_shared<OfferDefinitionMenuContext>(*offer);
    icon->SelectClose = [this, id = offer->paymentIdentifier] {
      tapped->ids.insert(id);
      openOffer->Dispatch(id);
    };
    icons.push_back(icon);
    isChanged = true;
  }
  // Assigned only after a real change, so an unchanged row isn't set again at each interval.
  if (isChanged) element->OneTimeOffers = std::move(icons);
}
