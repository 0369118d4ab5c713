/*
 * Builds a game session around truck areas: the constructor combines real configurations with
 * input, frames, texts, shop listings and boosts that a test controls, and records the delivery
 * and drop signals. A test first fills the save through SaveArea, then calls Open, which starts
 * the session and points `area` and `view` at area 0. Truck, Slot, IsParked and Drop go through
 * those pointers, so they work only after Open. Time passes through Step, which Wait and TimeUntil
 * repeat.
 */
#pragma once
#include "app/Facades.h"
#include "configuration/catalogue/BookingConfig.h"
#include "economy/EconomyConfig.h"
#include "economy/EconomySignals.h"
#include "economy/IResourceProxy.h"
#include "economy/OfferControllerAdapter.h"
#include "engine/SkeletalPlayer.h"
#include "playfield/CharactersConfig.h"
#include "playfield/SegmentsFixture.h"
#include "playfield/camera/ICameraTransformationProvider.h"
#include "playfield/cargo/CargoConfig.h"
#include "playfield/cargo/CargoMono.h"
#include "playfield/cargo/ICargoManager.h"
#include "playfield/input/InputConfig.h"
#include "runtime/sound/ISound.h"
#include "runtime/timers/TimersConfig.h"
#include "segments/machines/CraneView.h"
#include "segments/machines/MachinesConfig.h"
#include "segments/trucks/TruckLoadingZoneSegmentViewMediator.h"
#include "segments/trucks/TrucksConfig.h"
#include "standins/Camera.h"
#include "standins/ChangedColumns.h"
#include "standins/Clips.h"
#include "standins/Frames.h"
#include "standins/Membership.h"
#include "standins/SpeedBoost.h"
#include "standins/Store.h"
#include "standins/Texts.h"
#include "standins/Tutorial.h"

// Tests real truck areas and their views with pinned prices and the real economy. Time runs in steps of 0.05 seconds.
class TrucksFixture : public SegmentsFixture {
 protected:
  static constexpr float step = 0.05f;

  TrucksFixture() {
    // Must come before the next line, which binds `sheets` to the same interface; fetched later,
    // `real` would no longer be the original dictionary.
    sheets.real = context.Get<ITruckSegmentConfigurationDictionary>();
    context.Bind<ITruckSegmentConfigurationDictionary>().ToValue(sheets);
    context.Bind<ITutorialManager>().ToValue(tutorial);
    context.Bind<IUpdateController>().ToValue(frames);
    context.Bind<IProfileController>().ToValue(profileController);
    context.Bind<ISoundClipPlayer>().ToValue(sounds);
    context.Bind<ICameraTransformationProvider, ICameraController>().ToValue(screen);
    context.Bind<Input>().ToValue(input);
    texts.Speak("English");
    context.Bind<ITexts>().ToValue(texts);
    context.AddConfig<InputConfig>();
    context.AddConfig<BookingConfig>();
    context.AddConfig<TimersConfig>();
    context.AddConfig<CharactersConfig>();
    context.AddConfig<CargoConfig>();
    context.AddConfig<NoShopConfig>();
    context.Bind<IInAppListingProvider>().ToValue(store);
    context.AddConfig<EconomyConfig>();
    context.AddConfig<OffersConfig>();
    context.AddConfig<MachinesConfig>();
    context.AddConfig<TrucksConfig>();
    context.Bind<ISpeedBoostManager>().ToValue<ISpeedBoostManager>(speedBoost);
    context.Bind<IRainbowBoostManager>().ToValue<IRainbowBoostManager>(rainbowBoost);
    RegisterComponents<SkeletalPlayer>();
    // Both listeners append in the order of the signals, so tests can check how often something
    // was paid as well as how much.
    connections +=
        context.Get<TruckDeliveryCompletedSignal>()->Add([this](const auto& paid) { deliveries.push_back(paid); });
    connections +=
        context.Get<TruckCargoPlacedManualSignal>()->Add([this](const auto& paid) { drops.push_back(paid); });
  }
  // The scene's objects go first, while the bound members below still exist; members are destroyed
  // only after this body has run.
  ~TrucksFixture() override {
    scene.Root().DestroyChildren();
    scene.FreeDestroyed();
  }

