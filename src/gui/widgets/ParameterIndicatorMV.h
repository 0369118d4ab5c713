#pragma once
#include <functional>

#include "architecture/CanvasMV.h"
#include "architecture/IPriceFormatter.h"
#include "engine/ITexts.h"
#include "playfield/ILocationProxy.h"

enum class ParameterType { Integer, Seconds, Hours, IdleCash, Cash, CashPerSecond, Float, CargoMin, Percents };

// What a stat changes. Both functions are asked again and again, so they may read what is current.
struct ParameterBinding {
  std::string nameKey;
  ParameterType type = ParameterType::Integer;
  std::function<double(int level)> value;
  std::function<const char*()> missing;  // what must be there before it counts: the key of its name, or none
};

// One line below a stat: a parameter's value now, and what the next level adds to it. Belongs to its StatUpgradeMV.
class ParameterIndicatorMV final : public CanvasMV {
 public:
  Property<std::string> parameterName{this, "parameterName"};
  Property<std::string> valueString{this, "valueString"};
  Property<std::string> deltaString{this, "deltaString"};
  Property<bool> hasDelta{this, "hasDelta"};  // as far as can be read: not for "0.00 sec"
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
