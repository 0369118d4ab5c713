/*
 * Opens the settings, the loading indicator and the popups in turn, checks that their texts are
 * readable and saves pictures of them. A test starts the GUI and opens one thing, directly by its
 * signal or through LookAt; Look then goes through the languages and screen shapes while it stays
 * open. All of this works on the canvas in front, so what is tested must not be covered by another
 * one.
 */
#include "GuiFixture.h"
#include "architecture/items/Offers.h"
#include "standins/Catalogue.h"

namespace {

// Tests that everything that this module shows is readable, in several languages and on screens of several shapes.
class LookTest : public GuiFixture {
 protected:
  // Picks the shown canvas with the highest sorting order. Among equals the one listed last wins,
  // because of `>=`. Null if no canvas is shown.
  Canvas* FrontCanvas() {
    Canvas* front = nullptr;
    for (Component* listed : scene->Listed<Canvas>()) {
      auto* canvas = static_cast<Canvas*>(listed);
      if (!canvas->IsGone() && canvas->enabled && canvas->IsActive() &&
          (!front || canvas->sortingOrder >= front->sortingOrder))
        front = canvas;
    }
    return front;
  }
  void Look(const std::string& name) {
    for (Language language : {Language::English, Language::German, Language::Japanese, Language::Russian})
      for (const Vector2 screen : {Vector2{1920, 1080}, Vector2{1440, 1080}, Vector2{1600, 720}}) {
        localization.LoadLanguage(language);
        input.screen = screen;
        // Gives the layout 0.24 seconds to settle after each change. Four languages on three
        // screens take 2.88 seconds in all, during which the popup must stay open.
        for (int i = 0; i < 12; ++i) Frame();
        // The width is enough to keep the pictures apart, as the three screens differ in it; two
        // of them share the height.
        const std::string where = name + std::string(ToName(language)) + std::to_string(int(screen.x));
        ExpectReadable(*FrontCanvas(), where);
        SavePicture(where);
      }
    EXPECT_TRUE(errors.empty()) << name << ": " << errors.front();
  }
  template <class Popup>
  void LookAt(std::any parameters = {}) {
    Send<CreatePopupSignal>(PopupParameters<Popup>(std::move(parameters), 1));
    Frame();
    // Leaves LookAt when the popup is missing, so that no other canvas is examined in its place.
    ASSERT_TRUE(IsShown<Popup>());
    Look(std::string(NameOf<Popup>()));
  }
};

TEST_F(LookTest, Settings) {
  StartGui();
  // Set before the screen opens, so that they apply when it is built.
  settings.developmentBuild = true;
  controls.values[ControlTypes::AuthenticationGoogleEnabled] = 1;
  Send<OpenSettingsScreenSignal>();
  Look("Settings");
}

TEST_F(LookTest, LoadingIndicator) {
  StartGui();
  Send<OpenLoadingIndicatorScreenSignal>(100.f);
  Look("LoadingIndicator");
}

TEST_F(LookTest, Quit) {
  StartGui();
  LookAt<PopupQuitApplicationMV>();
}
TEST_F(LookTest, Reset) {
  StartGui();
  LookAt<PopupResetProgressMV>();
}
TEST_F(LookTest, DiskFull) {
  StartGui();
  LookAt<PopupDiskFull>();
}
TEST_F(LookTest, Rating) {
  StartGui();
  LookAt<PopupRateAppMV>();
}
TEST_F(LookTest, Survey) {
  StartGui();
  LookAt<PopupSurveyMV>();
}
TEST_F(LookTest, Video) {
  StartGui();
  // The test ends before the video does, so it passes no callback.
  LookAt<PopupAdPlaceholderMV>(PopupAdPlaceholderMV::PopupAdPlaceholderParameter{30, nullptr});
}
TEST_F(LookTest, Store) {
  StandInCatalogue catalogue;
  auto& gems = catalogue.Define<OfferDefinition>();
  // The same identifier as that of the product below, which links the product to this offer. The
  // catalogue has to be loaded before the dialog opens.
  gems.paymentIdentifier = "tollbrook.currency.hc05";
  gems.localizationTag = gems.asset = "Package.HardCurrency05";
  context.Get<IDefinitionManager>()->Initialize(catalogue);
  StartGui();
  StoreProduct product{"tollbrook.currency.hc05"};
  product.localizedPriceText = "$49.99";
  LookAt<StoreDialogMV>(StoreDialogMV::Question{product, nullptr});
}

}  // namespace
