/*
 * Looks through the rewards of an offer for boosters and lets the player start one from the popup.
 * Initialize remembers the booster if there is exactly one and picks the menu page to fall back
 * on. UseBooster then tries a direct start, and opens the booster menu if that fails.
 */
#include "gui/boosts/PopupGiftMV.h"

#include "architecture/items/ItemContexts.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "gui/boosts/BoosterNotificationsMediator.h"

void PopupGiftMV::Initialize(const std::any& parameters) {
  ContextPointer shown = std::any_cast<ContextPointer>(parameters);
  if (const Bindable* offer = shown->Find("OfferItem"))
    FromValue(offer->Read(), shown);  // the context of a bundle contains its offer
  const auto* given = dynamic_cast<const OfferItemContext*>(shown.get());
  if (!given) return;
  const OfferDefinition& offer = *given->model->Definition();
  std::vector<DefinitionBase*> gains{offer.offeredDefinition};
  for (const RewardDefinition* reward : offer.ExecutedRewards()) gains.push_back(reward->gainDefinition);
  for (DefinitionBase* gain : gains) {
    auto* found = dynamic_cast<EntityDefinition*>(gain);
    if (!found) continue;
    if (!boosters->IsMegaBooster(*found) && !dynamic_cast<SuperBuildingBoosterDefinition*>(found)) continue;
    // Has to run before HasBoosters is set. The first match is stored, the second clears it, and a
    // third leaves it null, even if all are the same definition.
    booster = HasBoosters ? nullptr : found;
    HasBoosters = true;
    if (boosters->IsBoosterOf(*found, resources->TropicalIslandCurrency())) page = BoosterMenuPage::Events;
  }
}

void PopupGiftMV::UseBooster() {
  if (!TryStart()) {
    closeScreens->Dispatch();
    openBoosters->Dispatch(page);
  }
  InvokeCompleted();
}

// Starts the booster and announces it. Returns false when it can't start now: it may have been used already.
bool PopupGiftMV::TryStart() {
  if (!booster) return false;
  if (dynamic_cast<SuperBuildingBoosterDefinition*>(booster)) {
    if (buildingBoosters->GetStoredBoostersCount() == 0) return false;
    activateForBuildings->Dispatch();
    createPopup->Dispatch(BuildingBoosterNotice(*buildingBoosters, 1));
    return true;
  }
  // The activation reports no result here, so success is read from the stock: going from 3 to 2
  // means started, staying at 3 means not. This needs the signal to be handled before Dispatch
  // returns.
  const size_t stored = boosters->GetNotRunningAndNotScheduledBoosters().size();
  activate->Dispatch(booster, 1);
  return boosters->GetNotRunningAndNotScheduledBoosters().size() < stored;
}
