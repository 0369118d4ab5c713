/*
 * Plays the game through its screen as an eager player would, and notes progress and faults in the
 * diary. ComeBack sets the clock and starts listening to the game's signals, Play answers windows,
 * visits the island and works at home, and Leave settles the accounts and quits. The work loop
 * shops first for new things, whose prices then limit what upgrades may cost, and loads cargo by
 * hand in between. Purchases are checked twice, by what the window shows and by what the spending
 * signal reports. What is remembered about objects on the line holds only until the next visit or
 * journey.
 */
#include "KeenPlayer.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "architecture/items/IItemManager.h"
#include "architecture/items/Offers.h"
#include "base/Log.h"
#include "configuration/catalogue/WorldDefinitions.h"
#include "economy/EconomySignals.h"
#include "economy/IdleCashSignals.h"
#include "economy/research/IResearchModel.h"
#include "engine/Picking.h"
#include "engine/WorldText.h"
#include "goals/contracts/IShortTermContractsProxy.h"
#include "goals/events/ISpecialEventQuestProxy.h"
#include "goals/quests/IQuestsProxy.h"
#include "gui/worldmap/WorldMapSignals.h"
#include "playfield/ILocationProxy.h"
#include "playfield/IPlayfieldQuery.h"
#include "playfield/ISpecialEventProxy.h"
#include "playfield/PlayfieldSignals.h"
#include "playfield/UpgradeIndicator.h"
#include "playfield/cargo/CargoMono.h"
#include "runtime/ITutorialManager.h"
#include "segments/train/TrainModel.h"
#include "segments/train/TrainSlotView.h"
#include "segments/trucks/TruckLoadingSlotView.h"

namespace {

// A day in clock ticks. Differences between clock readings are divided by it to get the diary's
// fractional days.
constexpr int64_t day = 24 * 3600 * IClock::ticksPerSecond;
constexpr int64_t firstMorning = 639'031'932'000'000'000;  // 2026-01-05, 7:00

// The button that the player taps in each window. Windows that are not in this list are just closed.
struct Answer {
  const char* window;
  const char* control;
  bool isVideo = false;
};
// The first entry that fits is used. A player who watches videos therefore doubles the idle cash,
// and one who does not skips that entry and collects.
constexpr Answer answers[] = {
    {"PopupIdleCashMV", "Answers/Double", true},
    {"PopupIdleCashMV", "Answers/Collect"},
    {"DailyRewardsMenuMV", "Next/Collect"},
    {"PopupDailyRewardsCollectedMV", "Content/Ok"},
    {"ShortTermContractAcceptPromptPopupMV", "Answers/Accept"},
    {"ShortTermContractRewardsPopupMV", "Reward/Lines/Choose"},
    {"ContractChallengeMenuMV", "Content/Collect"},
    {"PopupContractChallengeTeaserMV", "Content/Ok"},
    {"PopupCollectResearchPointsMV", "Answers/Double"},
    {"TropicalIslandEventTutorialMainScreenMenuMV", "Content/Confirm"},
    {"TropicalIslandEventTutorialMenuMV", "Content/Confirm"},
    {"WatchAdsMenuMV", "Content/Watch", true},
};

// Price tags over the playfield that sell lanes and segments.
constexpr const char* tags[] = {"LanePurchaseButtonOverlayMV", "TrainLanePurchaseButtonOverlayMV",
                                "OverlayTruckSegmentLockMV",   "OverlayTrainSegmentLockMV",
                                "OverlaySeaportSegmentLockMV", "OverlayAirportSegmentLockMV"};

constexpr float groundHeight = 20;       // pixels from the bottom: a drag there always scrolls the line
constexpr double shareForLevels = 0.25;  // share of the next new thing's price that a level may cost
constexpr double longestRest = 600;      // seconds without income after which a segment with machines is a fault
constexpr double longestQuestRest = 1;   // days after which a quest of the island without progress is a fault

}  // namespace

KeenPlayer::KeenPlayer(const std::string& name, Diary& notes) : Player(name), diary(notes) {
  // Errors logged before this player existed are not held against it: Leave compares with this
  // count.
  errors = LoggedErrorCount();
  leftAt = firstMorning;
}

// ---- Coming and going

void KeenPlayer::ComeBack(double secondsAway) {
  // With zero seconds nothing is started here, so the game has to be running already. Otherwise
  // the clock is moved on from the moment of the last Leave before Arrive is called.
  if (secondsAway > 0) Start();
  game->clock.SetTicks(leftAt + int64_t(secondsAway) * IClock::ticksPerSecond);
  diary.Now(double(game->clock.Ticks() - firstMorning) / double(day));
  if (!Arrive()) return diary.Fault("the yard does not come");
  // These notes are kept by object address or by the name of a wish, and are about the line as it
  // was in the last visit. Kept longer, they could make the player pass over things that can be
  // bought now.
  tooExpensive.clear();
  missed.clear();
  misses.clear();
  lastPaid.clear();
  isGreeted = hasSeenCalendar = hasSeenLab = false;
  // Zero makes each of these looks due at once, since they are compared with Now().
  nextLook = nextHudLook = nextMapLook = nextTrafficLook = 0;
  // leftMoney is set by Leave, so the comparison makes sense only after time away.
  if (secondsAway > 0 && Money() < leftMoney) diary.Fault(fmt::format("money was lost while the game was closed"));
  // counted is the balance that the diary can explain. It has to be set before Watch, because the
  // handlers there move it along with each gain and purchase.
  counted = Money();
  Watch();
}

