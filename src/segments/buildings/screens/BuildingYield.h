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
  bool hasDescriptionForEachLine;  // with its name at the end of the key

  // Lets a stat row with one parameter show it, but sell nothing: that is left to BuildingUpgradeMV. `building` is
  // asked again and again, and may answer none.
  void BindTo(StatUpgradeMV& row, const IEconomyController& economy, std::function<IBuilding*()> building) const;
  // Once a frame while the row is shown.
  static void Update(StatUpgradeMV& row, const IBuilding& building, float deltaTime);
  std::string DescriptionKey(SegmentType line) const;

  static const BuildingYield hotel, restaurant, bank;
  static const BuildingYield* Of(BuildingType type);  // none for other kinds
};
