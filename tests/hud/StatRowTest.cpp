/*
 * Checks a row that shows a stat with its level, price and two parameters, and the button that
 * buys the next level. The row is built from a small template. Bind gives it functions for price,
 * affordability and values; UpdateState uses them for a level and fills the strings that the tests
 * read. UpdateState has no effect before Bind, and ResetState makes the row report its strings
 * anew.
 */
#include "architecture/CanvasFactory.h"
#include "architecture/CanvasLayerConfig.h"
#include "architecture/items/Resources.h"
#include "engine/CanvasFixture.h"
#include "gui/widgets/StatUpgradeMV.h"
#include "standins/Location.h"

namespace {

struct StatRowScreenMV final : CanvasMV {
  void ModelUpdate(float) override {}
};

class StatRowTest : public CanvasFixture {
 protected:
  StatRowTest() {
    context.Bind<ILocationProxy>().ToValue(location);
    // The template below names these components as tags. Its two ParameterIndicatorMV set the
    // number of parameters that Initialize has to be given.
    RegisterComponents<StatRowScreenMV, StatUpgradeMV, ParameterIndicatorMV>();
    Template("StatRowScreenMV", R"(<Canvas><StatRowScreenMV/>
      <Card title="Stats" width="900"><StatRow name="Row"><StatUpgradeMV/>
        <ParameterRow><ParameterIndicatorMV/></ParameterRow><ParameterRow><ParameterIndicatorMV/></ParameterRow>
      </StatRow></Card></Canvas>)");
    texts.Speak("English");
    input.screen = {1920, 1080};
    GetScene();
    context.AddConfig<CanvasLayerConfig>();
    screen = CanvasFactory::Build<StatRowScreenMV>(scene->Root());
    row = scene->Root().Find<StatUpgradeMV>();
    parameters = scene->Root().FindAll<ParameterIndicatorMV>();
    gems.asset = "Currency_Hard";
  }
  void Bind(ParameterType type = ParameterType::Integer, std::function<double(int)> value = {}) {
    // The default gives 0, 1234.5 and 2469 for the levels 0, 1 and 2, so each step gains 1234.5.
    // The prices are 100.9, 201.8 and so on. isRich is read through this at each call, so a test
    // can change it after binding.
    if (!value) value = [](int level) { return 1234.5 * level; };
    row->Initialize({"Speed",
                     [this](int level) {
                       return StatUpgradeMV::Price{100.9 * (level + 1), &gems};
                     },
                     [this](int) { return isRich; }},
                    {{"Crane_Speed", type, value}, {"Idle_Gain", ParameterType::IdleCash, value}});
  }
  std::unique_ptr<CanvasFacade<StatRowScreenMV>> screen;
  StatUpgradeMV* row;
  std::vector<ParameterIndicatorMV*> parameters;
  StandInLocation location;
  ResourceDefinition gems{1};
  bool isRich = false;
};

TEST_F(StatRowTest, ShowsLevelPriceAndWhatTheNextLevelBrings) {
  row->UpdateState(0, 0, false);  // has no effect before the row is bound
  EXPECT_EQ(row->levelString.Get(), "");
  Bind();
  row->UpdateState(0, 0, false);
  EXPECT_EQ(row->statName.Get(), texts.GetText("Speed"));
  EXPECT_EQ(row->levelString.Get(), "1 lvl");
  EXPECT_EQ(row->priceString.Get(), "100");
  EXPECT_EQ(row->resourceSprite.Get(), "GUI/Pictures/Catalogue/Currency_Hard");
  EXPECT_EQ(row->affordabilityColor.Get().a, 0.5f);
  EXPECT_FALSE(row->canAffordPriceAndNotMaxedOut);
  EXPECT_EQ(parameters[0]->valueString.Get(), "0");
  // Integer values are rounded, 1234.5 to 1,235, whereas prices and cash are cut, as 100.9 to 100
  // above and 1234.5 to $1,234 below.
  EXPECT_EQ(parameters[0]->deltaString.Get(), "+1,235");
  EXPECT_TRUE(parameters[0]->hasDelta);

  isRich = true;
  row->UpdateState(0, 1, false);
  EXPECT_TRUE(row->canAffordPriceAndNotMaxedOut);
  EXPECT_EQ(parameters[1]->valueString.Get(), "$1,234");

  // At the top level the row has its full colour, the last price and gain, and no button.
  isRich = false;
  row->UpdateState(0, 2, true);
  EXPECT_EQ(row->affordabilityColor.Get().a, 1);
  EXPECT_FALSE(row->canAffordPriceAndNotMaxedOut);
  // Level 2 itself would cost 302.7. At the top the row looks one level back, so the price is
  // 201.8, cut to 201, and the gain is 2469 - 1234.5.
  EXPECT_EQ(row->priceString.Get(), "201");
  EXPECT_EQ(parameters[0]->deltaString.Get(), "+1,235");

  // After a reset all values are reported again, even if they are the same.
  int told = 0;
  // Leaves the top level first, so that the next, identical update has nothing new to report.
  row->UpdateState(0, 2, false);
  Connection level = row->levelString.Changed.Add([&] { ++told; });
  Connection price = row->priceString.Changed.Add([&] { ++told; });
  row->UpdateState(0, 2, false);
  EXPECT_EQ(told, 0);
  row->ResetState();
  row->UpdateState(0, 2, false);
  // One report each from the level and the price.
  EXPECT_EQ(told, 2);
  texts.Speak("German");
  // The level follows the language without another UpdateState.
  EXPECT_EQ(row->levelString.Get(), "Stufe 3");
}

TEST_F(StatRowTest, FormatsEachKindOfValue) {
  struct Case {
    ParameterType type;
    double value;
    const char* text;
  };
  constexpr double huge = 1e300;
  // Halves go up: 2.5 to 3 and 12.5 to 13. Hours are rounded to whole minutes before they are
  // split: 2.999 hours are 179.94 minutes, so 180 and 3:00, not 2:60. Cash loses its fraction, and
  // a value beyond int64_t stops at the largest one.
  const Case cases[] = {{ParameterType::Integer, 2.5, "3"},
                        {ParameterType::Seconds, 1234.5, "1234.50 sec"},
                        {ParameterType::Hours, 2.5, "2:30 h"},
                        {ParameterType::Hours, 3, "3:00 h"},
                        {ParameterType::Hours, 2.999, "3:00 h"},
                        {ParameterType::Cash, 1234.9, "$1,234"},
                        {ParameterType::CashPerSecond, 12, "$12/Sec"},
                        {ParameterType::Float, 1234.5, "1,234.50"},
                        {ParameterType::CargoMin, 12.4, "12/Min"},
                        {ParameterType::Percents, 12.5, "13%"},
                        {ParameterType::Integer, huge, "9,223,372,036,854,775,807"}};
  for (const Case& c : cases) {
    Bind(c.type, [&c](int) { return c.value; });
    row->ResetState();
    row->UpdateState(0, 0, false);
    EXPECT_EQ(parameters[0]->valueString.Get(), c.text);
    EXPECT_FALSE(parameters[0]->hasDelta);  // the next level has the same value
  }
  location.type = LocationType::Event;
  Bind(ParameterType::Cash, [](int) { return 12; });
  row->ResetState();
  row->UpdateState(0, 0, false);
  // At the event's location cash has no dollar sign.
  EXPECT_EQ(parameters[0]->valueString.Get(), "12");
}

TEST_F(StatRowTest, AnotherNumberOfParametersBindsNone) {
  row->Initialize({"Speed", [this](int) { return StatUpgradeMV::Price{1, &gems}; }, [](int) { return true; }}, {});
  row->UpdateState(0, 0, false);
  EXPECT_EQ(parameters[0]->valueString.Get(), "");
  EXPECT_EQ(errors,
            (std::vector<std::string>{"StatUpgradeMV: Can't bind parameters to indicator, arrays mismatch 2 and 0"}));
}

TEST_F(StatRowTest, TheButtonBuysOnlyWhatIsAffordable) {
  Bind();
  int clicks = 0;
  Connection clicked = row->OnClicked.Add([&] { ++clicks; });
  auto* button = scene->Root().Find<StatUpgradeMV>()->Object().Find<Button>();
  // The poor case comes first, so that the loop ends with an enabled button for the release below.
  for (const bool rich : {false, true}) {
    isRich = rich;
    row->UpdateState(0, 3, false);
    Step();
    EXPECT_EQ(button->enabled, rich);
  }
  button->Released(true);
  EXPECT_EQ(clicks, 1);

  // A hidden button stays hidden when levels can be bought again.
  row->isButtonHidden = true;
  // Going from maxed to not maxed would bring the button back, but isButtonHidden has to win.
  for (const bool maxed : {true, false}) row->UpdateState(0, 3, maxed);
  EXPECT_FALSE(button->IsActive());
}

}  // namespace
