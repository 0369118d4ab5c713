/*
 * Wires up three contexts by stating which class serves which type and which commands answer which
 * signal. AppControlContext binds shared services and runs LoadApplicationCommand when it starts,
 * InitializationContext runs the loading chain on StartLoadingSequenceSignal, and PlayFieldContext
 * runs the session chain on StartSessionSignal. Bindings marked CrossContext can be used from the
 * other contexts, while the rest belong to the context that makes them. The order of commands
 * within a chain matters, because later ones build on what earlier ones have set up.
 */
#include "app/AppContexts.h"

#include "account/backend/BackendConfig.h"
#include "account/compensation/CompensationConfig.h"
#include "account/compensation/PlayerCompensationMediator.h"
#include "account/name/ChangeNameConfig.h"
#include "account/signin/AccountSignInConfig.h"
#include "account/support/SupportConfig.h"
#include "analytics/AnalyticsConfig.h"
#include "app/AppController.h"
#include "app/Facades.h"
#include "app/LoadApplicationCommand.h"
#include "app/SessionCommands.h"
#include "app/SuspendController.h"
#include "app/UpdateController.h"
#include "app/ads/RewardedVideoNetworkAdapter.h"
#include "app/developer/DeveloperConfig.h"
#include "app/loading/LoadingCommands.h"
#include "app/loading/LoadingViews.h"
#include "app/notifications/NotificationCommands.h"
#include "app/notifications/NotificationsConfig.h"
#include "app/rating/AppRatingConfig.h"
#include "architecture/CanvasLayerConfig.h"
#include "architecture/items/ItemsConfig.h"
#include "configuration/ConfigurationConfig.h"
#include "configuration/LocalizationConfig.h"
#include "configuration/RemoteConfigurationConfig.h"
#include "configuration/catalogue/BookingConfig.h"
#include "configuration/catalogue/CatalogueCommands.h"
#include "configuration/catalogue/CatalogueConfig.h"
#include "economy/EconomyConfig.h"
#include "economy/IdleGainsCommands.h"
#include "economy/OfferControllerAdapter.h"
#include "economy/UnlockCriteria.h"
#include "economy/research/ResearchConfig.h"
#include "goals/GoalRewards.h"
#include "goals/RepairDatesCommand.h"
#include "goals/challenge/ContractChallengeConfig.h"
#include "goals/challenge/ContractChallengeController.h"
#include "goals/contracts/ShortTermContractsConfig.h"
#include "goals/contracts/ShortTermContractsController.h"
#include "goals/daily/DailyRewardsConfig.h"
#include "goals/events/SpecialEventController.h"
#include "goals/events/SpecialEventQuestController.h"
#include "goals/events/SpecialEventQuestsConfig.h"
#include "goals/events/SpecialEventsConfig.h"
#include "goals/quests/QuestCommands.h"
#include "goals/quests/QuestsConfig.h"
#include "goals/tutorial/TutorialConfig.h"
#include "gui/GUIManagerView.h"
#include "gui/GuiConfig.h"
#include "gui/boosts/BoostsConfig.h"
#include "gui/hud/HudConfig.h"
#include "gui/hud/HudMediator.h"
#include "playfield/CharactersConfig.h"
#include "playfield/LandscapeConfig.h"
#include "playfield/PlayfieldCommands.h"
#include "playfield/SegmentsConfig.h"
#include "playfield/camera/CameraConfig.h"
#include "playfield/camera/CameraView.h"
#include "playfield/cargo/CargoConfig.h"
#include "playfield/input/InputConfig.h"
#include "profile/AuthenticationControllerAndroid.h"
#include "profile/LoadProfileCommand.h"
#include "profile/ProfileConfig.h"
#include "profile/ProfileIOConfig.h"
#include "runtime/gdpr/Gdpr.h"
#include "runtime/leaderboard/LeaderboardMock.h"
#include "runtime/reachability/InternetReachabilityWrapper.h"
#include "runtime/sound/SoundConfig.h"
#include "runtime/timers/TimerController.h"
#include "runtime/timers/TimersConfig.h"
#include "segments/airport/AirportConfig.h"
#include "segments/airport/screens/AirportScreensConfig.h"
#include "segments/buildings/BuildingsConfig.h"
#include "segments/buildings/screens/BuildingScreensConfig.h"
#include "segments/machines/MachinesConfig.h"
#include "segments/seaport/SeaPortConfig.h"
#include "segments/seaport/screens/SeaPortScreensConfig.h"
#include "segments/train/TrainConfig.h"
#include "segments/train/screens/TrainScreensConfig.h"
#include "segments/trucks/TrucksConfig.h"
#include "segments/trucks/screens/TruckScreensConfig.h"
#include "shop/offers/OneTimeOffersConfig.h"
#include "shop/purchases/InAppConfig.h"
#include "shop/screen/ShopConfig.h"
#include "shop/subscriptions/SubscriptionsConfig.h"
#include "shop/videos/VideosConfig.h"

