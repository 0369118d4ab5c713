#include "playfield/PlayfieldCommands.h"

#include <algorithm>

#include "architecture/CanvasFactory.h"
#include "base/Log.h"
#include "base/Numbers.h"
#include "playfield/LocationMediator.h"

void InitializePlayfieldCommand::Execute() {
  const bool isBankEnabled = Truncate(configuration->GetControlValue(ControlTypes::BankIsDisabled, 0.f)) == 0;
  segments->Initialize(profile->Profile()->playfieldSegmentStates,
                       BuildLayoutInstructions(LocationType::Generic, isBankEnabled));
  initialized->Dispatch();
  initializeSpecialEvent->Dispatch(false);
  locationMediator->Initialize();
}

void SwitchToGenericLocationCommand::Execute() {
  const auto& available = ILocationProxy::AvailableLocationIndices;
  const auto last =
      std::find_if(available.rbegin(), available.rend(), [this](int locationIndex) { return HasLanes(locationIndex); });
  const int newest = last == available.rend() ? available.front() : *last;
  switchLocation->Dispatch(LocationType::Generic, segments->HasOldSegments() ? 0 : newest);
}

bool SwitchToGenericLocationCommand::HasLanes(int locationIndex) const {
  const auto all = segments->Segments();
  return std::any_of(all.begin(), all.end(), [locationIndex](const ISegment* segment) {
    return segment->GetSegmentType() == SegmentType::TruckLoadingArea && segment->LocationIndex() == locationIndex &&
           !segment->IsLocked();
  });
}

void CreateUIOverlaysCommand::Execute() {
  for (const auto& [segmentType, kind] : traffic->All())
    for (const std::string_view name : kind->overlays) Create(name);
  Create("BuildingOverlayManagerMV");
}

void CreateUIOverlaysCommand::Create(std::string_view name) {
  if (!assets->Find("GUI/Canvas Prefabs/" + std::string(name), ".xml")) return;
  const std::shared_ptr<CanvasFacadeBase> facade =
      CanvasFactory::Build<CanvasMV>(*contextView, name, ScreenSpaceType::Camera);
  if (facade) created->Dispatch(facade);
}

void OpenSpecialEventLocationCommand::Execute() {
  if (!FindRunningEvent(*items)) return;
  if (!segments->HasSegments()) initialize->Dispatch(true);
  if (segments->HasSegments())
    switchLocation->Dispatch(LocationType::Event, 0);
  else
    LogError("OpenEventLocationCommand: Can't switch to location as it has no segments, and initialization failed.");
}