void KeenPlayer::Leave() {
  // Settles money that no signal explained while the game can still be asked for its balance. The
  // clock and the balance below are read before Quit for the same reason.
  CountMoney();
  diary.Now(double(game->clock.Ticks() - firstMorning) / double(day));
  leftAt = game->clock.Ticks();
  leftMoney = Money();
  // The handlers use this player and the running game, so they are detached before the game
  // closes.
  listening.Clear();
  Quit();
  // Compared after Quit, so that errors logged while closing count for this visit too.
  if (LoggedErrorCount() != errors) diary.Fault("an error was logged");
  errors = LoggedErrorCount();
  seed += 1000;  // so that each visit has its own random numbers
}

void KeenPlayer::Watch() {
  const auto economy = Get<IEconomySignals>();
  listening += economy->MoneyGained.Add([this](const MoneyGainedSignalParameters& gain) {
    // Any gain at a segment, in whatever currency, ends the segment's rest for WatchTraffic. Only
    // the soft currency goes on into the accounts.
    if (const ISegmentViewMediator* view = ViewAt(gain.ViewPosition.x)) lastPaid[&view->Segment()] = Now();
    if (gain.GainedResource != &Get<IResourceProxy>()->SoftCurrency()) return;
    diary.Earned(gain.BoostedGainAmount);
    counted += gain.BoostedGainAmount;
  });
  listening += economy->MoneySpent.Add(
      [this](int64_t amount, const ResourceDefinition& resource, PurchaseType purchase, std::string_view) {
        if (&resource == &Get<IResourceProxy>()->SoftCurrency()) {
          counted -= amount;
          diary.Bought(purchase, amount);
        }
        // Counts purchases in every currency. Shop compares this number before and after a tap to
        // learn whether the tap bought something, and checks lastSpent against the price it had
        // read.
        ++spent;
        lastSpent = double(amount);
      });
  listening += Get<IdleGainsProcessedSignal>()->Add([this](auto&&...) {
    // What the balance has gained beyond counted at this moment is taken as income for the time
    // away. With 1,000 counted and a balance of 1,600, 600 is noted, and counted moves to 1,600 so
    // that CountMoney does not note it again as a gift.
    diary.EarnedAway(Money() - counted);
    counted = Money();
  });
  listening += Get<SegmentUnlockedSignal>()->Add([this](ISegment& segment) {
    if (segment.GetLocationType() == LocationType::Generic && segment.LocationIndex() > 0)
      diary.Opened(fmt::format("{} {} of location {}", ToName(segment.GetSegmentType()), segment.Index() + 1,
                               segment.LocationIndex()));
  });
  listening += Get<BuildingStateChangedSignal>()->Add([this] {
    // The signal does not say which building changed, so all active ones are reported each time.
    // The diary ignores those it knows.
    for (const ISegment* segment : Get<IPlayfieldQuery>()->Segments())
      if (segment->GetBuildingState() == BuildingState::Active)
        diary.Opened(fmt::format("{} for {} of location {}", ToName(segment->GetSegmentType()),
                                 ToName(segment->ContextType()), segment->LocationIndex()));
  });
  listening += Get<WorldMapLocationUnlockedSignal>()->Add(
      [this](int location) { diary.Opened(fmt::format("location {}", location)); });
}

// Returns the view of the segment at `x` on the line, or nullptr.
const ISegmentViewMediator* KeenPlayer::ViewAt(float x) {
  // The right edge is excluded, so a point on the border of two neighbours belongs to the right
  // one alone.
  for (const ISegmentViewMediator* view : Get<IPlayfieldQuery>()->ActiveViews())
    if (x >= view->Position().x && x < view->Position().x + view->WidthX()) return view;
  return nullptr;
}

// Money that no signal has told of comes from rewards: the diary notes it as given.
void KeenPlayer::CountMoney() {
  // With a balance of 1,500 and 1,200 counted, 300 is noted as given. A negative difference means
  // that money left without a spending signal.
  const int64_t more = Money() - counted;
  if (more < 0) diary.Fault(fmt::format("${} went without a purchase", -more));
  diary.Given(more);
  // Catches up with the balance even after a fault, so that the same gap is not reported again in
  // the next round.
  counted += more;
}

void KeenPlayer::Play(double seconds) {
  // The end is fixed before the island visit, so time spent there comes off the time at home: of
  // 600 seconds, about 200 may go to the island and the rest is left for home.
  const double end = Now() + seconds;
  Wait(1);
  // Windows met here count as greetings, because isGreeted is still false. Those that open by
  // themselves later count as interruptions.
  AnswerWindows();
  isGreeted = true;
  VisitIsland(seconds / 3);
  WorkUntil(end);
  AnswerWindows();
}

void KeenPlayer::WorkUntil(double end) {
  while (Now() < end) {
    diary.Now(double(game->clock.Ticks() - firstMorning) / double(day));
    CountMoney();
    AnswerWindows();
    if (Now() >= nextHudLook) {
      nextHudLook = Now() + 60;
      UseHud();
    }
    if (Now() >= nextLook) {
      nextLook = Now() + 5;
      // The order matters: BuySomethingNew works out cheapestWish and favourite, which BuyUpgrades
      // then uses for its price limit and its order of arrows. While the tutorial asks for a
      // level, new things are left alone.
      if ((!IsToldToUpgrade() && BuySomethingNew()) || BuyUpgrades()) {
        // After a purchase the player looks again at once instead of in five seconds, since the
        // next thing may be affordable too.
        nextLook = 0;
        continue;
      }
    }
    // At home the player works one minute of three, and just watches in the others.
    const bool works = !Get<ITutorialManager>()->IsHudUnlocked() || IsOnIsland() || int(Now() / 60) % 3 == 0;
    // Minute 0 is for work, minutes 1 and 2 for watching, minute 3 for work again. A round lasts
    // at least a second even after loading, so the loop always lets game time pass.
    if (!works || !LoadOneByHand()) Wait(1);
    Wait(1);
    WatchTraffic();
  }
}