PlayFieldContext::PlayFieldContext(Scene& scene, Context& shared)
    : MVCSSConfigurableContext(scene, "PlayFieldContext", shared) {}

// The commands named here run when their signal is dispatched, not while this method runs, so the
// session chain can rely on the bindings of the configs added before it.
void PlayFieldContext::MapBindings() {
  // Placed ahead of the configs so that any listeners they add for the same signal find the dates
  // already repaired. The session chain runs the same command too, because a fresh start brings no
  // unpause.
  OnSignal<ApplicationUnPausedSignal>().Run<RepairDatesCommand>();  // must hear the signal first
  AddConfig<InputConfig>();
  // Both types are bound together so that they lead to one instance. With two separate singleton
  // bindings, code that asks for the interface and code that asks for the class would hold
  // different controllers.
  Bind<IUpdateController, UpdateController>().To<UpdateController>().AsSingleton();
  // Only bound here. The session chain starts it at the end of its fourth group, after
  // CalculateApplicationIdleTimeCommand.
  Bind<SuspendController>().To<SuspendController>().AsSingleton();
  Bind<RevokeGDPRMediator>().To<RevokeGDPRMediator>().AsSingleton();
  // Gives each channel its own signal object, so a listener on Gui isn't called for input sent to
  // Playfield. An injection has to name the channel as its key to get the right one.
  for (ViewChannel channel : {ViewChannel::Camera, ViewChannel::Playfield, ViewChannel::Gui})
    Bind<NewInputSignal>(channel).To<NewInputSignal>().AsSingleton();
  AddConfig<TimersConfig>();
  AddConfig<BookingConfig>();
  AddConfig<CatalogueConfig>();
  AddConfig<ProfileConfig>();
  AddConfig<EconomyConfig>();
  AddConfig<ResearchConfig>();
  AddConfig<OffersConfig>();
  AddConfig<CameraConfig>();
  AddConfig<CargoConfig>();
  AddConfig<SegmentsConfig>();
  AddConfig<LandscapeConfig>();
  AddConfig<CharactersConfig>();
  AddConfig<GuiConfig>();
  AddConfig<HudConfig>();
  AddConfig<BoostsConfig>();
  AddConfig<DeveloperConfig>();
  AddConfig<MachinesConfig>();
  AddConfig<TrucksConfig>();
  AddConfig<TruckScreensConfig>();
  AddConfig<TrainConfig>();
  AddConfig<TrainScreensConfig>();
  AddConfig<SeaPortConfig>();
  AddConfig<SeaPortScreensConfig>();
  AddConfig<AirportConfig>();
  AddConfig<AirportScreensConfig>();
  AddConfig<BuildingsConfig>();
  AddConfig<BuildingScreensConfig>();
  AddConfig<TutorialConfig>();
  AddConfig<GoalRewardsConfig>();
  Bind<Celebrations>().To<Celebrations>().AsSingleton();
  AddConfig<QuestsConfig>();
  AddConfig<ShortTermContractsConfig>();
  AddConfig<ContractChallengeConfig>();
  AddConfig<SpecialEventsConfig>();
  AddConfig<DailyRewardsConfig>();
  AddConfig<SpecialEventQuestsConfig>();
  AddConfig<InAppConfig>();
  AddConfig<SubscriptionsConfig>();
  AddConfig<VideosConfig>();
  AddConfig<OneTimeOffersConfig>();
  AddConfig<ShopConfig>();
  AddConfig<BackendConfig>();
  AddConfig<SupportConfig>();
  AddConfig<CompensationConfig>();
  AddConfig<ChangeNameConfig>();
  AddConfig<AccountSignInConfig>();
  AddConfig<AnalyticsConfig>();
  AddConfig<AppRatingConfig>();
  AddConfig<NotificationsConfig>();

  // InSequence runs the commands one after another in the order written, and Once lets only the
  // first StartSessionSignal start them. The profile comes early because later steps read it,
  // AnalyticsController among them. RepairDatesCommand precedes
  // CalculateApplicationIdleTimeCommand, so idle time is worked out from repaired dates. The
  // playfield is set up before quests, contracts and events. AllowSavingCommand closes the chain;
  // a setup step added behind it would run with saving already allowed.
  OnSignal<StartSessionSignal>()
      .Run<InitializeAppRatingCommand, StartSubscriptionsCommand, InitializeInAppShopCommand>()
      .Run<LoadProfileCommand, InitializeDefinitionsCommand, InitializeItemsCommand,
           InjectAnalyticsWithPlayfieldDataCommand, StartCommand<AnalyticsController>, ReportGDPREvenetsCommand,
           InitializeLocalizationCommand, RepairDatesCommand, StartCommand<UnlockCriteriaController>,
           InitializeWatchAdsCommand, InitializeMediatorsCommand>()
      .Run<CreateViewCommand<CameraView>, InitializePlayfieldCommand, SwitchToGenericLocationCommand,
           CreateViewCommand<GUIManagerView>, InitializeUpdateControllerCommand, InitializeTimerControllerCommand,
           InitializeHudCommand, CheckIfAppLaunchedTroughNotificationCommand, StartSoundCommand,
           CreateUIOverlaysCommand>()
      .Run<CalculateApplicationIdleTimeCommand, StartTutorialCommand, ScheduleIdleGainsNotificationCommand,
           StartCommand<SuspendController>>()
      .Run<InitializeQuestsCommand, InitializeShortTermContractsCommand, InitializeContractChallengeCommand,
           InitializeSpecialEventCommand, InitializeSpecialEventQuestCommand, CheckNeedsConvertWorldmapCommand>()
      .Run<StartDeliveriesCommand, AllowSavingCommand>()
      .InSequence()
      .Once();

  // Bound without Once, unlike the session chain, so it answers each location switch.
  OnSignal<LocationSwitchedSignal>().Run<ChangeMusicCommand>();

  // The one binding made directly in this method that other contexts can reach; the ones above it
  // stay local unless a config decides otherwise.
  Bind<PlayFieldFacade>().To<PlayFieldFacade>().AsSingleton().CrossContext();
}

