/*
 * Opens the HUD from contexts filled by hand and checks what is drawn. FullHud makes the context,
 * and the tests send it with OpenHudSignal after StartGui. One test keeps that HUD open through
 * nine pairs of language and screen size, measures its canvases and saves a picture of each pair.
 * The other changes boost values in the shared context and looks for the objects by name after a
 * frame.
 */
#include "goals/challenge/HudContractChallengeHandler.h"
#include "goals/contracts/HudShortTermContractHandler.h"
#include "gui/GuiFixture.h"
#include "gui/hud/HudContexts.h"
#include "gui/hud/SubscriptionButtonSpriteABSelector.h"

namespace {

struct HudPicturesTest : GuiFixture {
  HudPicturesTest() {
    soft.asset = "Currency_Soft";
    hard.asset = "Currency_Hard";
    RegisterComponents<SubscriptionButtonSpriteABSelector>();
  }
  // Returns a HUD that shows all its elements at once, with long numbers.
  std::shared_ptr<HudContext> FullHud() {
    auto hud = std::make_shared<HudContext>();
    auto balances = std::make_shared<HudCurrencyIndicatorsContext>();
    balances->MainCurrency = std::make_shared<ResourceItemContext>(soft);
    balances->HardCurrency = std::make_shared<ResourceItemContext>(hard);
    balances->ShownStock = 123456789;
    balances->HardCurrency->StockAmount = 12345;
    balances->IdleCashAmount = 98765432;
    balances->BoostFactor = 12;
    balances->BoostDuration = 86399;
    hud->CurrencyIndicators = balances;
    hud->Shop = std::make_shared<HudShopContext>();
    hud->Settings = std::make_shared<HudSettingsContext>();
    hud->DailyReward = std::make_shared<HudDailyRewardContext>();
    hud->Research = std::make_shared<HudResearchContext>();
    hud->BoostMenu = std::make_shared<HudBoostMenuContext>();
    hud->WorldMap = std::make_shared<HudWorldmapContext>();
    hud->WorldMap->IsWorldMapEventActive = true;
    hud->Navigation = std::make_shared<HudNavigationContext>();
    hud->Navigation->IsTrucksSegmentAvailable = true;
    const auto contract = std::make_shared<HudShortTermContractContext>();
    contract->IsRunning = contract->IsPanelActive = true;
    contract->CurrentAmount = 118;
    contract->RequiredAmount = 120;
    contract->CargoSprite = "Icons/Crate";
    hud->ShortTermContract = contract;
    const auto challenge = std::make_shared<HudContractChallengeContext>();
    challenge->IsEventActive = challenge->IsFirstTimeOpen = challenge->ToggleBoostedPoint = true;
    // One second short of 48 hours (2 * 86400 - 1), so a countdown has large digits in each place,
    // such as 47:59:59.
    challenge->TotalTimeLeftInSeconds = 172'799;
    challenge->NormalPoints = 120;
    challenge->BoostedPoints = 240;
    hud->ContractChallenge = challenge;
    return hud;
  }
  ResourceDefinition soft{1};
  ResourceDefinition hard{2};
};

TEST_F(HudPicturesTest, AllIsReadableInAllShapesAndLanguages) {
  StartGui();
  Send<OpenHudSignal>("HudMV", FullHud());
  for (const Language language : {Language::English, Language::German, Language::Japanese})
    for (const Vector2 screen : {Vector2{1920, 1080}, Vector2{1440, 1080}, Vector2{1600, 720}}) {
      localization.LoadLanguage(language);
      input.screen = screen;
      // The HUD isn't reopened between the rounds, so frames have to run before the new language
      // and size are measured.
      for (int i = 0; i < 3; ++i) Frame();
      // The width alone tells the three shapes apart, since 1920, 1440 and 1600 differ. Two shapes
      // of the same width would share a name.
      const std::string name = "Hud" + std::string(ToName(language)) + std::to_string(int(screen.x));
      for (auto* canvas : scene->Root().FindAll<Canvas>(false)) ExpectReadable(*canvas, name);
      SavePicture(name);
    }
  // The streamed part is evaluated only if the check fails, so front() isn't called on an empty
  // list.
  EXPECT_TRUE(errors.empty()) << errors.front();
}

TEST_F(HudPicturesTest, ABoostIsShownWithoutIdleIncome) {
  StartGui();
  const auto hud = FullHud();
  hud->CurrencyIndicators->IdleCashAmount = 0;
  Send<OpenHudSignal>("HudMV", hud);
  Frame();
  const auto isShown = [this](std::string_view name) { return FindNamed(scene->Root(), name) != nullptr; };
  EXPECT_TRUE(isShown("Boost"));
  EXPECT_FALSE(isShown("Idle"));
  // The context is shared with the open HUD, so a changed field shows after the next frame without
  // another signal.
  hud->CurrencyIndicators->BoostFactor = 0;
  Frame();
  EXPECT_FALSE(isShown("Boost"));
}

}  // namespace