void KeenPlayer::PhotographLine() {
  if (!std::getenv("TOLLBROOK_PICTURES")) return;
  const auto drag = [this](float from, float to) {
    Drag({screen.x * from, groundHeight}, {screen.x * to, groundHeight}, 12);
  };
  // Forty drags to the right bring the line to its beginning, however far it was scrolled. The
  // pictures then go along it from left to right.
  for (int i = 0; i < 40; ++i) drag(0.3f, 0.7f);
  for (int i = 0; i < 12; ++i) {
    Wait(0.5);
    // The name holds the rounded day and the picture's number, such as Day003-07 for the eighth
    // picture on day 3.2.
    Photograph(fmt::format("Day{:03.0f}-{:02}", diary.Today(), i));
    drag(0.7f, 0.3f);
    drag(0.7f, 0.3f);
  }
}

void KeenPlayer::Tell(const std::string& what) {
  if (!tells) return;
  std::printf("  day %.3f, %3.0f s, $%.0f: %s\n", diary.Today(), Now(), Cash(), what.c_str());
  std::fflush(stdout);
}

// ---- Windows

// Returns the window in front, or nullptr.
SceneObject* KeenPlayer::Window() {
  const Canvas* front = nullptr;
  SceneObject* found = nullptr;
  for (Component* component : game->GetScene().Listed<Canvas>()) {
    const auto& canvas = static_cast<const Canvas&>(*component);
    if (component->IsGone() || !canvas.enabled || !canvas.Object().IsActive()) continue;
    // The highest sorting order wins, and among equals the one listed last.
    if (front && canvas.sortingOrder < front->sortingOrder) continue;
    // Only canvases with a visible child called Window count, which leaves out canvases such as
    // price tags that lack one.
    if (!See("Window", canvas.Object())) continue;
    front = &canvas;
    found = &canvas.Object();
  }
  return found;
}

bool KeenPlayer::TapIn(SceneObject& window, const std::string& control) {
  const SceneObject* seen = See(control, window);
  if (!seen || !LayoutRect::Find(*seen)) return false;
  TapAt(PlaceOf(*seen));
  return true;
}

void KeenPlayer::AnswerWindows(bool comeByThemselves) {
  std::string last;
  // A video shows a placeholder that can't be answered. The loop waits up to 60 seconds for it to
  // go, and gives up if it stays.
  const auto isOver = [this] { return !See("PopupAdPlaceholderMV"); };
  for (int tries = 0; WaitUntil(isOver, 60) && Window(); ++tries) {
    SceneObject* window = Window();
    const std::string name = window->name;
    // A window with another name starts a new count of tries. Tries 0 to 2 use the listed answer,
    // tries 3 to 8 press Escape, and after that the window is reported as a fault.
    if (name != last) {
      // Callers pass false for windows that their own tap has opened, which keeps those out of the
      // diary's counts.
      if (comeByThemselves) diary.Met(name, !isGreeted);
      Tell("meets " + name);
      last = name;
      tries = 0;
      Wait(0.6);  // until the window has stopped moving
      // The window may have been closed or covered during the wait. The next round then looks
      // afresh instead of tapping an old pointer.
      if (Window() != window) continue;
    }
    if (tries > 8) return diary.Fault("the window " + name + " can't be closed");
    const auto* known = std::find_if(std::begin(answers), std::end(answers), [&](const Answer& answer) {
      return name == answer.window && (watchesVideos || !answer.isVideo);
    });
    if (tries > 2 || known == std::end(answers) || !TapIn(*window, known->control)) Press(Key::Escape);
    Wait(0.6);
  }
}

void KeenPlayer::CloseWindow() {
  // Gives up silently after five presses. Buying upgrades and using the HUD do not begin while a
  // window is open.
  for (int tries = 0; tries < 5 && Window(); ++tries) {
    Press(Key::Escape);
    Wait(0.5);
  }
}

// ---- Prices

double KeenPlayer::ReadPrice(std::string_view text) {
  // "$1.25M" gives the digits 1.25 and the unit M. The price is multiplied by 1,000 for each unit
  // passed on the way, which makes 1,250,000. Other characters such as commas are skipped, so
  // "1,234" is 1,234. Text without digits or with an unknown unit, such as "Level 5", gives 0,
  // which callers take as no price.
  constexpr std::string_view units[] = {"", "K", "M", "B", "T", "Qa", "Qi", "Sx"};
  std::string digits, unit;
  for (const char c : text) {
    if ((c >= '0' && c <= '9') || c == '.')
      digits += c;
    else if (std::isalpha(uint8_t(c)))
      unit += c;
  }
  if (digits.empty()) return 0;
  double price = std::stod(digits);
  for (const std::string_view each : units) {
    if (unit == each) return price;
    price *= 1000;
  }
  return 0;
}

double KeenPlayer::PriceOn(const SceneObject& control) {
  for (const Text* text : control.FindAll<Text>(false))
    if (const double price = ReadPrice(text->text); price > 0) return price;
  return 0;
}

bool KeenPlayer::CostsMoney(const SceneObject& control) {
  // The currency picture beside a price decides. Offers that show neither of these two pictures,
  // such as those for gems or videos, are not bought.
  const auto images = control.FindAll<Image>(false);
  return std::any_of(images.begin(), images.end(), [](const Image* image) {
    return image->picture.ends_with("Currency_Soft") || image->picture.ends_with("Currency_TropicalIsland");
  });
}