InitializationContext::InitializationContext(Scene& scene, Context& shared)
    : MVCSSConfigurableContext(scene, "InitializationContext", shared) {}

void InitializationContext::MapBindings() {
  AddConfig<InputConfig>();
  // The loading phase binds the Gui channel alone, so an injection keyed Camera or Playfield finds
  // no signal from this method.
  Bind<NewInputSignal>(ViewChannel::Gui).To<NewInputSignal>().AsSingleton();
  // Not a singleton, unlike its neighbours, so don't count on two users sharing one object or its
  // state.
  Bind<ConfigSandbox>().To<ConfigSandbox>();
  Bind<LoadingUpdateController>().To<LoadingUpdateController>().AsSingleton();
  // CrossContext lets code outside the loading phase use this same probe. The loading chain
  // initializes it before the ads and analytics commands.
  Bind<IInternetReachabilityProbe>().To<InternetReachabilityWrapper>().AsSingleton().CrossContext();
  RegisterComponents<LoadingScreenMV, GDPRPopup, LoadingNoticePopup, ForceUpdatePopup>();
  AddConfig<RemoteConfigurationConfig>();
  AddConfig<AnalyticsCompositeConfig>();
  AddConfig<GdprConfig>();
  AddConfig<AuthenticationConfig>();
  AddConfig<ProfileIOConfig>();

  // The views come first so that there is something to show while the rest runs.
  // InitializeLoadingUpdateControllerCommand precedes WaitFrameUpdateCommand, which waits for a
  // frame. CheckGdprViewedCommand stands before InitializeAdsCommand and
  // StartAnalyticsCompositeCommand; moved behind them, it would let both start before the check.
  // SetAdNetworkUserID follows the start of the ads.
  OnSignal<StartLoadingSequenceSignal>()
      .Run<CreateViewCommand<LoadingCameraView>, CreateViewCommand<LoadingGUIView>,
           InitializeLoadingUpdateControllerCommand, WaitFrameUpdateCommand, CheckOnlyInstanceCommand,
           CheckGdprViewedCommand, InitializeInternetReachabilityProbeCommand, InitializeAdsCommand,
           StartAnalyticsCompositeCommand, SetAdNetworkUserID, ProcessLoadingCommand, VerifyMinimumVersionCommand>()
      .InSequence()
      .Once();

  Bind<InitializationFacade>().To<InitializationFacade>().AsSingleton().CrossContext();
}

AppControlContext::AppControlContext(Scene& scene, Context& shared)
    : MVCSSConfigurableContext(scene, "AppControlContext", shared) {}

void AppControlContext::MapBindings() {
  AddConfig<ConfigurationConfig>();
  AddConfig<LocalizationConfig>();
  AddConfig<CanvasLayerConfig>();
  AddConfig<ItemsConfig>();
  AddConfig<SoundConfig>();
  Bind<ILeaderBoard>().To<LeaderboardMock>().AsSingleton().CrossContext();
  // Bound to itself and shared across contexts, so that whoever announces and whoever listens hold
  // the same signals. AnalyticsController, started in the playfield context, injects both this and
  // IAppSignals. A separate instance in each context would leave its listeners unheard.
  Bind<IAdsSignals>().To<IAdsSignals>().AsSingleton().CrossContext();
  Bind<IAdsController>().To<RewardedVideoNetworkAdapter>().AsSingleton().CrossContext();
  Bind<IAppSignals>().To<IAppSignals>().AsSingleton().CrossContext();
  // One instance serves both types. That matters because AppController installs a log hook in
  // Initialize and puts the earlier one back when destroyed; a second instance would stack another
  // hook and report its own first exception.
  Bind<IAppController, AppController>().To<AppController>().AsSingleton().CrossContext();
  // Starts the whole application, and Once keeps a repeated start signal from loading it again.
  OnSignal<ContextStartSignal>().Run<LoadApplicationCommand>().Once();
}
