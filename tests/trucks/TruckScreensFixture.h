#pragma once
#include "app/Facades.h"
#include "configuration/catalogue/BookingConfig.h"
#include "economy/EconomyConfig.h"
#include "economy/EconomySignals.h"
#include "economy/IResourceProxy.h"
#include "economy/OfferControllerAdapter.h"
#include "gui/GuiFixture.h"
#include "gui/overlays/LanePurchaseButtonOverlayMV.h"
#include "gui/widgets/StatUpgradeMV.h"
#include "gui/widgets/TutorialPoint.h"
#include "playfield/CharactersConfig.h"
#include "playfield/SegmentsFixture.h"
#include "playfield/cargo/CargoConfig.h"
#include "runtime/timers/TimerController.h"
#include "runtime/timers/TimersConfig.h"
#include "segments/machines/ConveyorManager.h"
#include "segments/machines/CraneModel.h"
#include "segments/trucks/TruckLoadingZoneSegment.h"
#include "segments/trucks/screens/TruckScreensConfig.h"
#include "standins/Authentication.h"
#include "standins/IdleEconomy.h"
#include "standins/Membership.h"
#include "standins/SpeedBoost.h"
#include "standins/Store.h"
#include "standins/Tutorial.h"
#include "standins/Videos.h"

// Tests the screens of a real truck area, with the real economy.
class TruckScreensFixture : public SegmentsFixture {
 protected:
  TruckScreensFixture() {
    input.screen = {1920, 1080};
    localization.sheet = &texts;
    localization.LoadLanguage(Language::English);
    context.Bind<Input>().ToValue(input);
    context.Bind<ITexts>().ToValue(texts);
    context.Bind<ILocalizationController>().ToValue(localization);
    context.Bind<IUISoundPlayer>().ToValue(sounds);
    context.Bind<IAppController, IAppRatingController>().ToValue(application);
    context.Bind<IProfileController>().ToValue(profileController);
    context.Bind<IGdprService, IAdConfiguration>().ToValue(various);
    context.Bind<IAuthenticationController>().ToValue(authentication);
    context.Bind<ICameraTransformationProvider>().ToValue(camera);
    context.Bind<IUpdateController>().ToValue(frames);
    context.Bind<ITutorialManager>().ToValue(tutorial);
    context.Bind<IAdsController, ISkipAdsController, ISkipAdsProxy>().ToValue(videos);
    context.AddConfig<BookingConfig>();
    context.AddConfig<TimersConfig>();
    context.AddConfig<CharactersConfig>();
    context.AddConfig<CargoConfig>();
    context.AddConfig<NoShopConfig>();
    context.Bind<IInAppListingProvider>().ToValue(store);
    context.AddConfig<EconomyConfig>();
    context.Bind<IIdleEconomyManager>().ToValue(idleEconomy);
    context.Bind<ISpeedBoostManager>().ToValue<ISpeedBoostManager>(speedBoost);
    context.Bind<IRainbowBoostManager>().ToValue<IRainbowBoostManager>(rainbowBoost);
    context.AddConfig<OffersConfig>();
    context.AddConfig<AnimationConfig>();
    context.AddConfig<CanvasLayerConfig>();
    context.AddConfig<TutorialPointsConfig>();
    context.AddConfig<GuiConfig>();
    context.AddConfig<TruckScreensConfig>();
    RegisterComponents<StatUpgradeMV, ParameterIndicatorMV, LanePurchaseButtonOverlayMV>();
    context.Bind<ICraneModel>().To<CraneModel>();
    context.Bind<IConveyorManager>().To<ConveyorManager>();
    context.Bind<TruckLoadingAreaManager>().To<TruckLoadingAreaManager>();
    context.Bind<TruckManager>().To<TruckManager>();
    context.Bind<DroneManager>().To<DroneManager>();
    // Turns an exception from a command into a test failure that names the command, so the cause
    // shows up in the test's output.
    context.commandFailed = [](std::string_view command, const std::exception& failure) {
      ADD_FAILURE() << command << ": " << failure.what();
    };
  }
  ~TruckScreensFixture() override {
    scene.Root().DestroyChildren();
    scene.FreeDestroyed();
  }