// ---- Shopping

std::vector<KeenPlayer::Wish> KeenPlayer::WishesOnSale() {
  std::vector<Wish> wishes;
  for (Component* component : game->GetScene().Listed<Canvas>()) {
    auto& canvas = static_cast<Canvas&>(*component);
    if (component->IsGone() || !canvas.enabled || !canvas.Object().IsActive()) continue;
    const std::string& name = canvas.Object().name;
    if (std::find(std::begin(tags), std::end(tags), name) != std::end(tags)) {
      // The tag may be gone by the time its place is needed, so a handle is kept and not a
      // pointer. A lost tag gives the place 0, which ShowPlace finds unmoved after a drag and
      // reports as out of reach.
      for (Button* button : canvas.Object().FindAll<Button>(false))
        if (const double price = PriceOn(button->Object()); price > 0 && CostsMoney(button->Object()))
          wishes.push_back({name, price, [control = Handle<SceneObject>(button->Object())] {
                              return control ? PlaceOf(*control) : Vector2();
                            }});
    } else if (name == "BuildingOverlayManagerMV") {
      for (const auto& sign : canvas.Object().Children()) {
        // Signs with a gem price are passed over, since wishes are compared with the location's
        // money.
        if (!sign->IsActive() || sign->name != "Price" || See("Price/Gems", *sign)) continue;
        if (const double price = PriceOn(*sign); price > 0)
          wishes.push_back({"building", price, [control = Handle<SceneObject>(*sign)] {
                              return control ? PlaceOf(*control) : Vector2();
                            }});
      }
    }
  }
  // Ports and airports have no price tags for their next vehicles: arrows lead to the boards that sell them.
  const int here = IsOnIsland() ? -1 : Get<ILocationProxy>()->CurrentLocationIndex();
  for (const ISegment* segment : Get<IPlayfieldQuery>()->Segments()) {
    const SegmentType kind = segment->GetSegmentType();
    if (segment->LocationIndex() != here || segment->IsLocked() || segment->IsProgressionCompleted()) continue;
    if (kind != SegmentType::SeaPort && kind != SegmentType::Airport) continue;
    // These wishes have a segment but no place. BuySomethingNew tells them from the tappable ones
    // by that.
    for (const OfferDefinition* offer : segment->NextVehicleOffers())
      for (const ChargeDefinition* charge : offer->ChargeDefinitions())
        wishes.push_back({std::string(ToName(kind)) + " vehicle", double(charge->feeAmount), {}, segment});
  }
  // A crane's price is shown on its foundation.
  for (const WorldText* text : All<WorldText>())
    if (text->Object().name == "Amount" && text->Object().Parent()->name == "Price")
      if (const double price = ReadPrice(text->text); price > 0)
        wishes.push_back({"crane", price, [this, control = Handle<SceneObject>(text->Object())] {
                            // The price text hangs below the crane's box, so the tap goes to the
                            // middle of that box and not to the text.
                            const Box* tower = control ? control->FindAbove<Box>() : nullptr;
                            return tower ? At(tower->Object().ToWorld(tower->center)) : Vector2();
                          }});
  return wishes;
}

bool KeenPlayer::BuySomethingNew() {
  std::vector<Wish> wishes = WishesOnSale();
  std::sort(wishes.begin(), wishes.end(), [](const Wish& a, const Wish& b) { return a.price < b.price; });
  // A building's sign may be out of sight now: its price is remembered until something new was bought.
  hasWishes = !wishes.empty();
  favourite = nullptr;
  // Without wishes in sight at home, the remembered price still counts as the goal, so that the
  // money for it is not spent on levels. On the island nothing is remembered.
  cheapestWish = hasWishes || IsOnIsland() ? 0 : wishInMind;
  for (const Wish& wish : wishes) {
    // The wishes are sorted by price, so all that follow are too expensive as well.
    if (wish.price > Cash()) {
      if (!IsOnIsland()) wishInMind = wish.price;
      // An affordable vehicle found earlier stays the goal. With $500, a vehicle for 300 and a
      // crane for 800, cheapestWish remains 300 and 800 is what the player keeps in mind.
      cheapestWish = cheapestWish > 0 ? cheapestWish : wish.price;
      diary.Waits(wish.what, wish.price);
      return false;
    }
    if (!wish.place) {  // no tag to tap: an arrow leads there, and the money is kept for it
      cheapestWish = cheapestWish > 0 ? cheapestWish : wish.price;
      // Later wishes overwrite this, so the dearest affordable vehicle decides which segment's
      // arrows come first.
      favourite = wish.segment;
      continue;
    }
    Miss& miss = misses[wish.what];
    if (Now() < miss.until || !ShowPlace(wish.place)) continue;
    TapAt(wish.place());
    Tell(fmt::format("wants {} for {}", wish.what, wish.price));
    Wait(0.7);
    // A limit of 0 keeps Shop from buying levels that the same window may offer.
    const int bought = Window() ? Shop(0) : 0;
    CloseWindow();
    if (bought) {
      miss = {};
      wishInMind = 0;
      return true;
    }
    // The pause grows with each failure in a row: 5 seconds, then 10, then 15. A purchase resets
    // it.
    miss.until = Now() + 5 * double(++miss.count);  // the tutorial may be in the way
  }
  return false;
}