  // Returns the state inside `saved` itself, so a test can edit it before Open. The cast is
  // unchecked and relies on SaveTrucks leaving a truck area last in the list.
  TruckLoadingAreaPersistentState& SaveArea(int lanes) {
    SaveTrucks(1, lanes);
    return static_cast<TruckLoadingAreaPersistentState&>(*saved.playfieldSegmentStates.back());
  }
  // The default state is parked, yet after Open such a truck still drives in before it can be
  // loaded.
  static TruckState SavedTruck(CargoType cargoType, int cargoLevel = 0, int cargoFill = 0,
                               TruckModelState state = TruckModelState::LoadingZoneParked) {
    TruckState truck;
    truck.state = state;
    truck.cargoType = cargoType;
    truck.cargoLevel = cargoLevel;
    truck.cargoFill = cargoFill;
    return truck;
  }
  // Opens location 1 with the saved areas.
  void Open(PinnedColumns columns = {}) {
    columns.insert(columns.end(), firstYards.begin(), firstYards.end());
    context.Get<StartSessionSignal>()->Dispatch();
    StartSession(columns);
    // Both pointers refer to the current areas. After ProfileChanged replaces the areas, look them
    // up again with Area or View.
    area = &Area(0);
    view = &View(0);
  }
  // Searches by SegmentIndex, not by position in the list. Throws when no active truck area has
  // that index.
  TruckLoadingZoneSegmentViewMediator& View(int index) const {
    for (ISegmentViewMediator& shown : location->GetActiveSegments(SegmentType::TruckLoadingArea))
      if (shown.SegmentIndex() == index) return dynamic_cast<TruckLoadingZoneSegmentViewMediator&>(shown);
    throw std::logic_error("no such area");
  }
  TruckLoadingZoneSegment& Area(int index) const {
    return dynamic_cast<TruckLoadingZoneSegment&>(View(index).SegmentModel());
  }
  // Neither this nor Slot checks its index: a truck or lane that doesn't exist is undefined
  // behaviour, not a failed test.
  TruckModel& Truck(int index = 0) const { return *area->Trucks()[size_t(index)]; }
  TruckLoadingSlotView& Slot(int lane = 0) const { return *view->Lanes().SlotViews()[size_t(lane)]; }
  bool IsParked(int truck = 0) const { return Truck(truck).ModelState() == TruckModelState::LoadingZoneParked; }

  // Drops new cargo on the truck of a lane, as the player does. Returns false when the truck refuses it.
  bool Drop(CargoType cargoType, int lane = 0) {
    CargoMono* cargo = context.Get<ICargoManager>()->GetNewCargo(cargoType, 1, LocationType::Generic, false);
    cargo->PickUpStart(PickUpType::Player);
    const bool isTaken = Slot(lane).TryReceive(*cargo, DropType::Manual);
    // Ends the pick-up whether or not the truck took the cargo, so a refused drop doesn't leave it
    // in the player's hand.
    cargo->PickUpEnd();
    return isTaken;
  }
  // Returns the object that a finger at `place` would tap, or drop cargo on.
  SceneObject* Touched(Vector3 place) {
    input.screen = {1000, 1000};
    // The camera is made on the first call and reused. It belongs to the scene, so the destructor
    // removes it with the other objects. A place where nothing on the Dropable layer is hit gives
    // null.
    if (!camera) {
      SceneObject& stand = scene.Root().CreateChild("Camera");
      stand.SetPosition({0, 0, -50});
      camera = &stand.Add<Camera>();
    }
    return Picking::FirstHit(*camera, camera->WorldToScreen(place).Flat(), MaskOf(Layer::Dropable));
  }
  // Adds the difference to the present stock: with 300 in stock, SetMoney(0) adds -300.
  void SetMoney(int64_t amount) {
    IResourceProxy& resources = *context.Get<IResourceProxy>();
    context.Get<IEconomyController>()->AddMoney(amount - Money(), resources.SoftCurrency());
  }
  int64_t Money() {
    IResourceProxy& resources = *context.Get<IResourceProxy>();
    return resources.GetStockAmount(resources.SoftCurrency());
  }
  // Tries the first offer only. No offer, a refusal, or no answer before the call returns all give
  // false.
  bool BuyLane(TruckLoadingZoneSegment& buyer) {
    bool isBought = false;
    const auto offers = buyer.NextVehicleOffers();
    if (!offers.empty())
      buyer.LoadingArea().TryPurchaseLaneExpansion(*offers.front(), [&](bool bought) { isBought = bought; });
    return isBought;
  }

  void Step() {
    // The clocks move before anything is updated, so the code run below sees the time of the new
    // frame. Segments and location are updated before the scene takes its step.
    time.delta = time.unscaledDelta = step;
    time.seconds += step;
    time.realSeconds += step;
    segments->Update(step);
    location->Update(step);
    frames.frame.Dispatch(step);
    scene.Step(step);
  }
  void Wait(double seconds) {
    // Rounding matters: 0.05f is slightly more than 0.05, so 1 / step is just under 20 and cutting
    // it off would run 19 steps instead of 20.
    for (int steps = int(std::lround(seconds / step)); steps-- > 0;) Step();
  }
  // Runs the game until `holds` returns true, and returns the seconds. Gives up after a minute.
  template <class Condition>
  double TimeUntil(Condition holds) {
    // The condition is tested before the first step, so one that already holds gives 0. Giving up
    // gives about 60, which fails the tests' time checks of a few seconds.
    double seconds = 0;
    for (; seconds < 60 && !holds(); seconds += step) Step();
    return seconds;
  }

  ChangedColumns<TruckSegmentConfigType> sheets;
  Input input;
  StandInTutorial tutorial;
  StandInFrames frames;
  StandInProfileController profileController;
  StandInClips sounds;
  SheetTexts texts;
  StandInCamera screen;
  StandInListings store;
  StandInSpeedBoost<ISpeedBoostManager> speedBoost;
  StandInSpeedBoost<IRainbowBoostManager> rainbowBoost;
  Camera* camera = nullptr;
  TruckLoadingZoneSegment* area = nullptr;
  TruckLoadingZoneSegmentViewMediator* view = nullptr;
  std::vector<CargoDeliverySignalParameters> deliveries;
  std::vector<CargoDeliverySignalParameters> drops;
  // Declared last and so destroyed first, before `deliveries` and `drops`, which the constructor's
  // listeners write to.
  Connections connections;
};
