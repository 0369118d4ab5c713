#include "HudFixture.h"
#include "engine/Controls.h"
#include "gui/overlays/OverlayComingSoonSegmentMV.h"
#include "gui/overlays/SegmentLockOverlayMV.h"
#include "segments/train/TrainSignals.h"

namespace {

// A segment of any kind that has offers. Five vehicles complete it.
template <SegmentType Kind>
struct SegmentForSale final : SimpleSegment {
  SegmentForSale() : SimpleSegment(Kind) {}
  int VehiclesToComplete() const override { return 5; }
  std::vector<OfferDefinition*> NextVehicleOffers() const override {
    // Picks the first offer with exactly one charge, so the overlay has one offer item, or none if
    // the catalogue lacks such an offer. The definition stays the same after a purchase; what
    // changes is the item made from it.
    for (OfferDefinition* offer : catalogue->GetDefinitions<OfferDefinition>())
      if (offer->ChargeDefinitions().size() == 1) return {offer};
    return {};
  }
  Inject<IDefinitionManager> catalogue;
};

class OverlayTest : public HudFixture {
 protected:
  OverlayTest() {
    BindKinds<SegmentType::SalesOffice, SegmentType::Hotel, SegmentType::RestaurantBuilding, SegmentType::SeaPort,
              SegmentType::Park, SegmentType::Airport, SegmentType::Bank, SegmentType::ResearchLab>();
    RegisterComponents<TutorialPointerMV>();
    BindForSale<SegmentType::TruckLoadingArea, SegmentType::TrainStation>();
    SaveTrucks(1, 2);
    StartSession();
    context.Get<ILocalizationController>()->LoadLanguage(Language::English);
  }
  template <SegmentType... Kinds>
  void BindForSale() {
    (context.Bind<ISegment>(Kinds).To<SegmentForSale<Kinds>>(), ...);
    (context.Bind<ISegmentViewMediator>(Kinds).To<SimpleView>(), ...);
  }
  void Open(const char* name) {
    overlay = CanvasFactory::Build<CanvasMV>(scene.Root(), name, ScreenSpaceType::Camera);
    // Ends Open but not the test that called it, since ASSERT_TRUE returns from the function it
    // stands in.
    ASSERT_TRUE(overlay);
    Show();
  }
  void Show() {
    // Each round runs the game's frame, then the overlay's own update, then refreshes the canvases
    // with the result. The second round takes up what changed during the first.
    for (int i = 0; i < 2; ++i) {
      Frame();
      overlay->Update(0.01f);
      Canvas::RefreshAll(scene);
    }
  }
  SceneObject& At(const char* path) { return *overlay->GetCanvas()->Object().At(path); }
  SegmentLockContext& Lock() {
    // The cast isn't checked, so Lock is for overlays whose context is a SegmentLockContext. The
    // last test doesn't call it while the coming-soon sign is the overlay.
    return static_cast<SegmentLockContext&>(*ContextHolder::Of(overlay->GetCanvas()->Object()).GetContext());
  }
  std::unique_ptr<CanvasFacade<CanvasMV>> overlay;
};

TEST_F(OverlayTest, OffersAreHiddenUntilTheSegmentCanBeUnlocked) {
  Open("OverlayTruckSegmentLockMV");
  EXPECT_TRUE(Lock().OverlayEnabled);
  EXPECT_FALSE(Lock().SegmentCanBeUnlocked);
  EXPECT_FALSE(At("Lock/Lines/Offers").IsActive());
  EXPECT_TRUE(Lock().ConditionsDisplayEnabled && Lock().IsVehicleRequirement);
  EXPECT_EQ(Lock().CurrentCount, 2);
  EXPECT_EQ(Lock().RequiredCount, 5);
  EXPECT_TRUE(At("Lock/Lines/Head/Words/Vehicles").IsActive());
  EXPECT_FALSE(At("Lock/Lines/Head/Words/Buildings").IsActive());

  Find(SegmentType::TruckLoadingArea, 1).SetVehicles(5);
  Show();
  EXPECT_TRUE(Lock().SegmentCanBeUnlocked);
  EXPECT_FALSE(Lock().ConditionsDisplayEnabled);
  EXPECT_TRUE(At("Lock/Lines/Offers").IsActive());
  ASSERT_EQ(Lock().OfferItems.size(), 1u);
  SavePicture("OverlayUnlockable");

  // The lock stands over the middle of the area, and disappears when the area is unlocked.
  const ISegmentViewMediator& view = *query->GetFirstLocked(SegmentType::TruckLoadingArea, 1);
  // A view at x = 3 puts the lock at (3 + 2.6) * 100 = 560, with a tolerance of 1.
  EXPECT_NEAR(LayoutRect::Find(At("Lock"))->ScreenPosition().x, (view.Position().x + 2.5f + 0.1f) * 100, 1);
  Find(SegmentType::TruckLoadingArea, 1, 1).SetVehicles(1);
  Show();
  EXPECT_FALSE(Lock().OverlayEnabled);
  EXPECT_FALSE(At("Lock").IsActive());
  EXPECT_TRUE(Lock().OfferItems.empty());
}

TEST_F(OverlayTest, ATappedOfferOpensItsScreen) {
  Open("OverlayTrainSegmentLockMV");
  EXPECT_TRUE(Lock().ConditionsDisplayEnabled);
  EXPECT_FALSE(Lock().IsVehicleRequirement);
  EXPECT_EQ(Lock().CurrentCount, 0);
  EXPECT_EQ(Lock().RequiredCount, 1);  // the station needs one building, the restaurant

  const ISegment* opened = nullptr;
  OfferItems offers;
  Connection screen =
      context.Get<OpenTrainSegmentUnlockScreenSignal>()->Add([&](ISegment& segment, const OfferItems& chosen) {
        opened = &segment;
        offers = chosen;
      });
  Lock().FirstOfferItem->SelectOffer();
  EXPECT_EQ(opened, &Find(SegmentType::TrainStation, 1));
  ASSERT_EQ(offers.size(), 1u);
  EXPECT_EQ(offers[0], Lock().FirstOfferItem->model);

  // After a purchase there are new offers.
  offers[0]->state = OfferState::Booked;
  // There is no Show between this signal and the check: the overlay exchanges its offers while the
  // signal is handled.
  Send<ItemsStockChangedSignal>(std::vector<std::type_index>());
  EXPECT_NE(Lock().FirstOfferItem->model, offers[0]);

  // Another profile makes all segments anew, while the old offer is still on screen.
  opened = nullptr;
  segments->Initialize(saved.playfieldSegmentStates, segments->LayoutInstructions());
  // Until the next Show the item still belongs to a segment that Initialize has replaced, so the
  // tap must lead nowhere. Afterwards it leads to the new segment.
  Lock().FirstOfferItem->SelectOffer();
  EXPECT_FALSE(opened);
  Show();
  Lock().FirstOfferItem->SelectOffer();
  EXPECT_EQ(opened, &Find(SegmentType::TrainStation, 1));
}

TEST_F(OverlayTest, OnTheEventsLocationAHandShowsWhereToBegin) {
  const auto eventSegments = context.Get<ISegmentsController>(LocationType::Event);
  SegmentStates states;
  states.push_back(TruckLoadingAreaPersistentState::CreateFruitEventInitial());
  eventSegments->Initialize(states, BuildLayoutInstructions(LocationType::Event, true));
  // Five vehicles make the area unlockable before the overlay opens. The cast holds because
  // SegmentForSale derives from SimpleSegment.
  static_cast<SimpleSegment&>(*eventSegments->Segments().front()).SetVehicles(5);
  Switch(LocationType::Event, 0);
  Open("OverlayTruckSegmentLockMV");
  ASSERT_TRUE(Lock().SegmentCanBeUnlocked);
  const auto hand = [this] { return scene.Root().Find<TutorialPointerMV>(false); };
  EXPECT_FALSE(hand());  // without money there is nothing to tap
  economy.money = 1'000'000;
  Show();
  ASSERT_TRUE(hand());
  Lock().FirstOfferItem->SelectOffer();
  Show();
  // The hand goes once an offer has been selected, though the money is still there.
  EXPECT_FALSE(hand());
}

TEST_F(OverlayTest, AllIsReadableInAllLanguages) {
  static constexpr const char* canvases[] = {"OverlayTruckSegmentLockMV", "OverlayTrainSegmentLockMV",
                                             "OverlaySeaportSegmentLockMV", "OverlayAirportSegmentLockMV"};
  for (const Language language : {Language::English, Language::German, Language::Japanese}) {
    context.Get<ILocalizationController>()->LoadLanguage(language);
    std::vector<std::unique_ptr<CanvasFacade<CanvasMV>>> all;
    float x = 240;
    for (const char* name : canvases) {
      Open(name);
      Lock().OverlayEnabled = true;
      Lock().ConditionsDisplayEnabled = true;
      // x runs through 240, 720, 1200 and 1680, so the first two overlays show the wording for
      // vehicles and the last two that for buildings. The values are written after Open and just
      // the canvases are refreshed, whereas Show would also run the overlay's Update.
      Lock().IsVehicleRequirement = x < 960;
      Lock().CurrentCount = 12;
      Lock().RequiredCount = 20;
      Canvas::RefreshAll(scene);
      LayoutRect::Find(At("Lock"))->SetScreenPosition({x, 540});
      x += 480;
      for (Text* text : overlay->GetCanvas()->Object().FindAll<Text>(false))
        EXPECT_TRUE(text->Fits()) << ToName(language) << " " << name << ": " << text->text;
      // Keeps this overlay alive for the picture. Without the move, the assignment in the next
      // Open would destroy it.
      all.push_back(std::move(overlay));
    }
    overlay = CanvasFactory::Build<CanvasMV>(scene.Root(), "OverlayComingSoonSegmentMV", ScreenSpaceType::Camera);
    auto& sign = static_cast<OverlayComingSoonSegmentMV&>(*overlay->canvasMV);
    sign.OverlayEnabled = true;
    // The sign names its opener in a single text, so both a short and a different wording are
    // measured. The picture below shows the last one.
    for (const SegmentType opener : {SegmentType::Hotel, SegmentType::SeaPort}) {
      sign.OpenedBy = opener;
      Canvas::RefreshAll(scene);
      const auto shown = overlay->GetCanvas()->Object().FindAll<Text>(false);
      ASSERT_EQ(shown.size(), 1u);
      EXPECT_TRUE(shown.front()->Fits()) << shown.front()->text;
    }
    SavePicture("Overlays" + std::string(ToName(language)));
  }
}

}  // namespace