// Finds the thing that an arrow belongs to, and returns a place on the screen where a tap hits it. Returns nullopt when
// it is covered.
std::optional<Vector2> KeenPlayer::PlaceToTap(const SceneObject& arrow, const SceneObject*& thing) {
  const Camera* camera = nullptr;
  for (Component* each : game->GetScene().Listed<Camera>())
    if (each->IsActive() && each->Object().name == "Main Camera") camera = static_cast<Camera*>(each);
  thing = arrow.Parent();
  // Climbs at most four levels, starting with the arrow's parent, and stops at the first object
  // that has boxes in or below it. That object is returned in `thing` even when it is covered.
  for (int level = 0; thing && camera && level < 4; ++level, thing = thing->Parent()) {
    const auto boxes = thing->FindAll<Box>(false);
    if (boxes.empty()) continue;
    for (const Box* box : boxes) {
      const Vector2 place = At(box->Object().ToWorld(box->center));
      if (box->size.x <= 0) continue;
      const SceneObject* hit = Picking::FirstHit(*camera, place, MaskOf(Layer::Dropable));
      // The hit may be a part of the thing, so its parents are searched too. If something else
      // lies in front, the next box is tried.
      for (; hit; hit = hit->Parent())
        if (hit == thing) return place;
    }
    return {};
  }
  thing = nullptr;
  return {};
}

// Returns whether the tutorial asks the player to buy a level.
bool KeenPlayer::IsToldToUpgrade() {
  const TutorialState state = Get<ITutorialManager>()->GetState();
  return state == TutorialState::TruckUpgrade || state == TutorialState::ConveyorUpgrade;
}

bool KeenPlayer::BuyUpgrades() {
  if (Window()) return false;
  const bool isAllowed = cheapestWish > 0 && !IsToldToUpgrade();
  // With a goal of 1,000, a level may cost 250 while there is little cash. With $9,000 the 8,000
  // left over count instead, and the limit is 2,000. Without a goal, or when the tutorial asks for
  // a level, all cash may go.
  const double most = isAllowed ? std::max(cheapestWish, Cash() - cheapestWish) * shareForLevels : Cash();
  std::vector<UpgradeIndicator*> arrows = All<UpgradeIndicator>();
  // Arrows on the favourite segment come first, because one of them may lead to the vehicle that
  // the money is kept for. The others keep their order, and so do all when there is no favourite.
  std::stable_partition(arrows.begin(), arrows.end(), [&](const UpgradeIndicator* arrow) {
    const ISegmentViewMediator* view = ViewAt(arrow->Object().Position().x);
    return view && &view->Segment() == favourite;
  });
  for (const UpgradeIndicator* indicator : arrows) {
    if (!indicator->IsActive() || indicator->UpgradeableLevelsCount() <= 0) continue;
    const SceneObject* thing = indicator->Object().Parent();
    // After four failures a thing is left alone until the next visit or journey clears the count.
    if (missed[thing] > 3) continue;
    const auto known = tooExpensive.find(thing);
    // Shop left the price of the cheapest level here. The thing is opened again only once the
    // limit has reached that price.
    if (known != tooExpensive.end() && known->second > most) continue;
    const auto place = [this, arrow = Handle<SceneObject>(indicator->Object())] {
      return arrow ? At(*arrow) : Vector2();
    };
    // ShowPlace lets game time pass, in which the arrow may vanish. The handle shows that, while
    // `indicator` itself must not be used afterwards without this check.
    const Handle<SceneObject> arrow(indicator->Object());
    if (!ShowPlace(place) || !arrow) {  // the thing drove away or can't be reached: try another one next time
      ++missed[thing];
      if (arrow) Tell("does not get to " + thing->Parent()->name + " " + thing->name);
      return false;
    }
    const SceneObject* tapped = nullptr;
    const auto target = PlaceToTap(*arrow, tapped);
    if (target) TapAt(*target);
    Tell(fmt::format("looks at {} {}", thing->Parent()->name, thing->name));
    Wait(0.7);
    if (!target || !Window()) {
      ++missed[thing];
      return false;
    }
    const int bought = Shop(most, thing);
    CloseWindow();
    // At most one thing is opened in each call. The caller comes again at once after a purchase,
    // and otherwise after its usual pause.
    return bought > 0;
  }
  // Reached only when no arrow in sight was worth a visit.
  LookAround();
  return false;
}

// Scrolls to the next segment: arrows only appear on segments that are in sight.
void KeenPlayer::LookAround() {
  const auto views = Get<IPlayfieldQuery>()->ActiveViews();
  for (size_t tries = 0; tries < views.size(); ++tries) {
    // The position is kept between calls and wraps round, so successive calls go along the whole
    // line. An empty list never gets here, which avoids a division by zero.
    const ISegmentViewMediator& view = *views[++lookedAt % views.size()];
    if (view.IsLocked() || view.GetSegmentType() == SegmentType::Park) continue;
    const Vector3 middle = view.Position() + Vector3(view.WidthX() / 2, 0);
    ShowPlace([&] { return At(middle); });
    // Gives the arrows time to appear before the next look.
    return Wait(1.5);
  }
}

// Returns the path that finds a control again below `root`.
std::string KeenPlayer::PathFrom(const SceneObject& root, const SceneObject& control) {
  // For a button Buy in Head in Row below the root, the result is Row/Head/Buy. The root's own
  // name is left out, because See starts its search from the root.
  std::string path = control.name;
  for (const SceneObject* object = control.Parent(); object && object != &root; object = object->Parent())
    path = object->name + "/" + path;
  return path;
}

