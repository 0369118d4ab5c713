#pragma once
#include "app/developer/DeveloperConfig.h"
#include "app/developer/PopupDevMenuMV.h"
#include "architecture/items/OfferController.h"
#include "configuration/catalogue/BookingConfig.h"
#include "economy/MetricProxy.h"
#include "goals/contracts/ShortTermContractsProxy.h"
#include "goals/events/SpecialEventQuestsConfig.h"
#include "goals/quests/QuestsConfig.h"
#include "gui/GuiFixture.h"
#include "gui/hud/HudConfig.h"
#include "gui/hud/HudHandlers.h"
#include "gui/hud/HudMediator.h"
#include "gui/widgets/TutorialPoint.h"
#include "playfield/SegmentsFixture.h"
#include "playfield/cargo/CargoAssets.h"
#include "standins/Clips.h"
#include "standins/Economy.h"
#include "standins/IdleEconomy.h"
#include "standins/Membership.h"
#include "standins/Tutorial.h"

// Takes its definitions from the real catalogue, so catalogue must be set before the first call,
// and each name used here must exist in it. Stocks are always empty, and every location earns the
// soft currency.
struct StandInCurrencies final : IResourceProxy {
  IDefinitionManager* catalogue = nullptr;
  ResourceDefinition& Named(const char* name) const { return *catalogue->GetDefinition<ResourceDefinition>(name); }
  ResourceDefinition& SoftCurrency() const override { return Named("Currency.Soft"); }
  ResourceDefinition& HardCurrency() const override { return Named("Currency.Hard"); }
  ResourceDefinition& Breakthroughs() const override { return Named("Currency.Breakthroughs"); }
  ResourceDefinition& TropicalIslandCurrency() const override { return Named("Currency.TropicalIsland"); }
  int64_t GetStockAmount(const ResourceDefinition&) const override { return 0; }
  ResourceDefinition& GetLocationResourceDefinition() const override { return SoftCurrency(); }
  ResourceDefinition& GetLocationResourceDefinition(LocationType) const override { return SoftCurrency(); }
  // Two null pointers, in keeping with IsIdleCurrency, which answers false for everything.
  std::array<ResourceDefinition*, 2> GetIdleResourceDefinitions() const override { return {}; }
  bool IsIdleCurrency(const DefinitionBase*) const override { return false; }
  ResourceDefinition* GetResourceDefinitionFromReward(const RewardDefinition&) const override { return nullptr; }
};

// One object answers for boosters and idle income alike. Tests set the two fields, which then hold
// for every resource and amount.
struct StandInIncome final : StandInBoosters, StandInIdleEconomy {
  float perMinute = 0;
  int32_t remaining = 0;
  int32_t GetMinRemainingDuration(int64_t, const ResourceDefinition&) const override { return remaining; }
  float GetResourceGainPerIdleMinute(const ResourceDefinition&) const override { return perMinute; }
};

// A camera with 100 pixels for each unit, from the middle of the left edge. Records the segments that it should show.
struct StandInCameraController final : ICameraController {
  // Holds the calls in their order, repeated ones included. Just the overload with type and index
  // adds to it; the one that takes a mediator records nothing.
  std::vector<std::pair<SegmentType, int>> shown;
  void ShowSegment(SegmentType segmentType, int locationIndex) override {
    shown.emplace_back(segmentType, locationIndex);
  }
  void ShowSegment(const ISegmentViewMediator&) override {}
  void ShowCrane(Vector3) override {}
  void SetCoordinatesProvider(Camera&) override {}
  Vector3 CameraPosition() const override { return {}; }
  Vector3 ScreenToWorldSpace(Vector3 p) const override { return p * 0.01f; }
  // A point whose flat part is {3, 2} appears at {300, 740}.
  Vector2 WorldToScreenSpace(Vector3 p) const override { return p.Flat() * 100 + Vector2{0, 540}; }
  Vector3 ViewportToWorldSpace(Vector3 p) const override { return p; }
  Vector3 WorldSpaceToViewportSpace(Vector3 p) const override { return p; }
  Vector3 ViewportToScreenSpace(Vector3 p) const override { return p; }
};

