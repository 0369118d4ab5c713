#include "CanvasFixture.h"

namespace {

enum class TestState { None, OK, Booked };

struct DefinitionBaseContext : BindingContext {
  Property<std::string> Asset{this, "Asset"};
};
struct BoosterContext : DefinitionBaseContext {
  Property<float> BoostFactor{this, "BoostFactor"};
};
struct OfferContext : BindingContext {
  Property<std::shared_ptr<DefinitionBaseContext>> Definition{this, "Definition"};
  Property<int64_t> Price{this, "Price"};
  Property<TestState> State{this, "State"};
  Action SelectOffer{this, "SelectOffer"};
};
struct ScreenContext : BindingContext {
  Property<std::string> Title{this, "Title"};
  Property<std::shared_ptr<OfferContext>> Offer{this, "Offer"};
  List<std::shared_ptr<OfferContext>> Offers{this, "Offers"};
  List<int32_t> Days{this, "Days"};
  Trigger Collected{this, "Collected"};
};

class BindingTest : public CanvasFixture {
 protected:
  // Returns the text at a path, or "-" if it is hidden.
  std::string Shown(Canvas& canvas, const char* path) {
    SceneObject* object = canvas.Object().At(path);
    if (!object || !object->IsActive()) return "-";
    return object->Get<Text>()->text;
  }
};

TEST_F(BindingTest, ExpressionsFollowTheirMembers) {
  Template("Expressions", R"(<Canvas>
    <Text name="Price" text="{Price|price}"/>
    <Text name="Around" text="x {Price} of {Definition.Asset}"/>
    <Text name="Localized" text="{@Level Price, Price|number}"/>
    <Text name="Converted" text="{@Level Price|number, Price}"/>
    <Text name="Key" text="{Definition.Asset|localized}"/>
    <Text name="Filled" text="{Definition.Asset|fill Price}"/>
    <Text name="Choice" text="{State|pick OK=yes, 2=no, =none}"/>
    <Text name="Shown" text="!" visible="{State = OK and Price > 5 or State = Booked}"/>
    <Text name="Derived" text="{Definition.BoostFactor?}"/>
  </Canvas>)");
  texts.texts = {{"Level", "Level {0} ({1})"}, {"PriceFormat_1E3", "K"}, {"Truck", "Lorry"}};
  Canvas& canvas = Open("Expressions");
  auto offer = std::make_shared<OfferContext>();
  ContextHolder::Of(canvas.Object()).SetContext(offer);
  Step();
  EXPECT_EQ(Shown(canvas, "Price"), "0");
  EXPECT_EQ(Shown(canvas, "Around"), "x 0 of ");
  EXPECT_EQ(Shown(canvas, "Choice"), "none");
  EXPECT_EQ(Shown(canvas, "Shown"), "-");

  offer->Price = 123456;
  offer->State = TestState::OK;
  auto booster = std::make_shared<BoosterContext>();
  offer->Definition = booster;
  booster->Asset = std::string("Truck");
  booster->BoostFactor = 0.1f;
  EXPECT_EQ(Shown(canvas, "Price"), "123.46K");
  EXPECT_EQ(Shown(canvas, "Around"), "x 123456 of Truck");
  EXPECT_EQ(Shown(canvas, "Localized"), "Level 123456 (123,456)");
  EXPECT_EQ(Shown(canvas, "Converted"), "Level 123,456 (123456)");
  EXPECT_EQ(Shown(canvas, "Key"), "Lorry");
  EXPECT_EQ(Shown(canvas, "Choice"), "yes");
  EXPECT_EQ(Shown(canvas, "Shown"), "!");
  EXPECT_EQ(Shown(canvas, "Derived"), "0.1");

  booster->Asset = std::string("{0} trucks");
  EXPECT_EQ(Shown(canvas, "Filled"), "123456 trucks");

  texts.texts["PriceFormat_1E3"] = "Tsd.";
  texts.Changed.Dispatch();
  Step();
  EXPECT_EQ(Shown(canvas, "Price"), "123.46Tsd.");
  EXPECT_TRUE(errors.empty()) << errors.front();
}

TEST_F(BindingTest, ContextsAreReplacedNestedAndGone) {
  Template("Nested", R"(<Canvas>
    <Text name="Title" text="{Title}"/>
    <Panel name="Offer" context="{Offer}"><Text name="Price" text="{Title}: {Price}"/></Panel>
  </Canvas>)");
  Canvas& canvas = Open("Nested");
  auto first = std::make_shared<ScreenContext>();
  first->Title = std::string("First");
  ContextHolder& holder = ContextHolder::Of(canvas.Object());
  holder.SetContext(first);
  Step();
  EXPECT_EQ(Shown(canvas, "Title"), "First");
  EXPECT_EQ(Shown(canvas, "Offer/Price"), "-");  // an empty slot hides its element

  first->Offer = std::make_shared<OfferContext>();
  first->Offer->Price = 5;
  EXPECT_EQ(Shown(canvas, "Offer/Price"), "First: 5");
  first->Offer = std::shared_ptr<OfferContext>();
  EXPECT_EQ(Shown(canvas, "Offer/Price"), "-");

  // The listener of a change releases the last reference to the changed context, and shows another one.
  first->Offer = std::make_shared<OfferContext>();
  auto second = std::make_shared<ScreenContext>();
  second->Title = std::string("Second");
  ScreenContext* dying = first.get();
  Connection replaces = first->Title.Changed.Add([&] {
    first.reset();
    holder.SetContext(second);
  });
  dying->Title = std::string("Last");
  EXPECT_EQ(Shown(canvas, "Title"), "Second");
  EXPECT_EQ(Shown(canvas, "Offer/Price"), "-");
  EXPECT_TRUE(errors.empty()) << errors.front();
}

TEST_F(BindingTest, UnknownNamesAreToldWithTheirPlace) {
  Template(
      "Unknown",
      "<Canvas>\n<Text text=\"{Titel}\"/>\n<Text text=\"{Offer.Prize}\"/>\n<Text text=\"{Title|prise}\"/></Canvas>");
  Canvas& canvas = Open("Unknown");
  auto context = std::make_shared<ScreenContext>();
  context->Offer = std::make_shared<OfferContext>();
  ContextHolder::Of(canvas.Object()).SetContext(context);
  Step();
  ASSERT_EQ(errors.size(), 3u);
  EXPECT_EQ(errors[0], "GUI/Canvas Prefabs/Unknown:4: Text can't take text=\"{Title|prise}\".");
  EXPECT_EQ(errors[1], "GUI/Canvas Prefabs/Unknown:2: there is no Titel in the contexts here.");
  EXPECT_EQ(errors[2], "GUI/Canvas Prefabs/Unknown:3: there is no Offer.Prize in the contexts here.");
}

TEST_F(BindingTest, RepeatersUseTheirChildrenAgain) {
  Template("Lists", R"(<Canvas>
    <VerticalGroup name="Offers"><Repeater items="{Offers}"/><Text text="{Title} {Price}"/></VerticalGroup>
    <VerticalGroup name="Days"><Repeater items="{Days}"/><Text text="Day {Item}"/></VerticalGroup>
    <Panel name="One"><Repeater items="{Offer}"/><Text text="{Price}"/></Panel>
  </Canvas>)");
  Canvas& canvas = Open("Lists");
  auto context = std::make_shared<ScreenContext>();
  context->Title = std::string("A");
  std::vector<std::shared_ptr<OfferContext>> offers;
  for (int64_t price = 1; price <= 3; ++price) {
    offers.push_back(std::make_shared<OfferContext>());
    offers.back()->Price = price;
  }
  context->Offers = offers;
  context->Days = std::vector<int32_t>{7, 8};
  ContextHolder::Of(canvas.Object()).SetContext(context);
  Step();
  const auto texts = [&](const char* path) {
    std::string all;
    for (const Text* text : canvas.Object().At(path)->FindAll<Text>(false)) all += text->text + ",";
    return all;
  };
  EXPECT_EQ(texts("Offers"), "A 1,A 2,A 3,");
  EXPECT_EQ(texts("Days"), "Day 7,Day 8,");
  EXPECT_EQ(texts("One"), "");
  const SceneObject* firstRow = canvas.Object().At("Offers")->Children()[0].get();

  context->Offers = std::vector{offers[2]};
  context->Title = std::string("B");
  context->Offer = offers[1];
  offers[0]->Price = 10;
  EXPECT_EQ(texts("Offers"), "B 3,");
  EXPECT_EQ(texts("One"), "2,");
  context->Offers = offers;
  EXPECT_EQ(texts("Offers"), "B 10,B 2,B 3,");
  EXPECT_EQ(canvas.Object().At("Offers")->Children()[0].get(), firstRow);
  EXPECT_TRUE(errors.empty()) << errors.front();
}

TEST_F(BindingTest, EntriesMayHideThemselves) {
  Template("Quests", R"(<Canvas>
    <Panel name="Card" top="0" left="0">
      <VerticalGroup name="Quests"><Repeater items="{Offers}"/><Text text="{Price}" visible="{State=OK}" height="40"/></VerticalGroup>
    </Panel>
  </Canvas>)");
  Canvas& canvas = Open("Quests");
  auto context = std::make_shared<ScreenContext>();
  std::vector<std::shared_ptr<OfferContext>> quests;
  for (const auto state : {TestState::OK, TestState::Booked, TestState::OK}) {
    quests.push_back(std::make_shared<OfferContext>());
    quests.back()->State = state;
    quests.back()->Price = int64_t(quests.size());
  }
  context->Offers = quests;
  ContextHolder::Of(canvas.Object()).SetContext(context);
  const auto shown = [&] {
    Step();
    std::string all;
    for (const Text* text : canvas.Object().FindAll<Text>(false)) all += text->text;
    const float height = LayoutRect::Find(*canvas.Object().At("Card"))->Size().y;
    EXPECT_EQ(height, 40 * float(all.size()));
    return all;
  };
  EXPECT_EQ(shown(), "13");
  quests[1]->State = TestState::OK;
  EXPECT_EQ(shown(), "123");

  // Removed entries don't come back when their state changes.
  context->Offers = std::vector{quests[0]};
  EXPECT_EQ(shown(), "1");
  for (const auto state : {TestState::None, TestState::OK})
    for (const auto& quest : quests) quest->State = state;
  EXPECT_EQ(shown(), "1");
  EXPECT_EQ(quests[2].use_count(), 1) << "the list still holds an entry that was removed";

  quests[0]->State = TestState::None;
  context->Offers = quests;
  EXPECT_EQ(shown(), "23");
  context->Offers = std::vector{quests[2], quests[0]};
  EXPECT_EQ(shown(), "3");
  EXPECT_TRUE(errors.empty()) << errors.front();
}

TEST_F(BindingTest, PropertiesAndTriggersTellWhatTheySay) {
  auto context = std::make_shared<ScreenContext>();
  int told = 0;
  Connection title = context->Title.Changed.Add([&] { ++told; });
  context->Title = std::string("A");
  context->Title = std::string("A");
  context->Title.Set("A", true);
  EXPECT_EQ(told, 2);

  std::string heard;
  Connection trigger = context->Collected.Changed.Add([&] { heard += IsTrue(context->Collected.Read()) ? "1" : "0"; });
  context->Collected.Fire();
  EXPECT_EQ(heard, "10");
  Trigger* dying = &context->Collected;
  bool again = true;  // fires once more before it is destroyed
  trigger = dying->Changed.Add([&] {
    if (std::exchange(again, false)) dying->Fire();
    context.reset();
  });
  dying->Fire();
  EXPECT_FALSE(context);
}

}  // namespace
