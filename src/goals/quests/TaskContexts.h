/*
 * Holds a task's goal as bindable properties, which the constructor fills once and which don't
 * follow later changes of the task.
 */
#pragma once
#include "engine/BindingContext.h"
#include "goals/quests/TaskObserver.h"
#include "playfield/cargo/CargoAssets.h"

// The goal of a task, for display.
struct TaskDefinitionContext final : BindingContext {
  // Reads `task` and `looks` only during construction and keeps no reference to either.
  TaskDefinitionContext(const TaskItem& task, const CargoAssetsConfigurationCollection& looks);

  Property<int32_t> RequiredAmount{this, "RequiredAmount"};
  // Only set for deliveries
  Property<CargoType> CargoTypeID{this, "CargoTypeID"};
  Property<std::string> CargoTypeLocalizationTag{this, "CargoTypeLocalizationTag"};
  Property<std::string> CargoSprite{this, "CargoSprite"};
  Property<Color> CargoSpriteColor{this, "CargoSpriteColor"};
  Property<std::string> CargoLogoSprite{this, "CargoLogoSprite"};
  Property<SegmentType> SegmentTypeID{this, "SegmentTypeID"};
  Property<std::string> SegmentTypeString{this, "SegmentTypeString"};
  // Tells which properties to expect: the delivery ones are filled only for FinishCargos.
  const TaskKind kind;
};
