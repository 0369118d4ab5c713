/*
 * Turns a parameter's bound functions into texts for its value at the current level and its change
 * at the next one. UpdateState stores the level and the maximum flag, and Redraw reads both, so
 * the texts are rebuilt when the level changes and not in each frame. A missing requirement is
 * tracked separately by its text key. A change of language looks up the name and the requirement
 * again and redraws the rest.
 */
#include "gui/widgets/ParameterIndicatorMV.h"

#include <fmt/format.h>

#include <cmath>

#include "engine/Formats.h"

namespace {

constexpr Color idleCashColor{0.7450981f, 0.5215687f, 0.8509805f, 1};
constexpr Color otherColor{0.5607843f, 0.5607843f, 0.5607843f, 1};

// Returns a text like "2:30". Rounds to minutes before splitting, otherwise 2.999 hours would become "2:60".
std::string FormatHours(double hours) {
  const int64_t minutes = RoundHalfEven(std::abs(hours) * 60);
  // The sign depends on the rounded minutes: -0.001 hours rounds to 0 and is shown as 0:00, not
  // -0:00. Minutes are padded, so 1.05 hours gives 63 minutes and 1:03.
  return fmt::format("{}{}:{:02}", hours < 0 && minutes > 0 ? "-" : "", minutes / 60, minutes % 60);
}

std::string FormatSeconds(double seconds) {
  std::string text = FormatDecimal(seconds);
  // Removes grouping commas, so that a text like 1,234.5 becomes 1234.5.
  std::erase(text, ',');
  return text;
}

}  // namespace

void ParameterIndicatorMV::Initialize(ParameterBinding parameter) {
  binding = std::move(parameter);
  const Color color = binding.type == ParameterType::IdleCash ? idleCashColor : otherColor;
  typeColor = color;
  // The smallest component of the two colors is about 0.52, so none becomes negative. Alpha drops
  // to 0.7.
  typeValueColor = Color{color.r - 0.3f, color.g - 0.3f, color.b - 0.3f, color.a - 0.3f};
  ShowName();
  Keep(texts->Changed.Add([this] {
    ShowName();
    ShowMissing(missing);
    Redraw();
  }));
  isMaxed.Set(false, true);
}

void ParameterIndicatorMV::UpdateState(int newLevel, bool maxed) {
  // Set before Redraw(), which checks it to decide whether there is a next level to ask for.
  isMaxed = maxed;
  if (level != newLevel) {
    level = newLevel;
    Redraw();
  }
  const char* nameKey = binding.missing ? binding.missing() : nullptr;
  // Compares pointers, not characters. The key is kept without a copy and looked up again when the
  // language changes, so it must outlive the call, as a string literal does.
  if (nameKey != missing) ShowMissing(nameKey);
}

void ParameterIndicatorMV::ShowMissing(const char* nameKey) {
  missing = nameKey;
  locked = missing != nullptr;
  if (missing) missingString = texts->GetText(missing);
}

void ParameterIndicatorMV::ResetState() {
  // No real level equals -1, so the next UpdateState redraws even if the level is the same as
  // before.
  level = -1;
  isMaxed.Set(false, true);
  ShowMissing(nullptr);
}

void ParameterIndicatorMV::Redraw() {
  if (!binding.value || level < 0) return;
  const double value = binding.value(level);
  valueString = Format(value);
  if (isMaxed) return;
  const double delta = binding.value(level + 1) - value;
  deltaString = (delta > 0 ? "+" : "") + Format(delta);
  // Tests the formatted text instead of the number, because a small change can be rounded away by
  // the format.
  hasDelta = deltaString.Get().find_first_of("123456789") != std::string::npos;
}

// Only normal locations get a dollar sign: the event's location pays in shells.
std::string ParameterIndicatorMV::FormatCash(double value) const {
  const bool isMoney = location->CurrentLocationType() == LocationType::Generic;
  return (isMoney ? "$" : "") + priceFormatter->Format(Truncate(value));
}

std::string ParameterIndicatorMV::WithUnit(std::string_view formatKey, const std::string& amount) const {
  return FillPlaces(texts->GetText(formatKey), {amount});
}

std::string ParameterIndicatorMV::Format(double value) const {
  // Every enumerator returns from its case, so the error below is reached only by a value outside
  // the enum. Without a default, the compiler can warn about a new type that isn't handled.
  switch (binding.type) {
    case ParameterType::Integer:
      return FormatWhole(value);
    case ParameterType::Seconds:
      return WithUnit("Format_Seconds", FormatSeconds(value));
    case ParameterType::Hours:
      return WithUnit("Format_Hours", FormatHours(value));
    case ParameterType::IdleCash:
    case ParameterType::Cash:
      return FormatCash(value);
    case ParameterType::CashPerSecond:
      return WithUnit("Format_PerSecond", FormatCash(value));
    case ParameterType::Float:
      return FormatDecimal(value);
    case ParameterType::CargoMin:
      return WithUnit("Format_PerMinute", FormatWhole(value));
    case ParameterType::Percents:
      // The value must already be in percent: 25 is shown as 25%, and nothing multiplies a
      // fraction by 100.
      return FormatWhole(value) + "%";
  }
  LogError("ParameterIndicatorMV: Unexpected ParameterBinding.Type, Can't format.");
  return {};
}
