/*
 * Fills in the displayed goal of a task from the definition of its component. Upgrade and
 * ownership tasks give only an amount, while deliveries add the cargo type, the segment type and
 * their look.
 */
#include "goals/quests/TaskContexts.h"

#include "configuration/CargoTypeExtensions.h"
#include "states/SegmentTypeExtensions.h"

// KindOf throws for a task without a known component, so no context comes into being for one.
TaskDefinitionContext::TaskDefinitionContext(const TaskItem& task, const CargoAssetsConfigurationCollection& looks)
    : kind(KindOf(task)) {
  if (const auto* upgrade = task.GetEntityComponent<TaskUpgradeAnyComponentItem>())
    RequiredAmount = upgrade->Definition()->requiredAmount;
  if (const auto* own = task.GetEntityComponent<TaskOwnPlayfieldObjectComponentItem>())
    RequiredAmount = own->Definition()->requiredAmount;
  const auto* delivery = task.GetEntityComponent<TaskFinishCargosComponentItem>();
  if (!delivery) return;
  const TaskFinishCargosComponentDefinition& wanted = *delivery->Definition();
  RequiredAmount = wanted.requiredAmount;
  CargoTypeID = wanted.cargoType;
  CargoTypeLocalizationTag = std::string(GetLocalizationTag(wanted.cargoType));
  SegmentTypeID = wanted.segmentType;
  SegmentTypeString = std::string(GetLocalizationTag(wanted.segmentType));
  // The look depends on the pair of cargo and segment type. If the pair has none, the sprites and
  // the color stay unset, but the amount and the tags are already filled in.
  if (const CargoAssetConfiguration* look = looks.GetConfiguration(wanted.cargoType, wanted.segmentType)) {
    CargoSprite = look->bodyHorizontal;
    CargoSpriteColor = look->color;
    CargoLogoSprite = look->logo;
  }
}