// Has no covering phase: the callback runs before StartTransition returns, so its effects can be
// checked at once. It must not be empty, since calling an empty std::function throws.
struct StandInTransition final : IAnimatedTransitionMediator {
  void StartTransition(std::function<void()> whenCovered) override { whenCovered(); }
};

// Tests HUD, overlays and developer menu with a playfield of simple segments and the real catalogue.
class HudFixture : public SegmentsFixture {
 protected:
  HudFixture() {
    input.screen = {1920, 1080};
    // Has to come before anything asks for a currency, as Named follows this pointer without a
    // check.
    currencies.catalogue = catalogue.get();
    context.Bind<Input>().ToValue(input);
    context.Bind<IUISoundPlayer>().ToValue(sounds);
    context.Bind<IEconomyController>().ToValue(economy);
    context.Bind<ISoundClipPlayer>().ToValue(clips);
    context.Bind<IResourceProxy>().ToValue(currencies);
    // Both interfaces lead to the same object, so one change to income reaches the users of
    // either.
    context.Bind<IBoosterProxy, IIdleEconomyManager>().ToValue(income);
    context.Bind<ITutorialManager>().ToValue(tutorial);
    context.Bind<ISubscriptionsController>().ToValue(membership);
    context.Bind<ICameraController, ICameraTransformationProvider>().ToValue(camera);
    context.Bind<IUpdateController>().ToValue(frames);
    context.Bind<IAnimatedTransitionMediator>().ToValue(transition);
    context.Bind<IOfferController>().To<OfferController>().AsSingleton();
    context.Bind<ConfigSandbox>().To<ConfigSandbox>();
    context.Bind<IMetricProxy>().To<MetricProxy>().AsSingleton();
    context.Bind<WorldMapMenuProxy>().To<WorldMapMenuProxy>().AsSingleton();
    context.Bind<IShortTermContractsProxy>().To<ShortTermContractsProxy>().AsSingleton();
    context.AddConfig<BookingConfig>();
    context.AddConfig<CanvasLayerConfig>();
    context.AddConfig<TutorialPointsConfig>();
    context.AddConfig<HudConfig>();
    context.Bind<CargoAssetsConfigurationCollection>().To<CargoAssetsConfigurationCollection>().AsSingleton();
    context.AddConfig<QuestsConfig>();
    context.AddConfig<SpecialEventQuestsConfig>();
    context.AddConfig<DeveloperConfig>();
    // Connected here so that it is in place before StartHud runs the command. If the context were
    // of another type, the cast would leave hud null.
    opened = context.Get<OpenHudSignal>()->Add([this](std::string_view name, const ContextPointer& shown) {
      EXPECT_EQ(name, "HudMV");
      hud = std::dynamic_pointer_cast<HudContext>(shown);
      ++builds;
    });
  }
  ~HudFixture() override {
    scene.Root().DestroyChildren();
    scene.FreeDestroyed();
  }

  // Starts the HUD at the first location, which has two trucks.
  void StartHud() {
    // The trucks must be saved before Start, so that the playfield finds them when it starts, and
    // the HUD is initialized last, on a playfield that is already running.
    SaveTrucks(1, 2);
    Start();
    context.Make<InitializeHudCommand>()->Execute();
  }
  template <class S, class... Arguments>
  void Send(Arguments&&... arguments) {
    context.Get<S>()->Dispatch(std::forward<Arguments>(arguments)...);
  }

  // Uses the current screen size, so a test that changes input.screen gets its picture in that
  // size.
  void SavePicture(const std::string& name) { Photograph(scene, measures, input.screen, name); }

  Input input;
  StandInSounds sounds;
  StandInEconomy economy;
  StandInClips clips;
  StandInCurrencies currencies;
  StandInIncome income;
  StandInTutorial tutorial;
  StandInMembership membership;
  StandInCameraController camera;
  StandInFrames frames;
  StandInTransition transition;
  std::shared_ptr<HudContext> hud;
  // Counts every OpenHudSignal, so a test can tell a HUD that was built again from one that was
  // kept.
  int builds = 0;
  // Declared last and so destroyed first, ahead of hud and builds, which its listener writes to.
  Connection opened;
};
