/*
 * Fills one shared context with the state of the world map and turns the player's clicks into
 * signals, popups and unlocks. PostConstruct subscribes to the signals and to a timer. Opening the
 * map makes the context the first time, refreshes it, and then dispatches it with the screen, so
 * the values are in place before the screen is requested. The context's actions lead back into
 * Travel, Unlock and Tease. Unlock refreshes the context again, while the event's values also
 * follow the timer.
 */
#include "gui/worldmap/WorldMapMenuMediator.h"

#include <algorithm>

#include "engine/DateTimeOffset.h"

namespace {

constexpr std::string_view WorldMapMenuViewName = "WorldMapMenuMV";
constexpr std::string_view TropicalIslandRewardLandmarkName = "Category.Special.Event.Landmark.TropicalIsland0";
constexpr std::string_view TropicalIslandRewardLandmark02Name = "Category.Special.Event.Landmark.TropicalIsland1";
constexpr int32_t PopupSortIndex = 200;
constexpr float UpdateInterval = 0.5f;

}  // namespace

void WorldMapMenuMediator::PostConstruct() {
  connections += open->Add([this] { Open(); });
  connections += unlockBuilding->Add(
      [this](SpecialEventItem&, WorldMapBuilding building) { locations->UnlockWorldMapBuilding(building); });
  connections += slide->Add([this](Vector2 position) {
    // Before the map is first opened there is no context, and the position is dropped rather than
    // kept for later.
    if (map) map->WorldMapPosition = position;
  });
  connections += updates->Register([this](float) { RefreshEvent(); }, UpdateInterval);
}

// ---- What it shows

void WorldMapMenuMediator::Open() {
  sounds->PlayOpenMenu();
  if (!map) MakeContext();
  Refresh();
  RefreshEvent();
  openScreen->Dispatch(WorldMapMenuViewName, map);
  ReportOpening();
  profile->Profile()->somethingNewOnWorldMap = false;
}

void WorldMapMenuMediator::MakeContext() {
  using enum WorldMapLocation;
  map = std::make_shared<WorldMapContext>();
  map->ExecuteOnLocation01Clicked = [this] { Travel(Location01); };
  map->ExecuteOnLocation02Clicked = [this] { Travel(Location02); };
  map->ExecuteOnLocation03Clicked = [this] { Travel(Location03); };
  map->ExecuteOnEventLocationClicked = [this] { Travel(EventLocation); };
  map->ExecuteOnLocation02Unlocked = [this] { Unlock(Location02); };
  map->ExecuteOnLocation03Unlocked = [this] { Unlock(Location03); };
  map->ExecuteOnLocation02TeaserButtonClicked = [this] { Tease(Location02); };
  map->ExecuteOnLocation03TeaserButtonClicked = [this] { Tease(Location03); };
  map->ExecuteOnComingSoonButtonClicked = [this] {
    OpenPopup("PopupWorldMapComingSoonMV", std::make_shared<WorldMapTeaserPopupContext>());
  };
  map->ExecuteOnEventLocationTeaserButtonClicked = [this] {
    OpenPopup("PopupWorldMapEventClosedMV", std::make_shared<WorldMapTeaserPopupContext>());
  };
  map->ExecuteOnResearchCenterClicked = [this] { openResearch->Dispatch(true); };
  map->ExecuteOnBankClicked = [this] { openBanks->Dispatch(); };
  map->ExecuteOnCloseClicked = [this] {
    sounds->PlayCloseMenu();
    closeScreen->Dispatch(WorldMapMenuViewName);
  };
}

void WorldMapMenuMediator::Refresh() {
  const auto [current, required] = locations->GetLocationUnlocks();
  map->CurrentLocationUnlocks = current;
  map->RequiredLocationUnlocks = required;
  map->IsTargetReached = locations->CanUnlockLocation();
  const bool isOldSave = segments->HasOldSegments();
  // An old save gets location 1 as its target, whatever the metrics say, and further down it loses
  // the invitation, the bank and the research center.
  map->TargetUnlockLocationID = isOldSave ? int(WorldMapLocation::Location01) : locations->GetTargetUnlockLocationID();
  if (player->CurrentLocationType() == LocationType::Generic)
    map->WorldMapLocationID = std::max(1, player->CurrentLocationIndex());
  else
    map->WorldMapLocationID = -1;
  const int untouched = isOldSave ? -1 : locations->GetUntouchedLocationID();
  // Invites only to a location above the farthest one travelled to. With location 2 untouched and
  // farthest 0, 2 > 0 gives 2; after a trip there farthest is 2 and the result is -1. A -1 from
  // the proxy stays -1, as farthest never drops below 0.
  map->InvitingLocationID = untouched > farthest ? untouched : -1;
  map->IsTropicalIslandEventBuildingUnlocked = locations->IsWorldMapBuildingUnlocked(WorldMapBuilding::TropicalIsland);
  map->IsBankEnabled = banks->IsBankEnabled() && !isOldSave;
  map->IsResearchCenterEnabled = !isOldSave;
  map->CanLearn = skills->CanLearnAny();
  ShowLandmark(TropicalIslandRewardLandmarkName, map->WorldMapLandmarkFruitIsActive,
               map->WorldMapLandmarkFruitIsFirstTimeEncounted);
  ShowLandmark(TropicalIslandRewardLandmark02Name, map->WorldMapLandmarkFruit02IsActive,
               map->WorldMapLandmarkFruit02IsFirstTimeEncounted);
}

