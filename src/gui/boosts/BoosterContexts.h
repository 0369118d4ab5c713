#pragma once
#include "configuration/catalogue/CatalogueContexts.h"
#include "states/EconomyTypes.h"

// The contexts of the booster menu and its popups. All times are in seconds; 2147483647 means without end.

// A kind of booster, or what the player has of it in stock.
struct BoosterMenuItemContext final : BindingContext {
  explicit BoosterMenuItemContext(EntityDefinition& definition) {
    booster = std::make_shared<BoosterDefinitionContext>(definition);
  }
  Property<std::shared_ptr<BoosterDefinitionContext>> booster{this, "BoosterDefinitionContext"};
  Property<int32_t> StockAmount{this, "StockAmount"};              // only in rows of the stock
  Property<int32_t> RemainingDuration{this, "RemainingDuration"};  // only in rows of kinds
  Property<bool> IsActive{this, "IsActive"};
  Property<bool> CanBeSelected{this, "CanBeSelected", true};  // false when the player has no way to get this kind
  Action ExecuteOnSelectClicked{this, "ExecuteOnSelectClicked"};
};

struct SuperBuildingBoostetItemContext final : BindingContext {
  Property<float> RemainingTime{this, "RemainingTime"};  // the duration of one booster while none is active
  Property<int32_t> BoostersInStock{this, "BoostersInStock"};
  Property<bool> BoosterIsActive{this, "BoosterIsActive"};
  Action ActivateButtonClicked{this, "ActivateButtonClicked"};
};

struct BoosterMenuContext final : BindingContext {
  using Rows = std::vector<std::shared_ptr<BoosterMenuItemContext>>;

  List<std::shared_ptr<BoosterMenuItemContext>> AllBoostersCollection{this, "AllBoostersCollection"};
  List<std::shared_ptr<BoosterMenuItemContext>> BoosterMenuItemContextCollection{this,
                                                                                 "BoosterMenuItemContextCollection"};
  // The discount of the page, and the one that is running
  Property<std::shared_ptr<ChargeModificationDefinitionContext>> discount{this, "ChargeModificationDefinition"};
  Property<std::shared_ptr<ChargeModificationItemContext>> runningDiscount{this, "ChargeModificationItem"};
  Property<float> TotalBoostFactor{this, "TotalBoostFactor"};
  Property<int32_t> TotalTimeLeftInSeconds{this, "TotalTimeLeftInSeconds"};  // until the first running booster ends
  Property<bool> IsInfinite{this, "IsInfinite", true};                       // no running booster ends
  Property<BoosterMenuPage> CurrentPage{this, "CurrentPage"};
  Property<bool> IsEventTabEnabled{this, "IsEventTabEnabled"};
  Property<std::shared_ptr<SuperBuildingBoostetItemContext>> superBuildingBooster{this, "SuperBuildingBoostetItem"};

  Action ExecuteOnCloseButtonClicked{this, "ExecuteOnCloseButtonClicked"};
  Action ExecuteOnOpenShopButtonClicked{this, "ExecuteOnOpenShopButtonClicked"};
  Action ExecuteOnOverallButtonClicked{this, "ExecuteOnOverallButtonClicked"};
  Action StartDiscountForAdsClicked{this, "StartDiscountForAdsClicked"};
  Action ExecuteOnGlobalButtonClicked{this, "ExecuteOnGlobalButtonClicked"};
  Action ExecuteOnSpecialEventButtonClicked{this, "ExecuteOnSpecialEventButtonClicked"};
};

// Asks how many boosters of a kind to start.
struct BoosterMenuItemSelectedPopupContext final : BindingContext {
  explicit BoosterMenuItemSelectedPopupContext(const BoosterMenuItemContext& row) {
    booster = row.booster;
    StockAmount = row.StockAmount;
    Select(1);
  }
  // Selects an amount. Ignores amounts below 1 or above the stock.
  void Select(int32_t amount) {
    if (amount < 1 || (amount > 1 && amount > StockAmount)) return;
    SelectedAmount = amount;
    CanPressPlus = amount < StockAmount;
  }
  Property<int32_t> SelectedAmount{this, "SelectedAmount"};
  Property<int32_t> StockAmount{this, "StockAmount"};  // 0 for a row that isn't from the stock: then the amount is 1
  Property<bool> CanPressPlus{this, "CanPressPlus"};
  Property<std::shared_ptr<BoosterDefinitionContext>> booster{this, "BoosterDefinitionContext"};
  Action ExecuteOnRemoveClicked{this, "ExecuteOnRemoveClicked", [this] { Select(SelectedAmount - 1); }};
  Action ExecuteOnAddClicked{this, "ExecuteOnAddClicked", [this] { Select(SelectedAmount + 1); }};
  Action ExecuteOnCancelClicked{this, "ExecuteOnCancelClicked"};
  Action ExecuteOnActivateClicked{this, "ExecuteOnActivateClicked"};
};

// Sends the player to the shop for a booster that is not in stock.
struct GoToShopPopupContext final : BindingContext {
  explicit GoToShopPopupContext(const BoosterMenuItemContext& row) { booster = row.booster; }
  Property<std::shared_ptr<BoosterDefinitionContext>> booster{this, "BoosterDefinitionContext"};
  Action ExecuteOnCancelClicked{this, "ExecuteOnCancelClicked"};
  Action ExecuteOnGoToShopClicked{this, "ExecuteOnGoToShopClicked"};
};

struct SuperBuildingConfirmUsagePopupContext final : BindingContext {
  Property<int32_t> SelectedBoosters{this, "SelectedBoosters"};
  Property<int32_t> StoredBoosters{this, "StoredBoosters"};
  Property<int32_t> TotalTime{this, "TotalTime"};
  Property<bool> CanPressPlus{this, "CanPressPlus"};
  Property<bool> CanPressMinus{this, "CanPressMinus"};
  Property<float> SoftCurrencyBoostFactor{this, "SoftCurrencyBoostFactor"};
  Property<float> ConstructionTimeBoostFactor{this, "ConstructionTimeBoostFactor"};
  Property<float> SingleBoosterTime{this, "SingleBoosterTime"};
  Action ExecuteOnCloseButtonClicked{this, "ExecuteOnCloseButtonClicked"};
  Action ExecutePlusButtonClicked{this, "ExecutePlusButtonClicked"};
  Action ExecuteMinusButtonClicked{this, "ExecuteMinusButtonClicked"};
  Action ExecuteUseButtonClicked{this, "ExecuteUseButtonClicked"};
};

struct BuildingBoosterActivatedContext final : BindingContext {
  Property<int32_t> TotalTime{this, "TotalTime"};
  Property<float> BuildProcessBoost{this, "BuildProcessBoost"};
  Property<float> BuildingincomeBoost{this, "BuildingincomeBoost"};
};

// Boosters that were started together. The same kind may be listed several times.
struct BoosterDefinitionSetContext final : BindingContext {
  explicit BoosterDefinitionSetContext(const std::vector<EntityDefinition*>& definitions);
  List<std::shared_ptr<BoosterDefinitionContext>> Boosters{this, "Boosters"};
  Property<std::shared_ptr<BoosterDefinitionContext>> FirstBooster{this, "FirstBooster"};
  Property<int32_t> TotalDuration{this, "TotalDuration"};
};
