/*
 * Declares a screen whose two groups of properties are handled by one set of methods. Each Row
 * refers to the properties of its group, so AttachTo, ShowTexts and Count can loop over the rows
 * without knowing which is the first. The condition in a row is the input, and the properties are
 * what the window shows.
 */
#pragma once
#include "engine/ITexts.h"
#include "gui/ScreenMV.h"
#include "playfield/IBuilding.h"
#include "playfield/ILocationProxy.h"
#include "playfield/IPlayfieldQuery.h"

// Tells what the location still lacks before a locked building can be built. Up to two rows, each with a kind of
// transport and how many of its segments are there.
class BuildingRequesitesScreenMV final : public ScreenMV {
 public:
  Property<std::string> LocalizedBuildingName{this, "LocalizedBuildingName"};
  Property<std::string> RequirementsDescription{this, "RequirementsDescription"};
  Property<std::string> SegmentIcon{this, "SegmentIcon"};
  Property<std::string> RequiredValueString{this, "RequiredValueString"};
  Property<bool> IsConditionFulfilled{this, "IsConditionFulfilled"};
  // Set by AttachTo alone, since the conditions stay the same while the window shows a building.
  Property<bool> HasSecondCondition{this, "HasSecondCondition"};
  Property<std::string> SecondRequirementsDescription{this, "SecondRequirementsDescription"};
  Property<std::string> SecondRequirementSegmentIcon{this, "SecondRequirementSegmentIcon"};
  Property<std::string> SecondRequiredValueString{this, "SecondRequiredValueString"};
  Property<bool> IsSecondConditionFulfilled{this, "IsSecondConditionFulfilled"};
  Action OnCloseClicked{this, "OnCloseClicked", [this] { CloseWindow(); }};

  // The conditions are copied into the rows, so the caller's list isn't needed afterwards.
  void AttachTo(BuildingType building, const SegmentConditions& unlockConditions);

  void Describe(Members& m) override;
  void Start() override;
  void ModelUpdate(float deltaTime) override;

 private:
  // Assigning to a member writes straight to the property of the screen. Because of the references
  // a Row can't be assigned as a whole, so AttachTo resets it member by member.
  struct Row {
    Property<std::string>& description;
    Property<std::string>& icon;
    Property<std::string>& value;
    Property<bool>& isFulfilled;
    SegmentCondition condition;
    // The last count shown, or -1 when nothing has been counted since AttachTo.
    int current = -1;
  };
  void ShowTexts();
  void Count(Row& row);

  Inject<IPlayfieldQuery> query;
  Inject<ILocationProxy> location;
  Inject<ITexts> texts;

  std::vector<SceneObject*> buildingHeaderImages;
  std::vector<std::string> segmentIcons;  // trucks, trains, sea port, airport, bank
  BuildingType buildingType = BuildingType::None;
  Row rows[2]{{RequirementsDescription, SegmentIcon, RequiredValueString, IsConditionFulfilled},
              {SecondRequirementsDescription, SecondRequirementSegmentIcon, SecondRequiredValueString,
               IsSecondConditionFulfilled}};
};
