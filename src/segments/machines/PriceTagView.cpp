/*
 * Fills in a price tag from the economy's answers: the plate's colour is set on each call of Show,
 * the text only when the final price differs from the last one shown.
 */
#include "segments/machines/PriceTagView.h"

#include "engine/Formats.h"
#include "engine/Scene.h"

void PriceTagView::Describe(Members& m) {
  m("tag", tag);
  m("plate", plate);
  m("coin", coin);
  m("price", price);
  m("waiting", waiting);
  m("affordable", affordable);
}

void PriceTagView::Initialize(LocationType locationType) {
  if (locationType == LocationType::Event) coin->SetPicture("Playfield/Various/ShellCoin");
}

void PriceTagView::Show(int64_t amount, const ResourceDefinition* currency, bool isOffered) {
  tag->SetActive(true);
  plate->tint = isOffered && economy->CanAfford(amount, currency) ? affordable : waiting;
  const int64_t finalPrice = economy->GetFinalPrice(amount, currency);
  // shownPrice starts at -1, so even a first price of 0 counts as a change and gets its text.
  if (std::exchange(shownPrice, finalPrice) != finalPrice) price->text = FormatShortPrice(finalPrice, *texts);
}

void PriceTagView::Hide() { tag->SetActive(false); }
