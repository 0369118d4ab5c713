#include "gui/boosts/PopupGiftMV.h"

#include "architecture/items/ItemContexts.h"
#include "configuration/catalogue/WorldDefinitions.h"

void PopupGiftMV::Initialize(const std::any& parameters) {
  ContextPointer shown = std::any_cast<ContextPointer>(parameters);
  if (const Bindable* offer = shown->Find("OfferItem"))
    FromValue(offer->Read(), shown);  // the context of a bundle contains its offer
  const auto* given = dynamic_cast<const OfferItemContext*>(shown.get());
  if (!given) return;
  for (const RewardDefinition* reward : given->model->Definition()->ExecutedRewards()) {
    const auto* booster = dynamic_cast<const EntityDefinition*>(reward->gainDefinition);
    if (!booster) continue;
    if (!boosters->IsMegaBooster(*booster) && !dynamic_cast<const SuperBuildingBoosterDefinition*>(booster)) continue;
    HasBoosters = true;
    if (boosters->IsBoosterOf(*booster, resources->TropicalIslandCurrency())) page = BoosterMenuPage::Events;
  }
}

void PopupGiftMV::OpenBoosters() {
  closeScreens->Dispatch();
  openBoosters->Dispatch(page);
  InvokeCompleted();
}
