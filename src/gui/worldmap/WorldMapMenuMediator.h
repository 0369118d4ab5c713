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
#include "playfield/camera/ICameraController.h"
#include "profile/IProfileModel.h"
#include "runtime/IAnalytics.h"
#include "runtime/IUpdateController.h"
#include "runtime/PopupSignals.h"
#include "runtime/ScreenSignals.h"
#include "runtime/sound/ISound.h"

// What the world map shows. It unlocks and travels whenever it is asked to: the template decides by these values which
// buttons there are.
struct WorldMapContext final : BindingContext {
  Property<int32_t> TargetUnlockLocationID{this, "TargetUnlockLocationID"};  // -1: all are open; 1: an old save
  Property<int32_t> CurrentLocationUnlocks{this, "CurrentLocationUnlocks"};  // of the location before the target
  Property<int32_t> RequiredLocationUnlocks{this, "RequiredLocationUnlocks"};
  Property<bool> IsTargetReached{this, "IsTargetReached"};  // all of these are done
  Property<Vector2> WorldMapPosition{this, "WorldMapPosition"};
  Property<bool> WorldMapLandmarkFruitIsActive{this, "WorldMapLandmarkFruitIsActive"};
  Property<bool> WorldMapLandmarkFruitIsFirstTimeEncounted{this, "WorldMapLandmarkFruitIsFirstTimeEncounted"};
  Property<bool> WorldMapLandmarkFruit02IsActive{this, "WorldMapLandmarkFruit02IsActive"};
  Property<bool> WorldMapLandmarkFruit02IsFirstTimeEncounted{this, "WorldMapLandmarkFruit02IsFirstTimeEncounted"};
  Property<double> RemainingEventTimeInSeconds{this, "RemainingEventTimeInSeconds"};  // to its start, then to its end
  Property<bool> IsTropicalIslandEventFinished{this, "IsTropicalIslandEventFinished"};
  Property<bool> IsTropicalIslandEventStarted{this, "IsTropicalIslandEventStarted"};
  Property<bool> IsTropicalIslandEventEnabled{this, "IsTropicalIslandEventEnabled"};
  Property<bool> IsTropicalIslandEventBuildingUnlocked{this, "IsTropicalIslandEventBuildingUnlocked"};
  Property<bool> IsTropicalIslandEventEndsSoon{this, "IsTropicalIslandEventEndsSoon"};
  Property<bool> IsBankEnabled{this, "IsBankEnabled"};
  Property<bool> IsResearchCenterEnabled{this, "IsResearchCenterEnabled"};
  Property<bool> CanLearn{this, "CanLearn"};                         // a skill waits there for the player
  Property<int32_t> WorldMapLocationID{this, "WorldMapLocationID"};  // where the player is; -1: on the island

  Action ExecuteOnLocation01Clicked{this, "ExecuteOnLocation01Clicked"};
  Action ExecuteOnLocation02Clicked{this, "ExecuteOnLocation02Clicked"};
  Action ExecuteOnLocation03Clicked{this, "ExecuteOnLocation03Clicked"};
  Action ExecuteOnEventLocationClicked{this, "ExecuteOnEventLocationClicked"};
  Action ExecuteOnLocation02Unlocked{this, "ExecuteOnLocation02Unlocked"};
  Action ExecuteOnLocation03Unlocked{this, "ExecuteOnLocation03Unlocked"};
  Action ExecuteOnLocation02TeaserButtonClicked{this, "ExecuteOnLocation02TeaserButtonClicked"};
  Action ExecuteOnLocation03TeaserButtonClicked{this, "ExecuteOnLocation03TeaserButtonClicked"};
  Action ExecuteOnComingSoonButtonClicked{this, "ExecuteOnComingSoonButtonClicked"};
  Action ExecuteOnResearchCenterClicked{this, "ExecuteOnResearchCenterClicked"};
  Action ExecuteOnBankClicked{this, "ExecuteOnBankClicked"};
  Action ExecuteOnCloseClicked{this, "ExecuteOnCloseClicked"};
};

// What is missing before a location opens; empty for those that are not built yet.
struct WorldMapTeaserPopupContext final : BindingContext {
  Property<int32_t> CurrentLocationUnlocks{this, "CurrentLocationUnlocks"};
  Property<int32_t> RequiredLocationUnlocks{this, "RequiredLocationUnlocks"};
  Property<std::string> LocationLocalizationTag{this, "LocationLocalizationTag"};
  Property<std::string> RequiredLocationLocalizationTag{this, "RequiredLocationLocalizationTag"};
  Action ExecuteOnComingSoonButtonClicked{this, "ExecuteOnComingSoonButtonClicked"};
  Action ShowMissing{this, "ShowMissing"};
};

// Opens the world map, and does what the player asks for on it.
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

  void Travel(WorldMapLocation location, std::function<void()> arrived = {});
  void Unlock(WorldMapLocation location);
  void Tease(WorldMapLocation location);
  void ShowMissing(WorldMapLocation location);
  void OpenPopup(std::string name, const std::shared_ptr<WorldMapTeaserPopupContext>& shown);

  Inject<WorldMapMenuProxy> locations;
  Inject<LandmarkWorldMapProxy> landmarks;
  Inject<ILocationProxy> player;
  Inject<ISegmentsController> segments;
  Inject<IPlayfieldQuery> playfield;
  Inject<ICameraController> camera;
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

  std::shared_ptr<WorldMapContext> map;  // from the first opening on
  Connection glide;                      // of the view, until it begins
  Connections connections;
};
