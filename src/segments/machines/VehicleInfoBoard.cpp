/*
 * Fills a row for each vehicle, dimmed and with "--:--" until the first ShowVehicle() for it. Each
 * row remembers its colour state and the last second shown, so repeated calls change nothing until
 * one of them differs.
 */
#include "segments/machines/VehicleInfoBoard.h"

#include <fmt/format.h>

#include "base/Numbers.h"

namespace {

constexpr float dimming = 0.7f;  // for the colours of a row whose vehicle is not bought yet

}  // namespace

void VehicleInfoBoard::Row::Describe(Members& m) {
  m("icon", icon);
  m("timeText", timeText);
  m("numberText", numberText);
}

void VehicleInfoBoard::Describe(Members& m) {
  m("displayElements", displayElements, "Row");
  m("upgradeIndicator", upgradeIndicator);
}

void VehicleInfoBoard::Created() {
  for (size_t i = 0; i < displayElements.size(); ++i) {
    Row& row = displayElements[i];
    row.numberText->text = std::to_string(i + 1);
    row.timeText->text = "--:--";
    // isVehicle starts as true, so this call really dims the template's colours.
    row.SetVehicle(false);
  }
  if (upgradeIndicator) upgradeIndicator->SetActive(false);
}

void VehicleInfoBoard::Row::SetVehicle(bool wanted) {
  if (std::exchange(isVehicle, wanted) == wanted) return;
  // The colours are scaled in place, so the two factors must cancel out and take turns, which the
  // early return ensures. A red of 1 becomes 0.7, and 1 again once the vehicle is bought.
  const float factor = wanted ? 1 / dimming : dimming;
  for (Color* color : {&icon->tint, &timeText->color, &numberText->color})
    *color = {color->r * factor, color->g * factor, color->b * factor, color->a * factor};
}

void VehicleInfoBoard::ShowVehicle(size_t index, std::optional<float> timeLeft) {
  if (index >= displayElements.size()) return;
  Row& row = displayElements[index];
  row.SetVehicle(true);
  if (!timeLeft && row.shownTime >= 0) return;
  const int seconds = Truncate<int>(std::max(timeLeft.value_or(0), 0.f));
  // Whole hours are dropped: 3725 seconds show as 02:05.
  if (std::exchange(row.shownTime, seconds) != seconds)
    row.timeText->text = fmt::format("{:02}:{:02}", seconds / 60 % 60, seconds % 60);
}

void VehicleInfoBoard::ShowUpgrades(int count) {
  if (!upgradeIndicator) return;
  if (count > 0) upgradeIndicator->SetUpgradeableLevelsCount(count);
  upgradeIndicator->SetActive(count > 0);
}
