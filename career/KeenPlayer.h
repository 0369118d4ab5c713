#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "../tests/play/Player.h"
#include "Diary.h"
#include "engine/Controls.h"

class ISegment;
class ISegmentViewMediator;
class QuestItem;
class UpgradeIndicator;

// Plays like a keen player: buys the cheapest new thing as soon as there is money for it, small upgrades meanwhile,
// loads by hand while waiting, and answers every window. Decides by what can be seen: price tags, arrows, marks on
// buttons.
class KeenPlayer : public Player {
 public:
  KeenPlayer(const std::string& name, Diary& notes);

  // Begins a visit, after the game was closed for so many seconds. 0 for the very first visit.
  void ComeBack(double secondsAway);
  void Play(double seconds);
  void Leave();
  bool HasEverything();
  // Saves pictures of the whole line when TOLLBROOK_PICTURES names a folder.
  void PhotographLine();

  bool tells = false;         // prints each step
  bool watchesVideos = true;  // where they bring money or rewards

 private:
  // Something that is for sale on the playfield.
  struct Wish {
    std::string what;
    double price;
    std::function<Vector2()> place;     // screen position, maybe off the screen; empty: only an arrow leads there
    const ISegment* segment = nullptr;  // the seller, for wishes without a place
  };

  double Now() const { return game->time.realSeconds; }
  void Watch();
  void CountMoney();
  const ISegmentViewMediator* ViewAt(float x);
  void Tell(const std::string& what);

  // Windows
  SceneObject* Window();
  void AnswerWindows(bool comeByThemselves = true);
  bool TapIn(SceneObject& window, const std::string& control);
  void CloseWindow();

  // Shopping
  std::vector<Wish> WishesOnSale();
  bool BuySomethingNew();
  bool BuyUpgrades();
  bool IsToldToUpgrade();
  void LookAround();
  int Shop(double mostForLevels, const SceneObject* thing = nullptr);
  bool ShowPlace(const std::function<Vector2()>& place);
  static double ReadPrice(std::string_view text);
  static double PriceOn(const SceneObject& control);
  static bool CostsMoney(const SceneObject& control);
  std::optional<Vector2> PlaceToTap(const SceneObject& arrow, const SceneObject*& thing);

  static std::string PathFrom(const SceneObject& root, const SceneObject& control);
  double Cash();  // the money of the current location

  void UseHud();
  void VisitLab();
  bool LearnSkill(const SceneObject& skills);

  // Travels
  bool IsOnIsland();
  bool OpenMap();
  bool Travel(const std::string& place);
  void VisitIsland(double seconds);
  const QuestItem* IslandQuest();
  void WatchIslandQuest();
  void VisitMap();

  void WorkUntil(double end);
  // Cargo that a contract, or a quest of the island, wants to be loaded by hand.
  struct Order {
    CargoType cargo = CargoType::None;
    SegmentType kind = SegmentType::None;
  };
  Order CurrentOrder();
  bool LoadOneByHand();
  void WatchTraffic();

  Diary& diary;
  double cheapestWish = 0;  // price of the next new thing, for which money is kept; 0: none
  double wishInMind = 0;
  bool hasWishes = false;                             // something new is for sale in sight
  const ISegment* favourite = nullptr;                // sells a vehicle that can be paid now
  std::map<const SceneObject*, double> tooExpensive;  // price of the cheapest level that each thing offered
  std::map<const SceneObject*, int> missed;           // failed taps on each thing
  struct Miss {
    int count = 0;
    double until = 0;
  };
  std::map<std::string, Miss> misses;  // failed tries to buy each wish
  bool isGreeted = false, hasSeenCalendar = false, hasSeenLab = false;
  size_t lookedAt = 0;  // index of the segment to which the player has scrolled last
  double nextLook = 0, nextHudLook = 0, nextMapLook = 0;
  int64_t leftAt = 0, leftMoney = 0;
  int64_t counted = 0;  // the money that all reported gains and purchases add up to
  int spent = 0;        // purchases so far
  double lastSpent = 0;
  std::map<const ISegment*, double> lastPaid;  // when each segment has earned money, in seconds
  double nextTrafficLook = 0;
  std::string islandProgress;  // the island's quest and its progress at the end of the last visit
  double islandProgressDay = 0;
  int errors = 0;
  Connections listening;
};