  // Starts at the first location, whose truck area has `lanes` lanes.
  void StartTrucks(int lanes) {
    // Screens open only from their step of the tutorial on. With the tutorial completed, none is
    // held back.
    saved.tutorialState = TutorialState::Completed;
    SaveTrucks(1, lanes);
    BindAllKinds();
    context.Bind<ISegment>(SegmentType::TruckLoadingArea).To<TruckLoadingZoneSegment>();
    context.Get<StartSessionSignal>()->Dispatch();
    StartSession(firstYards);
    context.Get<TimerController>()->Initialize();
    Switch(LocationType::Generic, 1);
    economy = context.Get<IEconomyController>();
    resources = context.Get<IResourceProxy>();
    soft = &resources->SoftCurrency();
    scene.Root().CreateChild("GUIManagerView").Add<GUIManagerView>();
    Step();
    area = dynamic_cast<TruckLoadingZoneSegment*>(query->TruckSegments(1).First());
    ASSERT_TRUE(area);
  }
  int64_t Money() const { return resources->GetStockAmount(*soft); }
  // The economy takes differences, not totals: with 1,500 in stock and 1,000 wanted, this adds
  // -500.
  void SetMoney(int64_t amount) { economy->AddMoney(amount - Money(), *soft); }

  // Runs a frame.
  void Step(Touch touch = {}, std::vector<Key> keys = {}) {
    Frame();
    frames.frame.Dispatch(0.02f);
    state.Set(touch, 0, 0.02f, std::move(keys));
    context.Get<NewInputSignal>(ViewChannel::Gui)->Dispatch(state);
    scene.FreeDestroyed();
    Canvas::RefreshAll(scene);
  }
  void Tap(const SceneObject* control) {
    ASSERT_TRUE(control);
    // 13 frames of 0.02 s make 0.26 s. The position is read only after them, since the control may
    // still be moving until then.
    for (int i = 0; i < 13; ++i) Step();  // the player sees the control first: hasty taps don't count
    const Vector2 at = LayoutRect::Find(*control)->ScreenArea().Center();
    state = {};  // forgets the last tap, so that this one isn't the second of a double tap
    Step({at, TouchPhase::Began});
    Step({at, TouchPhase::Ended});
    Step({at, TouchPhase::Canceled});
  }
  // Aims at the centre of the marked object. If the mark is on a panel, a button inside it may lie
  // elsewhere.
  void Tap(TutorialPointType point) { Tap(context.Get<ITutorialPointProvider>()->GetTransform(point)); }
  bool Has(TutorialPointType point) { return context.Get<ITutorialPointProvider>()->IsPointAvailable(point); }

  // Returns the view model of a screen, or nullptr if the screen isn't open.
  template <class MV>
  MV* Shown() {
    MV* model = scene.Root().Find<MV>(false);
    // A closed screen can remain in the scene as an inactive object, so finding its model isn't
    // enough.
    return model && model->IsActive() ? model : nullptr;
  }
  template <class S, class... Arguments>
  void Send(Arguments&&... arguments) {
    context.Get<S>()->Dispatch(std::forward<Arguments>(arguments)...);
  }

  // Expects that no text is cut off and no button is off the screen, in several languages and on screens of several
  // shapes.
  void ExpectReadable(const std::string& name, const std::function<void()>& open) {
    for (const Language language : {Language::English, Language::German, Language::Japanese})
      for (const Vector2 screen : {Vector2{1920, 1080}, Vector2{1440, 1080}, Vector2{1600, 720}}) {
        localization.LoadLanguage(language);
        input.screen = screen;
        open();
        for (int i = 0; i < 20; ++i) Step();
        // The width alone tells the screens apart, as no two share it, so each pass gets a name of
        // its own for its messages and its picture.
        const std::string place = name + std::string(ToName(language)) + std::to_string(int(screen.x));
        for (Text* text : scene.Root().FindAll<Text>(false))
          EXPECT_TRUE(text->Fits()) << place << ": \"" << text->text << "\" is cut off";
        for (Button* button : scene.Root().FindAll<Button>(false)) {
          const Rectangle shown = button->Rect().ScreenArea();
          EXPECT_TRUE(shown.x >= 0 && shown.y >= 0 && shown.Right() <= screen.x && shown.Top() <= screen.y)
              << place << ": " << button->Object().name << " is not on the screen";
        }
        Photograph(scene, measures, screen, place);
      }
  }

  SheetTexts texts;
  Input input;
  StandInLocalization localization;
  StandInSounds sounds;
  StandInApplication application;
  StandInTutorial tutorial{saved.tutorialState};
  StandInProfileController profileController;
  StandInSettings various;
  StandInAuthentication authentication;
  StandInCamera camera;
  StandInVideos videos;
  StandInFrames frames;
  IInputStateTrucks state;
  std::shared_ptr<IEconomyController> economy;
  std::shared_ptr<IResourceProxy> resources;
  ResourceDefinition* soft = nullptr;
  // Not owned. A changed profile replaces the area, and a test that goes on after that has to look
  // it up again.
  TruckLoadingZoneSegment* area = nullptr;
  Connections connections;
  StandInIdleEconomy idleEconomy;
  StandInListings store;
  StandInSpeedBoost<ISpeedBoostManager> speedBoost;
  StandInSpeedBoost<IRainbowBoostManager> rainbowBoost;
};
