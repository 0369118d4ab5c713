#pragma once
#include "engine/BindingContext.h"
#include "goals/quests/TaskObserver.h"
#include "playfield/cargo/CargoAssets.h"

// What a task asks for, as canvases show it.
struct TaskDefinitionContext final : BindingContext {
  TaskDefinitionContext(const TaskItem& task, const CargoAssetsConfigurationCollection& looks);

  Property<int32_t> RequiredAmount{this, "RequiredAmount"};
  // Of deliveries
  Property<CargoType> CargoTypeID{this, "CargoTypeID"};
  Property<std::string> CargoTypeLocalizationTag{this, "CargoTypeLocalizationTag"};
  Property<std::string> CargoSprite{this, "CargoSprite"};
  Property<Color> CargoSpriteColor{this, "CargoSpriteColor"};
  Property<std::string> CargoLogoSprite{this, "CargoLogoSprite"};
  Property<SegmentType> SegmentTypeID{this, "SegmentTypeID"};
  Property<std::string> SegmentTypeString{this, "SegmentTypeString"};
  const TaskKind kind;
};