// Buys in the open window everything new, and levels up to a price. Returns the number of purchases.
int KeenPlayer::Shop(double mostForLevels, const SceneObject* thing) {
  int bought = 0;
  double cheapestLevel = 1e300;
  // Each round reads the window again, since a purchase can change its prices and buttons. It buys
  // the cheapest thing allowed, and twenty rounds are the most.
  for (int tries = 0; tries < 20; ++tries) {
    SceneObject* window = Window();
    if (!window) break;
    Button* chosen = nullptr;
    double least = 0;
    cheapestLevel = 1e300;
    for (Button* button : window->FindAll<Button>(false)) {
      const SceneObject& control = button->Object();
      const bool sells = control.name == "Buy" || control.name == "OfferButton";
      if (!sells || !CostsMoney(control)) continue;
      const double price = PriceOn(control);
      const bool isLevel = See("Head/Buy", *control.Parent()->Parent()) || control.Parent()->name == "Head";
      // Noted before the checks for cash and limit, so that tooExpensive also learns of levels
      // that can't be bought now.
      if (isLevel) cheapestLevel = std::min(cheapestLevel, price);
      if (!button->enabled || price > Cash() || (isLevel && price > mostForLevels)) continue;
      if (!chosen || price < least) chosen = button, least = price;
    }
    if (!chosen) break;
    const int before = spent;
    const std::string name = window->name;
    // The path is taken before the tap, because the purchase may rebuild the window and destroy
    // the button.
    const std::string place = PathFrom(*window, chosen->Object());
    TapAt(PlaceOf(chosen->Object()));
    Wait(0.3);
    if (spent == before) {
      // A reward may have opened just before the tap, which then hit the reward's window.
      if (Window() == window) diary.Fault("a purchase led nowhere in " + name);
      break;
    }
    // Prices are rounded to three digits or more.
    if (std::abs(lastSpent - least) > least * 0.01 + 1)
      diary.Fault(fmt::format("{} takes ${:.0f} instead of ${:.0f}", name, lastSpent, least));
    // The same path still showing the same price means that the purchase changed nothing in the
    // window.
    if (SceneObject* now = Window(); now == window && See(place, *now) && PriceOn(*See(place, *now)) == least)
      diary.Fault("what was bought is still for sale in " + name);
    ++bought;
    Tell(fmt::format("bought in {} for {}", name, least));
  }
  // This is the price after the last purchase. Without any level on sale it stays at 1e300, so
  // BuyUpgrades passes the thing over until the notes are cleared.
  if (thing) tooExpensive[thing] = cheapestLevel;
  return bought;
}

// Drags the line until the place is near the middle of the screen. Returns false when it can't be reached.
bool KeenPlayer::ShowPlace(const std::function<Vector2()>& place) {
  float last = -1e9f;
  for (int drags = 0; drags < 60; ++drags) {
    // The place is asked for again after every drag, as both the line and the thing on it may have
    // moved.
    const float x = place().x;
    if (x > screen.x * 0.2f && x < screen.x * 0.8f) return true;
    // A place that hardly moved since the last drag means that the line can't scroll further. It
    // is then accepted nearer to the edge, within 2% instead of 20%.
    if (std::abs(x - last) < 2) return x > screen.x * 0.02f && x < screen.x * 0.98f;  // the end of the line
    last = x;
    // The line follows the finger, so the drag is as long as the way to the middle, but at most
    // 500 pixels. On a screen 1,280 wide, a place at 1,500 is 860 too far right and gets a drag of
    // 500 to the left, from 890 to 390.
    const float way = std::clamp(screen.x / 2 - x, -500.f, 500.f);
    Drag({screen.x * 0.5f - way / 2, groundHeight}, {screen.x * 0.5f + way / 2, groundHeight}, 12);
    Wait(0.4);
    if (Window()) return false;
  }
  return false;
}

// ---- The main view

// Taps the HUD's buttons that offer something for free, for a video or as a contract.
void KeenPlayer::UseHud() {
  if (!Get<ITutorialManager>()->IsHudUnlocked() || Window()) return;
  // Taps a button and answers the windows that follow, until none has opened for a second. They
  // are not noted as windows that came by themselves.
  const auto take = [this](const std::string& button) {
    if (!Tap("HudMV/" + button)) return false;
    while (WaitUntil([this] { return Window() != nullptr; }, 1)) AnswerWindows(false);
    return true;
  };
  if (watchesVideos && See("HudMV/Offers/WatchAds")) take("Offers/WatchAds/Button");
  // The player loads only trucks and trains by hand, and declines contracts for ships and airplanes.
  const SegmentType ordered = Get<IShortTermContractsProxy>()->GetRequiredSegmentType();
  if ((ordered == SegmentType::SeaPort || ordered == SegmentType::Airport) && Tap("HudMV/Goals/ShortTermContract")) {
    Wait(0.6);
    Tap("Answers/Decline");
    Wait(0.5);
  }
  if (See("HudMV/Goals/ShortTermContract/Offered") && take("Goals/ShortTermContract"))
    diary.Opened("the first contract");
  if (See("HudMV/Goals/ShortTermContract/Done") && take("Goals/ShortTermContract"))
    diary.Opened("the first contract's reward");
  // exchange sets the flag whether or not the tap succeeds, so calendar and lab get one try in
  // each visit.
  if (!std::exchange(hasSeenCalendar, true)) take("Side/DailyReward/Button");
  if (!std::exchange(hasSeenLab, true)) VisitLab();
  // The map is of interest only when nothing new is for sale at home, and then every five minutes
  // at most.
  if (!IsOnIsland() && !hasWishes && Now() >= nextMapLook) {
    nextMapLook = Now() + 300;
    VisitMap();
  }
}

