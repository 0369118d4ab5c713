/*
 * Opens the real purchase popups in a running interface and answers them by button, by Escape or
 * by a change of profile. SetUp builds a small catalogue by hand and starts the interface; Ask
 * sends a request and runs a frame, and Press taps a button. The callback from Note collects the
 * replies in `answers`, where a missing or repeated reply shows up as a wrong string. The last
 * test goes through languages and screen sizes to check that the texts can be read.
 */
#include "architecture/items/OfferController.h"
#include "economy/EconomyMediator.h"
#include "economy/ResourceProxy.h"
#include "gui/GuiFixture.h"
#include "standins/Catalogue.h"
#include "standins/Location.h"

namespace {

// Tests purchase questions as the player sees and answers them.
class PromptsTest : public GuiFixture, StandInCatalogue {
 protected:
  // The order matters: the definitions must exist before the definition manager reads them from
  // this object, and the item manager is initialized from the definition manager.
  void SetUp() override {
    auto& soft = Define<ResourceDefinition>("Currency.Soft", "Currency_Soft");
    hard = &Define<ResourceDefinition>("Currency.Hard", "Currency_Hard");
    auto& breakthroughs = Define<ResourceDefinition>("Currency.Breakthroughs", "Currency_Breakthroughs");
    auto& booster = Define<EntityDefinition>("Booster.MegaDoubler", "Booster_Income");
    DefineComponent<CategoryComponentDefinition>(booster);
    DefineComponent<TimerComponentDefinition>(booster).duration = 14400;
    auto& effect = DefineComponent<BoosterComponentDefinition>(booster);
    effect.boostFactor = 2;
    effect.boostedResources = {&soft};
    crane = &DefineOffer(Define<EntityDefinition>("Crane", ""), hard, 25);
    doubler = &DefineOffer(booster, hard, 120);
    freeDoubler = &DefineOffer(booster, nullptr, 0);
    breakthrough = &DefineOffer(breakthroughs, hard, 1250);
    breakthrough->asset = "Package.Breakthrough03";
    breakthrough->offeredAmount = 25;

    context.Bind<ILocationMediator>().ToValue(location);
    context.Bind<IResourceProxy>().To<ResourceProxy>().AsSingleton();
    context.Bind<EconomyMediator>().To<EconomyMediator>().AsSingleton();
    context.Get<IDefinitionManager>()->Initialize(*this);
    context.Get<IItemManager>()->Initialize(*context.Get<IDefinitionManager>(), *this);
    // The result is not used; the call makes sure that the mediator exists before the first
    // request is sent.
    context.Get<EconomyMediator>();
    StartGui();
  }
  template <class T>
  T& Define(std::string name, std::string asset) {
    T& definition = StandInCatalogue::Define<T>(std::move(name));
    definition.asset = definition.localizationTag = std::move(asset);
    return definition;
  }
  // A null currency makes a free offer: it gets no charge at all, and `price` is ignored.
  OfferDefinition& DefineOffer(DefinitionBase& offered, ResourceDefinition* currency, int64_t price) {
    auto& offer = Define<OfferDefinition>("Offer", "");
    offer.offeredDefinition = &offered;
    offer.offeredAmount = 1;
    if (!currency) return offer;
    offer.chargeDefinitionIds = {DefineCharge(currency, price).id};
    return offer;
  }

  // Appends rather than assigns, so two replies to one question would read "yes yes " and fail the
  // comparison.
  ConfirmationCallback Note() {
    return [this](bool confirmed) { answers += confirmed ? "yes " : "no "; };
  }
  void Ask(OfferDefinition& offer) {
    Send<OpenUseResourcePopupSignal>(context.Get<OfferController>()->CreateSingle(&offer, 1, 1, 0), Note());
    Frame();
  }
  void Ask(int64_t amount) {
    Send<OpenUseResourceNonOfferPopupSignal>(amount, hard, Note());
    Frame();
  }
  void Press(const char* button) {
    // Half a second passes before the button is looked up and tapped.
    Frames(0.5f);
    Tap(On<PopupDefaultMV>(button));
  }

  StandInLocation location;
  std::vector<std::unique_ptr<DefinitionBase>> definitions;
  ResourceDefinition* hard = nullptr;
  OfferDefinition* crane = nullptr;
  OfferDefinition* doubler = nullptr;
  OfferDefinition* freeDoubler = nullptr;
  OfferDefinition* breakthrough = nullptr;
  std::string answers;
};

TEST_F(PromptsTest, EachIsAnsweredOnceByTheButtonThatThePlayerTaps) {
  for (OfferDefinition* offer : {crane, doubler, breakthrough}) {
    for (const char* button : {"Accept", "Decline", "Close"}) {
      Ask(*offer);
      EXPECT_EQ(answers, "");
      Press(button);
      // The exchange empties `answers`, so each of the nine rounds sees its own reply only.
      EXPECT_EQ(std::exchange(answers, {}), button == std::string("Accept") ? "yes " : "no ");
      EXPECT_FALSE(IsShown<PopupDefaultMV>());
    }
  }
  // A free offer is accepted with a button of its own, "AcceptFree".
  Ask(*freeDoubler);
  Press("AcceptFree");
  Ask(30);
  Press("Accept");
  Ask(30);
  Frame({}, {Key::Escape});
  Ask(30);
  PlayerProfile another;
  profileSignals.ProfileChanged.Dispatch(another);  // the offer belonged to the old profile
  // This tap must not turn into a yes: the fourth question ends with the last "no " of the
  // expected string.
  Press("Accept");
  EXPECT_EQ(answers, "yes yes no no ");
  EXPECT_TRUE(errors.empty()) << errors.front();
}

TEST_F(PromptsTest, TwoAtATimeAnswerTheirOwnRequesters) {
  std::string heard;
  // Both requests are sent before a frame runs, so the second one is waiting while the first is
  // answered. Only a yes is written down, and "second " alone proves that the Decline went to the
  // first requester.
  for (const char* name : {"first ", "second "})
    Send<OpenUseResourceNonOfferPopupSignal>(5, hard, [&heard, name](bool confirmed) {
      if (confirmed) heard += name;
    });
  Frame();
  Press("Decline");
  Frame();
  Press("Accept");
  EXPECT_EQ(heard, "second ");
}

TEST_F(PromptsTest, CanBeRead) {
  // Language and screen change while the popup stays open, so the open popup itself has to adapt.
  // Each prompt gives twelve pictures, and their names stay distinct because the three widths
  // differ.
  const auto look = [this](const std::string& name) {
    for (Language language : {Language::English, Language::German, Language::Japanese, Language::Russian})
      for (const Vector2 screen : {Vector2{1920, 1080}, Vector2{1440, 1080}, Vector2{1600, 720}}) {
        localization.LoadLanguage(language);
        input.screen = screen;
        Frames(1);
        const std::string where = name + std::string(ToName(language)) + std::to_string(int(screen.x));
        ExpectReadable(*scene->Root().Find<PopupDefaultMV>()->Object().Get<Canvas>(), where);
        SavePicture(where);
      }
    // Restores the usual screen and closes the popup, so that the next Ask starts without the old
    // one.
    input.screen = {1920, 1080};
    Frame({}, {Key::Escape});
  };
  Ask(*crane);
  look("SpendForOffer");
  Ask(*doubler);
  look("SpendForBooster");
  Ask(*freeDoubler);
  look("SpendNothing");
  Ask(*breakthrough);
  look("SpendForBreakthrough");
  Ask(1'234'567);
  look("SpendAmount");
  EXPECT_TRUE(errors.empty()) << errors.front();
}

}  // namespace
