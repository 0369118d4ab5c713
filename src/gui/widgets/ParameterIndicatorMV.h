#pragma once
#include <functional>

#include "architecture/CanvasMV.h"
#include "architecture/IPriceFormatter.h"
#include "engine/ITexts.h"
#include "playfield/ILocationProxy.h"

enum class ParameterType { Integer, Seconds, Hours, IdleCash, Cash, CashPerSecond, Float, CargoMin, Percents };

// A parameter that a stat changes. The functions are called repeatedly, so they can return current values.
struct ParameterBinding {
  std::string nameKey;
  ParameterType type = ParameterType::Integer;
  std::function<double(int level)> value;
  std::function<const char*()> missing;  // the name's key of a missing requirement, or null
};

// A line below a stat: the current value of a parameter, and the change at the next level. Belongs to a StatUpgradeMV.
class ParameterIndicatorMV final : public CanvasMV {
 public:
  Property<std::string> parameterName{this, "parameterName"};
  Property<std::string> valueString{this, "valueString"};
  Property<std::string> deltaString{this, "deltaString"};
  Property<bool> hasDelta{this, "hasDelta"};  // false when the shown change would be zero, as in "0.00 sec"
  Property<bool> locked{this, "locked"};
  Property<std::string> missingString{this, "missingString"};
  Property<bool> isMaxed{this, "isMaxed"};
  Property<Color> typeColor{this, "typeColor"};
  Property<Color> typeValueColor{this, "typeValueColor"};

  void Initialize(ParameterBinding parameter);
  void UpdateState(int newLevel, bool maxed);
  void ResetState();
  void Redraw();
  void ModelUpdate(float) override {}

 private:
  std::string Format(double value) const;
  std::string FormatCash(double value) const;
  std::string WithUnit(std::string_view formatKey, const std::string& amount) const;
  void ShowName() { parameterName = texts->GetText(binding.nameKey); }
  void ShowMissing(const char* nameKey);

  Inject<IPriceFormatter> priceFormatter;
  Inject<ITexts> texts;
  Inject<ILocationProxy> location;
  ParameterBinding binding;
  int level = -1;
  const char* missing = nullptr;
};