// Trades all research points for breakthroughs, and learns all skills that they pay for.
void KeenPlayer::VisitLab() {
  const std::string lab = "ResearchScreenMV/Card/Window/Content/Columns/";
  if (!Tap("HudMV/Side/Research/Button") || !WaitUntil([&] { return See(lab) != nullptr; }, 1)) return;
  Wait(0.5);
  const auto press = [&](const std::string& control) {
    SceneObject* seen = See(lab + control);
    const Button* button = seen ? seen->Get<Button>() : nullptr;
    if (!button || !button->enabled) return false;
    TapAt(PlaceOf(*seen));
    Wait(0.5);
    return true;
  };
  if (press("Lab/Found/Line/Collect")) {
    // Collect is tapped only if there is no Double to tap.
    if (SceneObject* question = Window()) TapIn(*question, "Answers/Double") || TapIn(*question, "Answers/Collect");
    Wait(1);
    WaitUntil([this] { return !See("PopupAdPlaceholderMV"); }, 60);
    Wait(1);
  }
  const auto research = Get<IResearchModel>();
  // Starts below any balance so that the button is pressed at least once, and goes on as long as a
  // press has raised the number of breakthroughs.
  for (int64_t before = -1; before < research->AvailableBreakthrough();) {
    before = research->AvailableBreakthrough();
    press("Lab/Breakthroughs/Lines/Pack/Buy");
  }
  // A lab upgrade must cost less than the new thing that the money is kept for. A cheapestWish of
  // 0 means that there is no such thing.
  if (cheapestWish == 0 || PriceOn(*See(lab + "Lab")) < cheapestWish) press("Lab/Upgrade/Panel/Start/Line/Buy");
  SceneObject* tabs = See(lab + "Skills/Tabs");
  for (size_t tab = 0; tabs && tab < tabs->FindAll<Button>(false).size(); ++tab) {
    // The buttons are looked up again for each tab, because the window may have changed while
    // skills were learned.
    TapAt(PlaceOf(tabs->FindAll<Button>(false)[tab]->Object()));
    Wait(0.4);
    while (LearnSkill(*See(lab + "Skills"))) diary.Opened("the first skill");
  }
  CloseWindow();
}

// Learns a skill that can be seen without scrolling. Returns false when there is none to learn.
bool KeenPlayer::LearnSkill(const SceneObject& skills) {
  const auto balance = [this] { return Get<IResearchModel>()->AvailableBreakthrough(); };
  for (const Button* button : skills.FindAll<Button>(false)) {
    if (button->Object().name != "Learn" || !button->enabled) continue;
    // A button that is covered or scrolled out of view is not what a tap at its place would hit.
    if (button->GetCanvas()->HitAt(PlaceOf(button->Object())) != button) continue;
    const auto before = balance();
    TapAt(PlaceOf(button->Object()));
    Wait(0.5);
    // Only a lower balance counts as learning. VisitLab repeats the call while it returns true, so
    // a tap without effect must end that loop.
    return balance() < before;
  }
  return false;
}

// ---- Travels

bool KeenPlayer::IsOnIsland() { return Get<ILocationProxy>()->CurrentLocationType() == LocationType::Event; }

double KeenPlayer::Cash() {
  const auto resources = Get<IResourceProxy>();
  // This is the currency of the current location, which on the island is not the one that
  // CountMoney follows. Price limits have to be compared with this one.
  return double(resources->GetStockAmount(resources->GetLocationResourceDefinition()));
}

bool KeenPlayer::OpenMap() {
  const auto opens = [this] { return See("WorldMapMenuMV/Window") != nullptr; };
  for (int tries = 0; tries < 3 && !opens(); ++tries)
    if (!Tap("HudMV/Side/WorldMap/Button") || !WaitUntil(opens, 1)) Wait(1);
  Wait(0.5);
  return opens();
}

bool KeenPlayer::Travel(const std::string& place) {
  if (!Tap("WorldMapMenuMV/World/" + place + "/Travel")) return false;
  // Both the map and the fading screen have to be gone before the new line can be used. The wait
  // ends after five seconds in any case.
  WaitUntil([this] { return !See("WorldMapMenuMV") && !See("AnimatedTransitionFadeInOutScreenMV"); }, 5);
  Wait(1);
  // The notes were about things on the line that was left.
  tooExpensive.clear();
  missed.clear();
  misses.clear();
  return true;
}

// Travels to the island and plays there, if it has a quest for the player.
void KeenPlayer::VisitIsland(double seconds) {
  if (!IslandQuest()) return;
  Tell("goes to the island");
  if (!OpenMap()) return;
  if (!Travel("Event")) return CloseWindow();
  diary.Opened("the island");
  AnswerWindows(false);
  WorkUntil(Now() + seconds);
  AnswerWindows();
  // Has to come before the return trip, as it records how far the quest got in this stay.
  WatchIslandQuest();
  // From the island, VisitMap also considers the first location, so this leads back to the newest
  // one that is open.
  if (IsOnIsland()) VisitMap();
}

const QuestItem* KeenPlayer::IslandQuest() {
  const SpecialEventItem* event = Get<ISpecialEventProxy>()->RunningEvent();
  return event ? Get<ISpecialEventQuestProxy>()->GetRunningQuestItem(*event->Definition()) : nullptr;
}

