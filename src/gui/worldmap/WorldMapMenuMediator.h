#pragma once
#include "economy/ISkillProvider.h"
#include "engine/Clock.h"
#include "gui/IAnimatedTransitionMediator.h"
#include "gui/hud/HudSignals.h"
#include "gui/worldmap/LandmarkWorldMapProxy.h"
#include "gui/worldmap/WorldMapMenuProxy.h"
#include "playfield/IBankController.h"
#include "playfield/ILocationProxy.h"
#include "playfield/ISegmentsController.h"
#include "playfield/ISpecialEventProxy.h"
#include "profile/IProfileModel.h"
#include "runtime/IAnalytics.h"
#include "runtime/IUpdateController.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"
#include "runtime/sound/ISound.h"

// The context of the world map. Its actions don't check whether they are allowed: the template must only show the right
// buttons, depending on these values.
struct WorldMapContext final : BindingContext {
  Property<int32_t> TargetUnlockLocationID{this, "TargetUnlockLocationID"};  // -1: all are open; 1: an old save
  Property<int32_t> CurrentLocationUnlocks{this, "CurrentLocationUnlocks"};  // of the location before the target
  Property<int32_t> RequiredLocationUnlocks{this, "RequiredLocationUnlocks"};
  Property<bool> IsTargetReached{this, "IsTargetReached"};           // the target can be opened
  Property<int32_t> InvitingLocationID{this, "InvitingLocationID"};  // open, but never visited; -1: none
  Property<Vector2> WorldMapPosition{this, "WorldMapPosition"};
  Property<bool> WorldMapLandmarkFruitIsActive{this, "WorldMapLandmarkFruitIsActive"};
  Property<bool> WorldMapLandmarkFruitIsFirstTimeEncounted{this, "WorldMapLandmarkFruitIsFirstTimeEncounted"};
  Property<bool> WorldMapLandmarkFruit02IsActive{this, "WorldMapLandmarkFruit02IsActive"};
  Property<bool> WorldMapLandmarkFruit02IsFirstTimeEncounted{this, "WorldMapLandmarkFruit02IsFirstTimeEncounted"};
  Property<double> RemainingEventTimeInSeconds{this, "RemainingEventTimeInSeconds"};  // until the event starts or ends
  Property<bool> IsTropicalIslandEventFinished{this, "IsTropicalIslandEventFinished"};
  Property<bool> IsTropicalIslandEventStarted{this, "IsTropicalIslandEventStarted"};
  Property<bool> IsTropicalIslandEventEnabled{this, "IsTropicalIslandEventEnabled"};
  Property<bool> IsTropicalIslandEventBuildingUnlocked{this, "IsTropicalIslandEventBuildingUnlocked"};
  Property<bool> IsTropicalIslandEventEndsSoon{this, "IsTropicalIslandEventEndsSoon"};
  Property<bool> IsBankEnabled{this, "IsBankEnabled"};
  Property<bool> IsResearchCenterEnabled{this, "IsResearchCenterEnabled"};
  Property<bool> CanLearn{this, "CanLearn"};                         // a skill can be learned
  Property<int32_t> WorldMapLocationID{this, "WorldMapLocationID"};  // the current location; -1: the event's island

  Action ExecuteOnLocation01Clicked{this, "ExecuteOnLocation01Clicked"};
  Action ExecuteOnLocation02Clicked{this, "ExecuteOnLocation02Clicked"};
  Action ExecuteOnLocation03Clicked{this, "ExecuteOnLocation03Clicked"};
  Action ExecuteOnEventLocationClicked{this, "ExecuteOnEventLocationClicked"};
  Action ExecuteOnLocation02Unlocked{this, "ExecuteOnLocation02Unlocked"};
  Action ExecuteOnLocation03Unlocked{this, "ExecuteOnLocation03Unlocked"};
  Action ExecuteOnLocation02TeaserButtonClicked{this, "ExecuteOnLocation02TeaserButtonClicked"};
  Action ExecuteOnLocation03TeaserButtonClicked{this, "ExecuteOnLocation03TeaserButtonClicked"};
  Action ExecuteOnComingSoonButtonClicked{this, "ExecuteOnComingSoonButtonClicked"};
  Action ExecuteOnEventLocationTeaserButtonClicked{this, "ExecuteOnEventLocationTeaserButtonClicked"};
  Action ExecuteOnResearchCenterClicked{this, "ExecuteOnResearchCenterClicked"};
  Action ExecuteOnBankClicked{this, "ExecuteOnBankClicked"};
  Action ExecuteOnCloseClicked{this, "ExecuteOnCloseClicked"};
};

// The context of all popups about a location. It tells what the player needs before the location can be unlocked. Empty
// for locations that don't exist yet.
struct WorldMapTeaserPopupContext final : BindingContext {
  Property<int32_t> CurrentLocationUnlocks{this, "CurrentLocationUnlocks"};
  Property<int32_t> RequiredLocationUnlocks{this, "RequiredLocationUnlocks"};
  Property<std::string> LocationLocalizationTag{this, "LocationLocalizationTag"};
  Property<std::string> RequiredLocationLocalizationTag{this, "RequiredLocationLocalizationTag"};
  Action ExecuteOnComingSoonButtonClicked{this, "ExecuteOnComingSoonButtonClicked"};
};

// Opens the world map and carries out its actions.
class WorldMapMenuMediator {
 public:
  void PostConstruct();

 private:
  void Open();
  void MakeContext();
  void Refresh();
  void ShowLandmark(std::string_view name, Property<bool>& isActive, Property<bool>& isNew);
  void RefreshEvent();
  void ReportOpening();

  void Travel(WorldMapLocation location);
  void Unlock(WorldMapLocation location);
  void Tease(WorldMapLocation location);
  void OpenPopup(std::string name, const std::shared_ptr<WorldMapTeaserPopupContext>& shown);

  Inject<WorldMapMenuProxy> locations;
  Inject<LandmarkWorldMapProxy> landmarks;
  Inject<ILocationProxy> player;
  Inject<ISegmentsController> segments;
  Inject<IBankController> banks;
  Inject<ISkillProvider> skills;
  Inject<ISpecialEventProxy> specialEvents;
  Inject<IProfileModel> profile;
  Inject<IClock> clock;
  Inject<IUpdateController> updates;
  Inject<IUISoundPlayer> sounds;
  Inject<IAnalyticsEventReceiver> analytics;
  Inject<IAnimatedTransitionMediator> transition;

  Inject<OpenWorldMapMenuSignal> open;
  Inject<UnlockWorldMapBuildingSignal> unlockBuilding;
  Inject<SlideMapToParticularPositionSignal> slide;
  Inject<OpenUiScreenSignal> openScreen;
  Inject<CloseUIScreenSignal> closeScreen;
  Inject<CreatePopupSignal> createPopup;
  Inject<SwitchLocationSignal> switchLocation;
  Inject<OpenWorldMapLocationIslandSignal> openIsland;
  Inject<OpenResearchScreenSignal> openResearch;
  Inject<OpenWorldMapBankWindowSignal> openBanks;

  std::shared_ptr<WorldMapContext> map;  // null until the map is first opened
  int farthest = 0;                      // the highest location that the player has travelled to since the start
  Connections connections;
};
