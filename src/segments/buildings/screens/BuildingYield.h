#pragma once
#include "economy/IEconomyController.h"
#include "gui/widgets/StatUpgradeMV.h"
#include "playfield/IBuilding.h"

// What a kind of building is good for, level by level, as the windows of buildings show it.
struct BuildingYield {
  const char* nameKey;
  const char* parameterKey;
  ParameterType type;
  double (*at)(const IBuilding& building, int level);
  const char* descriptionKey;
  bool hasDescriptionForEachLine;  // the line's name is the end of the key

  // Shows this yield in a stat row with one parameter. The row sells nothing: that is left to BuildingUpgradeMV.
  // `building` is called again and again, and may return nullptr.
  void BindTo(StatUpgradeMV& row, const IEconomyController& economy, std::function<IBuilding*()> building) const;
  // Must be called once a frame while the row is shown.
  static void Update(StatUpgradeMV& row, const IBuilding& building, float deltaTime);
  std::string DescriptionKey(SegmentType line) const;

  static const BuildingYield hotel, restaurant, bank;
  static const BuildingYield* Of(BuildingType type);  // nullptr for other kinds
};