// A landmark is new until the player has seen it once.
void WorldMapMenuMediator::ShowLandmark(std::string_view name, Property<bool>& isActive, Property<bool>& isNew) {
  isActive = landmarks->HasLandmark(name);
  // Must read the flag before EncountLandmark clears it, or the map would never show a landmark as
  // new. The property then keeps its value until the next Refresh.
  isNew = landmarks->FirstTimeEncounted(name);
  if (isActive) landmarks->EncountLandmark(name);
}

void WorldMapMenuMediator::RefreshEvent() {
  if (!map) return;
  const SpecialEventItem* event = specialEvents->ActiveEvent();
  map->IsTropicalIslandEventEnabled = event != nullptr;
  // Without an event the properties below keep their last values, so IsTropicalIslandEventEnabled
  // has to be looked at first.
  if (!event) return;
  const int64_t now = clock->Ticks();
  map->IsTropicalIslandEventFinished = event->IsFinishedOrExpiredSet();
  map->IsTropicalIslandEventStarted = event->IsRunning();
  const int64_t next = event->IsRunning() ? event->expireTime : event->countdownFinishTime;
  // A moment that has passed counts as 0 instead of a negative time. The cast to double comes
  // before the division, so half of ticksPerSecond gives 0.5.
  map->RemainingEventTimeInSeconds = double(std::max<int64_t>(0, next - now)) / IClock::ticksPerSecond;
  map->IsTropicalIslandEventEndsSoon = specialEvents->IsSpecialEventEndsSoon(*event);
}

void WorldMapMenuMediator::ReportOpening() {
  int64_t& firstTimeOpened = profile->Profile()->worldMapFirstTimeOpenedTicks;
  // 0 stands for never opened; storing the time here keeps the first-time event from being sent
  // again.
  if (firstTimeOpened == 0) {
    analytics->ReceiveEvent("World_Map_First_Time_Opened");
    firstTimeOpened = clock->Ticks();
  }
  const std::string now = ToText(DateTimeOffset::FromUtcTicks(clock->Ticks()));
  // Joins characters 0 to 9 and 11 to 15 with a space. The text needs at least 11 characters,
  // since substr throws when it starts beyond the end.
  analytics->ReceiveEvent("World_Map_Opened", "timestamp", now.substr(0, 10) + " " + now.substr(11, 5));
}

// ---- What the player asks for

void WorldMapMenuMediator::Travel(WorldMapLocation location) {
  transition->StartTransition([this, location] {
    if (location == WorldMapLocation::EventLocation) {
      openIsland->Dispatch();
    } else {
      // An old save goes to index 0, whichever location was clicked.
      switchLocation->Dispatch(LocationType::Generic, segments->HasOldSegments() ? 0 : int(location));
      farthest = std::max(farthest, int(location));
    }
    closeScreen->Dispatch(WorldMapMenuViewName);
  });
}

// The map stays, and an arrow invites the player to the new location.
void WorldMapMenuMediator::Unlock(WorldMapLocation location) {
  // Has to come before Refresh, which reads the saved state: unlocking location 2 moves the target
  // on to 3.
  locations->UnlockLocation(location);
  Refresh();
  sounds->PlayCraneUnlockSound();
}

void WorldMapMenuMediator::Tease(WorldMapLocation location) {
  const auto teaser = std::make_shared<WorldMapTeaserPopupContext>();
  teaser->CurrentLocationUnlocks = map->CurrentLocationUnlocks;
  teaser->RequiredLocationUnlocks = map->RequiredLocationUnlocks;
  teaser->LocationLocalizationTag = std::string(GetLocalizationTag(location));
  teaser->RequiredLocationLocalizationTag = std::string(GetLocalizationTag(WorldMapLocation(int(location) - 1)));
  OpenPopup(
      location == WorldMapLocation::Location02 ? "PopupWorldMapLocation02TeaserMV" : "PopupWorldMapLocation03TeaserMV",
      teaser);
}

void WorldMapMenuMediator::OpenPopup(std::string name, const std::shared_ptr<WorldMapTeaserPopupContext>& shown) {
  createPopup->Dispatch(PopupContextParameters(shown, std::move(name), PopupSortIndex));
}
