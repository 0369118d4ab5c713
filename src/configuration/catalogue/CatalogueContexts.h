#pragma once
#include "architecture/items/ItemContexts.h"
#include "configuration/catalogue/WorldDefinitions.h"

// Binding contexts, through which canvases show the game's own definitions and items.

struct BoosterDefinitionContext final : DefinitionBaseContext {
  explicit BoosterDefinitionContext(EntityDefinition& booster);

  Property<float> BoostFactor{this, "BoostFactor"};
  Property<int32_t> DurationInSeconds{this, "DurationInSeconds"};
  Property<bool> HasTimer{this, "HasTimer"};  // false for a booster that never ends
  Property<std::string> MainCategoryName{this, "MainCategoryName"};
  Property<std::string> PrimaryBoostedResourceName{this, "PrimaryBoostedResourceName", "Currency.Soft"};
  int64_t PrimaryResourceID = 0;  // 0 when the booster has no resource
  EntityDefinition* const Model;
};

struct IdleTimeExtendDefinitionContext final : DefinitionBaseContext {
  explicit IdleTimeExtendDefinitionContext(IdleTimeExtendDefinition& extension);

  Property<int32_t> ExtendDuration{this, "ExtendDuration"};  // whole seconds
  IdleTimeExtendDefinition* const Model;
};

struct ChargeModificationDefinitionContext final : DefinitionBaseContext {
  explicit ChargeModificationDefinitionContext(ChargeModificationDefinition& modification);

  Property<float> Duration{this, "Duration"};  // seconds
  ChargeModificationDefinition* const Model;
};

struct ChargeModificationItemContext final : ItemBaseContext {
  explicit ChargeModificationItemContext(ChargeModificationItem& modification) : Model(&modification) {}
  void Update(ItemBase&) override {}

  Property<float> RemainingDuration{this, "RemainingDuration"};  // seconds; kept up to date by the owner
  ChargeModificationItem* const Model;
};

// A reward that also shows what kind of booster or extension it is. At most one of the three is set.
struct ExtendedRewardDefinitionContext final : RewardDefinitionContext {
  explicit ExtendedRewardDefinitionContext(RewardDefinition& reward);

  Property<std::string> Label{this, "Label"};  // "2x Doubler 3h"; empty unless the owner of the context sets it
  Property<std::shared_ptr<BoosterDefinitionContext>> GainBoosterDefinitionContext{this,
                                                                                   "GainBoosterDefinitionContext"};
  Property<std::shared_ptr<IdleTimeExtendDefinitionContext>> GainIdleTimeExtendDefinition{
      this, "GainIdleTimeExtendDefinition"};
  Property<std::shared_ptr<DefinitionBaseContext>> GainSuperBuildingBoosterDefinition{
      this, "GainSuperBuildingBoosterDefinition"};
};
