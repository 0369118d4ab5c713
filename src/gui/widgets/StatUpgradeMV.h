#pragma once
#include "gui/widgets/ParameterIndicatorMV.h"

class ResourceDefinition;
class StringToSpriteConfigurationCollection;

// A row of an upgrade screen: a stat with its level, what the next one costs, and the button that buys it. The screen
// binds it once, and calls UpdateState each frame while it is shown:
//
//   <StatRow icon="Glyphs/Speed"><StatUpgradeMV/><ParameterRow><ParameterIndicatorMV/></ParameterRow></StatRow>
//
//   speed->Initialize({"Speed", price, canAfford}, {{"Crane_Speed", ParameterType::Float, value}});
class StatUpgradeMV final : public CanvasMV {
 public:
  struct Price {
    double amount = 0;
    const ResourceDefinition* currency = nullptr;
  };
  struct MainBinding {
    std::string nameKey;
    std::function<Price(int level)> price;
    std::function<bool(int level)> canAfford;
  };

  Property<std::string> statName{this, "statName"};
  Property<std::string> levelString{this, "levelString"};
  Property<std::string> levelNumerString{this, "levelNumerString"};
  Property<std::string> priceString{this, "priceString"};
  Property<std::string> resourceSprite{this, "resourceSprite"};
  Property<Color> affordabilityColor{this, "affordabilityColor", Color{1, 1, 1, 0.5f}};
  Property<bool> canAffordPrice{this, "canAffordPrice"};
  Property<bool> canAffordPriceAndNotMaxedOut{this, "canAffordPriceAndNotMaxedOut"};
  Property<bool> isMaxed{this, "isMaxed"};
  Property<bool> isButtonHidden{this, "isButtonHidden"};
  Action Click{this, "OnClicked", [this] { OnClicked.Dispatch(); }};

  Signal<> OnClicked;
  int NameIndex = 0;                           // shown after the name if above 0
  bool isIncreaseDisplayingLevelValue = true;  // shows level 0 as 1

  // Must be called once. The number of parameters must match the number of indicators below this object, otherwise the
  // indicators stay empty.
  void Initialize(MainBinding main, std::vector<ParameterBinding> parameters);
  void UpdateState(float deltaTime, int newLevel, bool maxed);
  // Makes the next UpdateState() refresh all values.
  void ResetState();
  // Refreshes the parameters. Needed when they change without a new level.
  void RedrawParameters();
  void ModelUpdate(float) override {}

 private:
  void ShowName();
  void ShowLevel();
  void SetLevel(int newLevel);
  void SetPrice(int64_t newPrice);
  void SetAffordable(bool affordable);

  Inject<ITexts> texts;
  Inject<IPriceFormatter> priceFormatter;
  Inject<StringToSpriteConfigurationCollection> currencySprites;
  MainBinding binding;
  std::vector<ParameterIndicatorMV*> indicators;
  bool isInitialized = false;
  int level = -1;
  int64_t price = -1;
  const ResourceDefinition* currency = nullptr;  // the currency whose picture is shown
};
