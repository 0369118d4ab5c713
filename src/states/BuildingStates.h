#pragma once
#include "states/SegmentStates.h"

// The timer of a construction or an upgrade: the share of the work that remains, from 1 down to 0.
struct ConstructionProcessState {
  float BoostMultiplier = 2;
  bool IsBoosted = false;
  double NormalizedTime = 0;
  void Describe(Members& m);
};

// The saved state that all buildings share which can be bought and upgraded.
struct BuildingPersistentState : SegmentPersistentState {
  BuildingState buildingState = BuildingState::Locked;
  ConstructionProcessState constructionProcess;
  ConstructionProcessState upgradeProcess;
  int32_t level = 0;
  SegmentType ContextType = SegmentType::TruckLoadingArea;  // the kind of traffic that the building serves

  void ValidateState() override;
  void Describe(Members& m) override;

 protected:
  void DescribeWork(Members& m);
};

struct HotelSegmentPersistentState final
    : SegmentStateOf<HotelSegmentPersistentState, SegmentType::Hotel, BuildingPersistentState> {};

struct RestaurantBuildingSegmentPersistentState final
    : SegmentStateOf<RestaurantBuildingSegmentPersistentState, SegmentType::RestaurantBuilding,
                     BuildingPersistentState> {};

struct SalesOfficeSegmentPersistentState final
    : SegmentStateOf<SalesOfficeSegmentPersistentState, SegmentType::SalesOffice, BuildingPersistentState> {
  SalesOfficeSegmentPersistentState() { level = 1; }
};

// The lab serves no line of traffic, so its ContextType is not saved.
struct ResearchLabPersistentState final
    : SegmentStateOf<ResearchLabPersistentState, SegmentType::ResearchLab, BuildingPersistentState> {
  void Describe(Members& m) override;
};

struct BankSegmentPersistentState final
    : SegmentStateOf<BankSegmentPersistentState, SegmentType::Bank, BuildingPersistentState> {
  void Describe(Members& m) override;
};

struct ParkPersistentState final : SegmentStateOf<ParkPersistentState, SegmentType::Park> {};