void KeenPlayer::WatchIslandQuest() {
  // Several landmarks may have come since the last look. With three owned, numbers 3, 2 and 1 are
  // all reported, and the diary drops those it knows.
  for (size_t number = Get<IItemManager>()->GetItems<LandmarkWorldMapItem>().Size(); number > 0; --number)
    diary.Opened(fmt::format("landmark {}", number));
  const QuestItem* quest = IslandQuest();
  if (!quest) return;
  // The quest's name and the amounts of its tasks make one text. Any change in it, a new quest
  // included, counts as progress and restarts the day count.
  std::string progress = quest->definition->name;
  for (const TaskItem* task : Get<IQuestsProxy>()->GetQuestTasks(*quest))
    progress += fmt::format(" at {}", task->GetEntityComponent<TaskComponentItemBase>()->currentAmount);
  Tell("leaves " + progress);
  if (islandProgress != progress)
    islandProgressDay = diary.Today();
  else if (diary.Today() - islandProgressDay > longestQuestRest)
    diary.Fault(progress + " stands still");
  islandProgress = progress;
}

// Unlocks locations that can be unlocked, and travels to the newest one.
void KeenPlayer::VisitMap() {
  if (!OpenMap()) return;
  const std::string world = "WorldMapMenuMV/World/";
  for (const char* location : {"Location02", "Location03"})
    if (Tap(world + location + "/Unlock")) Wait(1);
  const int here = IsOnIsland() ? 0 : Get<ILocationProxy>()->CurrentLocationIndex();
  Tell("looks at the map");
  // Tries the newest location first. From location 1 that is 3 and then 2, and if neither can be
  // entered the map is closed and the player stays.
  for (int location = 3; location > here; --location)
    if (Travel("Location0" + std::to_string(location))) return;
  CloseWindow();
}

// ---- Work

KeenPlayer::Order KeenPlayer::CurrentOrder() {
  if (!IsOnIsland()) {
    const auto contract = Get<IShortTermContractsProxy>();
    if (!contract->IsContractRunning()) return {};
    return {contract->GetRequiredCargoType(), contract->GetRequiredSegmentType()};
  }
  if (const QuestItem* quest = IslandQuest())
    for (const TaskItem* task : Get<IQuestsProxy>()->GetQuestTasks(*quest))
      if (const auto* delivery = task->GetEntityComponent<TaskFinishCargosComponentItem>())
        return {delivery->Definition()->cargoType, delivery->Definition()->segmentType};
  return {};
}

// Drags one piece of cargo to a vehicle. Cargo that a contract or quest wants comes first.
bool KeenPlayer::LoadOneByHand() {
  const Order order = CurrentOrder();
  // Places in the outer tenths of the screen are not used as the start or end of a drag.
  const auto isSeen = [this](Vector2 place) { return place.x > screen.x * 0.1f && place.x < screen.x * 0.9f; };
  struct Vehicle {
    CargoType cargo;
    Vector3 place;
    SegmentType kind;
  };
  std::vector<Vehicle> vehicles;
  for (auto* slot : All<TruckLoadingSlotView>())
    if (const TruckModel* truck = slot->Slot().Model();
        truck && truck->ModelState() == TruckModelState::LoadingZoneParked && !truck->IsFull())
      vehicles.push_back(
          {truck->GetCargoType(), slot->Object().Position() + Vector3(0, 0.7f), SegmentType::TruckLoadingArea});
  for (auto* lane : All<TrainSlotView>())
    if (const TrainModel* train = lane->IsParked() ? lane->Slot().Train() : nullptr; train && !train->IsFull())
      vehicles.push_back({train->GetCargoType(), lane->Position() + Vector3(0, 2), SegmentType::TrainStation});
  // The first pass serves the order and may scroll the line to reach its vehicle. The second takes
  // any vehicle already in sight, without scrolling.
  for (const bool isOrdered : {true, false}) {
    for (const Vehicle& vehicle : vehicles) {
      const bool fits = vehicle.cargo == order.cargo && vehicle.kind == order.kind;
      if (isOrdered && (!fits || !ShowPlace([&] { return At(vehicle.place); }))) continue;
      const Vector2 to = At(vehicle.place);
      if (!isSeen(to)) continue;
      for (const auto* cargo : All<CargoMono>()) {
        if (cargo->cargoType != vehicle.cargo || cargo->IsPickedUp() || !cargo->IsPickableByPlayer()) continue;
        // Worked out after the scrolling, because that moves the cargo on the screen too.
        const Vector2 from = At(cargo->Object());
        if (!isSeen(from)) continue;
        Drag(from, to);
        return true;
      }
    }
  }
  return false;
}

// Reports segments that have machines and vehicles, but have earned no money for a long time.
void KeenPlayer::WatchTraffic() {
  if (Now() < nextTrafficLook || IsOnIsland()) return;
  nextTrafficLook = Now() + 5;
  for (const ISegmentViewMediator* view : Get<IPlayfieldQuery>()->ActiveViews()) {
    const ISegment& segment = view->Segment();
    if (segment.VehiclesCount() == 0 || segment.GainPerIdleMinute({.needCranes = true}) <= 0) {
      // Forgetting the segment restarts its rest, so time without vehicles or cranes is not held
      // against it.
      lastPaid.erase(&segment);  // the rest begins when the machines can work
      continue;
    }
    // A segment seen for the first time starts its rest now. The reference lets the line below
    // write the new time straight into the map.
    double& last = lastPaid.try_emplace(&segment, Now()).first->second;
    if (Now() - last < longestRest) continue;
    diary.Fault(fmt::format("{} {} of location {} stands still", ToName(segment.GetSegmentType()), segment.Index() + 1,
                            segment.LocationIndex()));
    // A segment that goes on standing still is reported again after another ten minutes, not every
    // five seconds.
    last = Now();
  }
}

bool KeenPlayer::HasEverything() {
  const auto query = Get<IPlayfieldQuery>();
  return query->GetCurrentUnlocksCount(3) >= query->GetTotalUnlocksCount(3);
}
