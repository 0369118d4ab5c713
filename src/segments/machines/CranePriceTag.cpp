/*
 * Shows a price tag while an enabled crane is still locked and has an offer. Each frame it polls
 * the model and the economy, so the tag, its colour and its price follow without signals.
 */
#include "segments/machines/CranePriceTag.h"

#include "configuration/catalogue/WorldDefinitions.h"
#include "engine/Formats.h"
#include "engine/Scene.h"

void CranePriceTag::Describe(Members& m) {
  m("tag", tag);
  m("plate", plate);
  m("coin", coin);
  m("price", price);
  m("waiting", waiting);
  m("affordable", affordable);
}

void CranePriceTag::Initialize(const ICraneModel& sold) {
  crane = &sold;
  if (sold.ParentSegment().Definition()->locationType == LocationType::Event)
    coin->SetPicture("Playfield/Various/ShellCoin");
}

// Nothing is for sale where the whole segment is locked.
void CranePriceTag::Update(float) {
  const auto& offers = crane->UnlockOffers();
  const bool isForSale = crane->Enabled() && !crane->IsCraneUnlocked() && !offers.empty();
  tag->SetActive(isForSale);
  if (!isForSale) return;
  // Only the first charge of the first offer is shown, and that offer must have one.
  const ChargeDefinition& charge = *offers.front()->ChargeDefinitions().front();
  const auto* currency = dynamic_cast<const ResourceDefinition*>(charge.feeDefinition);
  plate->tint = crane->CanUnlockCrane() && economy->CanAfford(charge.feeAmount, currency) ? affordable : waiting;
  const int64_t amount = economy->GetFinalPrice(charge.feeAmount, currency);
  // The text is built anew only when the amount changes; the initial -1 makes sure of the first
  // time.
  if (std::exchange(shownPrice, amount) != amount) price->text = FormatShortPrice(amount, *texts);
}
