#include "playfield/SegmentsController.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/CountOf.h"
#include "base/Log.h"
#include "playfield/SegmentList.h"
#include "states/PlayerProfile.h"
#include "states/SegmentTypeExtensions.h"

namespace {

// Counts what the player has reached at a location, and compares it with the conditions of the layout.
class LocationProgress {
 public:
  void Count(const ISegment& segment) {
    const SegmentType type = segment.GetSegmentType();
    if (type == SegmentType::Park) return;
    Kind& kind = kinds[size_t(type)];
    kind.exists = true;
    kind.unlocked += IsUnlocked(segment);
    kind.completed += segment.IsProgressionCompleted();
  }
  bool Meets(const SegmentConditions& conditions) const {
    return std::all_of(conditions.begin(), conditions.end(), [this](const SegmentCondition& condition) {
      const Kind& kind = kinds[size_t(condition.segmentType)];
      return kind.exists && kind.unlocked >= condition.unlockedCount && kind.completed >= condition.completedCount;
    });
  }

 private:
  struct Kind {
    bool exists = false;
    int unlocked = 0;
    int completed = 0;
  };
  // Buildings count as unlocked once their construction has ended.
  static bool IsUnlocked(const ISegment& segment) {
    if (!(KindsOf(segment.GetSegmentType()) & buildingSegmentKinds)) return !segment.IsLocked();
    const BuildingState state = segment.GetBuildingState();
    return state == BuildingState::UpgradeInProgress || state == BuildingState::Active;
  }
  std::array<Kind, countOf<SegmentType>> kinds;
};

}  // namespace

// ---- Life

void SegmentsController::Initialize(const SegmentStates& states, ::LayoutInstructions rows) {
  instructions = std::move(rows);
  SetState(states);
  if (!profileChanged) Subscribe();
}

void SegmentsController::Subscribe() {
  const bool isEvent = locationType == LocationType::Event;
  profileChanged = profileSignals->ProfileChanged.Add([this, isEvent](PlayerProfile& profile) {
    if (!isEvent) return SetState(profile.playfieldSegmentStates);
    if (instructions.empty()) instructions = BuildLayoutInstructions(locationType, true);
    if (profile.eventPlayfieldSegmentStates)
      SetState(*profile.eventPlayfieldSegmentStates);
    else
      SetState({});
  });
  connections += prepareProfile->Add([this, isEvent](PlayerProfile& profile) {
    if (isEvent)
      profile.eventPlayfieldSegmentStates = GetState();
    else
      profile.playfieldSegmentStates = GetState();
  });
  connections += buildingStateChanged->Add([this] { requiresRearrangement = true; });
  connections += segmentsChanged->Add([this] { forgotten = retired.size(); });
  if (isEvent) return;
  connections += clearSegments->Add([this] {
    segments.clear();
    carried.clear();
    // Retire() isn't called here: the views of these segments stay until the next change, and still need them intact.
    for (Owned& cleared : std::exchange(owned, {})) retired.push_back(std::move(cleared.segment));
  });
}

void SegmentsController::Update(float deltaTime) {
  retired.erase(retired.begin(), retired.begin() + ptrdiff_t(std::exchange(forgotten, 0)));

  const bool isOnScreen = locationProxy->CurrentLocationType() == locationType;
  const int onScreen = locationProxy->CurrentLocationIndex();
  for (size_t i = 0; i < segments.size(); ++i) {
    ISegment& segment = *segments[i];
    if ((isOnScreen && segment.LocationIndex() == onScreen) || segment.ShouldAlwaysUpdate()) segment.Update(deltaTime);
  }
  if (std::exchange(requiresRearrangement, false)) Rearrange();
}

bool SegmentsController::HasOldSegments() const {
  return std::any_of(segments.begin(), segments.end(), [](const ISegment* segment) {
    return segment->GetSegmentType() == SegmentType::TruckLoadingArea && segment->LocationIndex() == 0 &&
           !segment->IsLocked();
  });
}

SegmentStates SegmentsController::GetState() const {
  SegmentStates states;
  for (const ISegment* segment : segments)
    if (!segment->IsLocked()) states.push_back(segment->GetState());
  for (const auto& state : carried) states.push_back(state->Copy());
  return states;
}

// ---- Placing

void SegmentsController::SetState(const SegmentStates& states) {
  RetireAll();
  carried.clear();
  unknown.clear();
  if (states.empty()) return;

  std::vector<Candidate> made;
  for (auto state = states.begin(); state != states.end(); ++state) {
    const auto isAlike = [&saved = **state](const auto& other) {
      return other->Type() == saved.Type() && other->LocationIndex == saved.LocationIndex;
    };
    const auto index = int(std::count_if(states.begin(), state, isAlike));
    if (auto segment = Make(**state, index))
      made.push_back({std::move(segment), state->get()});
    else
      Carry(**state);
  }
  // Location 0 is only built for players who have segments there.
  const auto isOld = [](const auto& state) { return state->LocationIndex == 0; };
  const bool hasOldWorld = locationType == LocationType::Event || std::any_of(states.begin(), states.end(), isOld);
  for (int location = hasOldWorld ? 0 : 1; location < int(instructions.size()); ++location) {
    const auto elsewhere = std::stable_partition(made.begin(), made.end(), [location](const Candidate& candidate) {
      return candidate.saved->LocationIndex != location;
    });
    std::vector<Candidate> here(std::make_move_iterator(elsewhere), std::make_move_iterator(made.end()));
    made.erase(elsewhere, made.end());
    Arrange(location, std::move(here));
  }
  for (Candidate& lost : made) Carry(*lost.saved);
  RefreshUnLockable();
  segmentsChanged->Dispatch();
}

