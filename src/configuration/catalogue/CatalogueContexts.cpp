/*
 * Copies values from definitions and their components into the plain fields of context objects.
 * The constructors read a definition once, so later changes to it don't reach the copied fields.
 * ExtendedRewardDefinitionContext builds on the others: it checks what a reward gives and wraps
 * that in the fitting context.
 */
#include "configuration/catalogue/CatalogueContexts.h"

#include <stdexcept>

#include "base/Numbers.h"
#include "engine/Clock.h"

BoosterDefinitionContext::BoosterDefinitionContext(EntityDefinition& booster)
    : DefinitionBaseContext(booster), Model(&booster) {
  if (const auto* component = booster.GetEntityComponent<BoosterComponentDefinition>()) {
    BoostFactor = component->boostFactor;
    // With several boosted resources, only the first one supplies the id, the name and the special
    // picture.
    if (!component->boostedResources.empty()) {
      const ResourceDefinition& primary = *component->boostedResources.front();
      PrimaryResourceID = primary.id;
      if (!primary.name.empty()) PrimaryBoostedResourceName = primary.name;
      if (primary.name == "Currency.TropicalIsland")
        Asset = "Booster_Shells";  // the catalogue has the coin's picture for all currencies
    }
  }
  if (const auto* timer = booster.GetEntityComponent<TimerComponentDefinition>()) {
    // HasTimer looks at the unrounded duration: 0.4 seconds sets it, although DurationInSeconds
    // becomes 0.
    HasTimer = timer->duration > 0;
    DurationInSeconds = RoundHalfEven<int32_t>(timer->duration);
  }
  const auto* category = booster.GetEntityComponent<CategoryComponentDefinition>();
  if (category && !category->CategoryDefinitions().empty())
    MainCategoryName = category->CategoryDefinitions().front()->name;
}

IdleTimeExtendDefinitionContext::IdleTimeExtendDefinitionContext(IdleTimeExtendDefinition& extension)
    : DefinitionBaseContext(extension), Model(&extension) {
  ExtendDuration = Saturate<int32_t>(double(extension.extendDuration / IClock::ticksPerSecond));
}

ChargeModificationDefinitionContext::ChargeModificationDefinitionContext(ChargeModificationDefinition& modification)
    : DefinitionBaseContext(modification), Model(&modification) {
  const auto* timer = modification.GetEntityComponent<TimerComponentDefinition>();
  if (!timer) throw std::logic_error("The discount " + modification.name + " has no duration.");
  Duration = timer->duration;
}

ExtendedRewardDefinitionContext::ExtendedRewardDefinitionContext(RewardDefinition& reward)
    : RewardDefinitionContext(reward) {
  DefinitionBase* gain = reward.gainDefinition;
  // A null gain stays null in each cast, so no gain context is set. Otherwise the first match wins
  // and at most one is set. An entity counts as a booster only if it has a
  // BoosterComponentDefinition.
  auto* entity = dynamic_cast<EntityDefinition*>(gain);
  if (entity && entity->GetEntityComponent<BoosterComponentDefinition>())
    GainBoosterDefinitionContext = std::make_shared<BoosterDefinitionContext>(*entity);
  else if (auto* extension = dynamic_cast<IdleTimeExtendDefinition*>(gain))
    GainIdleTimeExtendDefinition = std::make_shared<IdleTimeExtendDefinitionContext>(*extension);
  else if (dynamic_cast<SuperBuildingBoosterDefinition*>(gain))
    GainSuperBuildingBoosterDefinition = DefinitionBaseContext::Of(gain);
}
