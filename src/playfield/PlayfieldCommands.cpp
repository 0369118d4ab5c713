/*
 * Builds and removes the playfield's segments, selects the location to show and creates the
 * floating canvases. The commands work on the segment controllers and ask for further steps by
 * signals, so some of them depend on what receivers do during a dispatch.
 */
#include "playfield/PlayfieldCommands.h"

#include <algorithm>

#include "architecture/CanvasFactory.h"
#include "base/Log.h"
#include "base/Numbers.h"
#include "states/TruckStates.h"

namespace {

LayoutInstructions RowsOf(LocationType locationType, const IControlConfiguration& configuration) {
  // The value is truncated first, so 0.5 still counts as 0 and leaves the bank enabled, while 1
  // disables it.
  const bool isBankEnabled = Truncate(configuration.GetControlValue(ControlTypes::BankIsDisabled, 0.f)) == 0;
  return BuildLayoutInstructions(locationType, isBankEnabled);
}

}  // namespace

// The generic segments come first, then those of a saved event; `false` prevents a new event
// state. The mediator comes last, so its handlers start when the segments are there.
void InitializePlayfieldCommand::Execute() {
  segments->Initialize(profile->Profile()->playfieldSegmentStates, RowsOf(LocationType::Generic, *configuration));
  initialized->Dispatch();
  initializeSpecialEvent->Dispatch(false);
  locationMediator->Initialize();
}

void SwitchToGenericLocationCommand::Execute() {
  const auto& available = ILocationProxy::AvailableLocationIndices;
  // Searches from the back of the list, so the last entry with an unlocked truck area wins. If
  // there is none, the first entry is taken. Old segments override both with location 0.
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
  const std::shared_ptr<CanvasFacadeBase> facade =
      CanvasFactory::Build<CanvasMV>(*contextView, name, ScreenSpaceType::Camera);
  if (facade) created->Dispatch(facade);
}

void OpenSpecialEventLocationCommand::Execute() {
  if (!specialEvents->RunningEvent()) return;
  // The check below relies on the receiver creating the segments during this dispatch.
  if (!segments->HasSegments()) initialize->Dispatch(true);
  if (segments->HasSegments())
    switchLocation->Dispatch(LocationType::Event, 0);
  else
    LogError("OpenEventLocationCommand: Can't switch to location as it has no segments, and initialization failed.");
}

// Saved states win, whatever the flag says. A new event starts with one truck area, which is given
// to the controller but not written to the profile here.
void InitializeSpecialEventPlayfieldCommand::Execute(bool createNewStateIfNotExists) {
  const auto& saved = profile->Profile()->eventPlayfieldSegmentStates;
  const LayoutInstructions rows = RowsOf(LocationType::Event, *configuration);
  if (saved && !saved->empty()) return segments->Initialize(*saved, rows);
  if (!createNewStateIfNotExists) return;
  SegmentStates initial;
  initial.push_back(TruckLoadingAreaPersistentState::CreateFruitEventInitial());
  segments->Initialize(initial, rows);
}

// Screens are closed first, because they may show trucks that are about to be removed.
void RemoveSpecialEventPlayfieldStateCommand::Execute() {
  if (location->CurrentLocationType() == LocationType::Event) {
    closeScreens->Dispatch();
    context->Make<SwitchToGenericLocationCommand>()->Execute();
  }
  // The location was switched before this, while the event's segments still existed. The signal at
  // the end makes the query facades drop their pointers to the removed ones.
  segments->Initialize({}, {});
  profile->Profile()->eventPlayfieldSegmentStates = {};
  segmentsChanged->Dispatch();
}