void SegmentsController::Rearrange() {
  segments.clear();
  std::vector<Owned> before = std::exchange(owned, {});
  for (size_t first = 0; first < before.size();) {
    const int location = before[first].segment->LocationIndex();
    std::vector<Candidate> here;
    for (; first < before.size() && before[first].segment->LocationIndex() == location; ++first)
      here.push_back({before[first].segment});
    Arrange(location, std::move(here));
  }
  before.clear();
  RefreshUnLockable();
  segmentsChanged->Dispatch();
}

// Each row takes the first segment that fits, or gets a new one. Parks are always created anew.
void SegmentsController::Arrange(int locationIndex, std::vector<Candidate> candidates) {
  LocationProgress progress;
  for (const Candidate& candidate : candidates) progress.Count(*candidate.segment);
  const bool spawnsAll = configuration->GetControlValue(ControlTypes::SegmentsSpawnAllWithoutPreRequisites, 0.f) == 1;

  const auto& rows = instructions[size_t(locationIndex)];
  const size_t begin = segments.size();
  for (size_t i = 0; i < rows.size(); ++i) {
    const SegmentLayoutInstruction& row = rows[i];
    if (!spawnsAll && !progress.Meets(row.spawnConditions)) continue;
    if (row.segmentType == SegmentType::ResearchLab && HasResearchLab()) continue;
    std::shared_ptr<ISegment> segment = Take(candidates, row);
    if (!segment) segment = MakeNew(row.segmentType, locationIndex);
    if (!segment) continue;
    segment->instructionIndex = int(i);
    segment->layoutIndex = int(segments.size() - begin);
    segment->unlockConditions = row.unlockConditions;
    segment->SetPlacementContext(row.context);
    Add(std::move(segment));
  }
  for (Candidate& left : candidates) {
    if (left.saved)
      Carry(*left.saved);
    else if (!left.segment->IsLocked())
      Carry(*left.segment->GetState());
    Retire(std::move(left.segment));
  }
}

std::shared_ptr<ISegment> SegmentsController::Take(std::vector<Candidate>& candidates,
                                                   const SegmentLayoutInstruction& row) {
  if (row.segmentType == SegmentType::Park) return nullptr;
  const auto found = std::find_if(candidates.begin(), candidates.end(), [&row](const Candidate& candidate) {
    return candidate.segment->GetSegmentType() == row.segmentType &&
           (!IsBuilding(row.segmentType) || candidate.segment->ContextType() == row.context);
  });
  if (found == candidates.end()) return nullptr;
  std::shared_ptr<ISegment> taken = std::move(found->segment);
  candidates.erase(found);
  return taken;
}

void SegmentsController::Add(std::shared_ptr<ISegment> segment) {
  Connections events;
  events += segment->Unlocked.Add([this] { requiresRearrangement = true; });
  events += segment->ProgressionCompleted.Add([this] { requiresRearrangement = true; });
  segments.push_back(segment.get());
  owned.push_back({std::move(segment), std::move(events)});
}

void SegmentsController::RefreshUnLockable() {
  std::vector<LocationProgress> progress(instructions.size());
  for (const ISegment* segment : segments) progress[size_t(segment->LocationIndex())].Count(*segment);
  for (ISegment* segment : segments)
    segment->isUnLockable =
        segment->IsLocked() && progress[size_t(segment->LocationIndex())].Meets(segment->unlockConditions);
}

// ---- Making and leaving

std::shared_ptr<ISegment> SegmentsController::Make(const SegmentPersistentState& state, int index) const {
  if (!context->IsBound<ISegment>(state.Type())) return nullptr;
  std::shared_ptr<ISegment> segment = context->Get<ISegment>(state.Type());
  return segment->SetState(state, locationType, index) ? segment : nullptr;
}

std::shared_ptr<ISegment> SegmentsController::MakeNew(SegmentType segmentType, int locationIndex) {
  if (!context->IsBound<ISegment>(segmentType)) return nullptr;
  const auto isAlike = [&](const ISegment* other) {
    return other->GetSegmentType() == segmentType && other->LocationIndex() == locationIndex;
  };
  const auto index = int(std::count_if(segments.begin(), segments.end(), isAlike));
  const std::tuple place(segmentType, locationIndex, index);
  if (std::find(unknown.begin(), unknown.end(), place) != unknown.end()) return nullptr;

  const auto state = CreateDefaultState(segmentType);
  state->LocationIndex = locationIndex;
  state->ValidateState();
  std::shared_ptr<ISegment> segment = Make(*state, index);
  if (segment) return segment;
  LogError(fmt::format("SegmentsController: {} {} of {} location {} has no definition and is left out.",
                       ToName(segmentType), index, ToName(locationType), locationIndex));
  unknown.push_back(place);
  return nullptr;
}

// Keeps a saved state that has no place in today's layout, so that the player doesn't lose it.
void SegmentsController::Carry(const SegmentPersistentState& state) {
  if (state.Type() == SegmentType::Park) return;
  LogWarning(fmt::format("SegmentsController: There is no place for a saved {} of {} location {}. Its state is kept.",
                         ToName(state.Type()), ToName(locationType), state.LocationIndex));
  carried.push_back(state.Copy());
}

void SegmentsController::Retire(std::shared_ptr<ISegment> segment) {
  segment->Leave();
  retired.push_back(std::move(segment));
}

void SegmentsController::RetireAll() {
  segments.clear();
  for (Owned& leaving : std::exchange(owned, {})) Retire(std::move(leaving.segment));
}

bool SegmentsController::HasResearchLab() const {
  return std::any_of(segments.begin(), segments.end(),
                     [](const ISegment* segment) { return segment->GetSegmentType() == SegmentType::ResearchLab; });
}
