/*
 * Shows a menu that exists just as an XML template and a set of bound values, and operates it like
 * a player would. The template is written into a copy of the assets, the contexts supply the
 * values and actions it names, and a signal opens the two together under the name "Office". Taps
 * then run actions that change the context, and the test reads the outcome from the scene.
 */
#include <fstream>

#include "Player.h"
#include "base/Log.h"
#include "engine/Controls.h"
#include "runtime/ScreenSignals.h"

namespace {

struct CrateContext : BindingContext {
  CrateContext(const std::string& name, int64_t price) : Name(this, "Name", name), Price(this, "Price", price) {}
  Property<std::string> Name;
  Property<int64_t> Price;
  Action Buy{this, "Buy"};
};

// `Crates` and `Close` are named by the template below. The other names are bound by the StatRow
// inside it, so renaming one here would cut its link without a compile error.
struct OfficeContext : BindingContext {
  Property<std::string> statName{this, "statName", "Speed"};
  Property<std::string> levelString{this, "levelString", "1 lvl"};
  Property<std::string> priceString{this, "priceString", "50"};
  Property<std::string> resourceSprite{this, "resourceSprite", "Currency_Soft"};
  Property<bool> canAffordPriceAndNotMaxedOut{this, "canAffordPriceAndNotMaxedOut", true};
  Property<bool> isMaxed{this, "isMaxed"};
  List<std::shared_ptr<CrateContext>> Crates{this, "Crates"};
  Action OnClicked{this, "OnClicked"};
  Action Close{this, "Close"};
};

// A player of a game with one more template among its assets.
class Office : public Player {
 public:
  // The base class has already started a game on the plain assets, so that one is closed before
  // another starts on the copy. `Restart` and `BeginAnew` would go back to the plain assets,
  // without the template.
  Office() : Player("office"), assets(TemporaryFolder("office-assets")) {
    Quit();
    // Leftovers of an earlier run would make the copy fail, as it doesn't overwrite files.
    std::filesystem::remove_all(assets);
    std::filesystem::copy("assets", assets, std::filesystem::copy_options::recursive);
    std::ofstream(std::filesystem::path(assets) / "GUI/Canvas Prefabs/Office.xml") << R"(<Canvas>
      <DefaultMV/>
      <Card name="Card" title="{@Segment_TruckLoadingArea}" close="{Close}">
        <StatRow name="Speed"/>
        <ScrollList name="List" height="300">
          <Repeater items="{Crates}"/>
          <ListRow title="{Name}">
            <PriceButton name="Buy" price="{Price|price}" command="{Buy}"/>
          </ListRow>
        </ScrollList>
      </Card></Canvas>)";
    game = std::make_unique<Game>(GameOptions{assets, data, true, 7});
    game->input.screen = screen;
  }
  // Runs before the base destructor, so the game is gone before its assets are deleted.
  ~Office() {
    game.reset();
    std::filesystem::remove_all(assets);
  }
  std::string assets;
};

// A menu needs no class of its own: a template and data are enough.
TEST(Menus, AreShownBoundTappedScrolledAndClosed) {
  Office player;
  ASSERT_TRUE(player.Arrive());
  const int errors = LoggedErrorCount();

  auto office = std::make_shared<OfficeContext>();
  std::string bought;
  std::vector<std::shared_ptr<CrateContext>> crates;
  for (const char* name : {"Bricks", "Wood", "Steel", "Corn", "Coffee", "Coal"}) {
    // The size is read before the crate is added, so prices run from 1500 for Bricks to 9000 for
    // Coal.
    crates.push_back(std::make_shared<CrateContext>(name, int64_t(crates.size() + 1) * 1500));
    crates.back()->Buy = [&bought, name] { bought += std::string(name) + " "; };
  }
  office->Crates = crates;
  office->OnClicked = [&] {
    office->levelString = std::string("2 lvl");
    office->isMaxed = true;
  };
  office->Close = [&] { player.Get<CloseUIScreenSignal>()->Dispatch("Office"); };
  player.Get<OpenUiScreenSignal>()->Dispatch("Office", office);
  player.Wait(0.6);

  const std::string content = "Office/Card/Window/Content/";
  const auto textOf = [&](const std::string& path) {
    SceneObject* object = player.See(content + path);
    return object ? object->Get<Text>()->text : "nothing";
  };
  EXPECT_EQ(textOf("Speed/Lines/Head/Texts/Level"), "1 lvl");
  ASSERT_TRUE(player.Tap(content + "Speed/Lines/Head/Buy"));
  player.Frame();
  EXPECT_EQ(textOf("Speed/Lines/Head/Texts/Level"), "2 lvl");
  EXPECT_FALSE(player.See(content + "Speed/Lines/Head/Buy"));
  EXPECT_TRUE(player.See(content + "Speed/Lines/Head/Max"));

  const std::string firstBuy = "List/Rows/ListRow/Line/Buy";
  const Vector2 finger = LayoutRect::Find(*player.See(content + firstBuy))->ScreenArea().Center();
  player.TapAt(finger);
  EXPECT_EQ(bought, "Bricks ");
  // The drag begins on the Buy button of Bricks but must not press it: "Bricks " may appear once
  // in `bought`. At the list's end the fifth of six rows, Coffee, lies 50 pixels below that point.
  player.Drag(finger, finger + Vector2{0, 400});
  player.Wait(1);
  player.TapAt(finger - Vector2{0, 50});
  EXPECT_EQ(bought, "Bricks Coffee ") << "the list was not scrolled to its end";
  player.Photograph("Menu");

  ASSERT_TRUE(player.Tap("Office/Card/Window/Head/Close"));
  player.Frame();
  EXPECT_FALSE(player.See("Office"));
  EXPECT_EQ(LoggedErrorCount(), errors);
}

}  // namespace
