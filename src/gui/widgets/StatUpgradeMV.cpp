/*
 * Shows a stat's level, price and affordability from the functions bound in Initialize, and hands
 * the same level to the parameter indicators below it. UpdateState does nothing until Initialize
 * has run. It compares the level, price and currency with the stored ones and rebuilds their texts
 * and picture only on a change. A level or price of -1 means that none has been shown yet.
 */
#include "gui/widgets/StatUpgradeMV.h"

#include <fmt/format.h>

#include "architecture/items/Resources.h"
#include "engine/Formats.h"
#include "engine/PictureNames.h"
#include "engine/Scene.h"

void StatUpgradeMV::Initialize(MainBinding main, std::vector<ParameterBinding> parameters) {
  binding = std::move(main);
  ShowName();
  Keep(texts->Changed.Add([this] {
    ShowName();
    if (level >= 0) ShowLevel();
    if (price >= 0) priceString = priceFormatter->Format(price);
  }));
  indicators = Object().FindAll<ParameterIndicatorMV>();
  // Pairs them by position, so the parameters must be listed in the order in which FindAll returns
  // the indicators.
  if (indicators.size() == parameters.size())
    for (size_t i = 0; i < indicators.size(); ++i) indicators[i]->Initialize(std::move(parameters[i]));
  else
    LogError(fmt::format("StatUpgradeMV: Can't bind parameters to indicator, arrays mismatch {} and {}",
                         indicators.size(), parameters.size()));
  SetAffordable(false);
  isInitialized = true;
}

void StatUpgradeMV::ShowName() {
  const std::string name = texts->GetText(binding.nameKey);
  statName = NameIndex > 0 ? name + " " + std::to_string(NameIndex) : name;
}

void StatUpgradeMV::UpdateState(float /*deltaTime*/, int newLevel, bool maxed) {
  if (!isInitialized) return;
  // Goes first, because the price, the affordability and the indicators below all use the stored
  // level.
  SetLevel(newLevel);
  isMaxed = maxed;
  bool affordable = true;  // at the maximum level there is nothing to pay
  if (!maxed) {
    const Price next = binding.price(level);
    SetPrice(Truncate(next.amount));
    // The exchange stores the new currency before the branch runs, so the lookup uses that one. A
    // null currency clears the picture.
    if (next.currency != std::exchange(currency, next.currency))
      resourceSprite = currency ? currencySprites->GetSprite(currency->asset) : std::string();
    affordable = binding.canAfford(level);
  }
  SetAffordable(affordable);
  for (ParameterIndicatorMV* indicator : indicators) indicator->UpdateState(level, maxed);
  // Differs from canAffordPrice at the maximum level, where that one is true and this one is
  // false.
  canAffordPriceAndNotMaxedOut = affordable && !maxed;
}

void StatUpgradeMV::ResetState() {
  for (ParameterIndicatorMV* indicator : indicators) indicator->ResetState();
  level = -1;
  price = -1;
  isMaxed.Set(false, true);
  canAffordPriceAndNotMaxedOut.Set(false, true);
}

void StatUpgradeMV::RedrawParameters() {
  for (ParameterIndicatorMV* indicator : indicators) indicator->Redraw();
}

void StatUpgradeMV::ShowLevel() {
  const std::string shown = std::to_string(isIncreaseDisplayingLevelValue ? level + 1 : level);
  levelString.Set(FillPlaces(texts->GetText("Format_Level"), {shown}), true);
  levelNumerString.Set(shown, true);
}

void StatUpgradeMV::SetLevel(int newLevel) {
  if (std::exchange(level, newLevel) != newLevel) ShowLevel();
}

void StatUpgradeMV::SetPrice(int64_t newPrice) {
  // After a reset the stored price is -1, which differs even from a price of 0, so a free level
  // also gets its text.
  if (std::exchange(price, newPrice) != newPrice) priceString.Set(priceFormatter->Format(price), true);
}

void StatUpgradeMV::SetAffordable(bool affordable) {
  affordabilityColor = Color{1, 1, 1, affordable ? 1 : 0.5f};
  canAffordPrice = affordable;
}
