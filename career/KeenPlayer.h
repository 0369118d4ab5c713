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

// Plays like a keen player: buys the cheapest thing that opens something new as soon as he can, small upgrades
// meanwhile, loads by hand while he waits, and answers whatever window comes. He goes by what he sees: price tags,
// arrows, marks on buttons.
class KeenPlayer : public Player {
 public:
  KeenPlayer(const std::string& name, Diary& notes);

  // The game closed for so long, and then a visit.
  void ComeBack(double secondsAway);
  void Play(double seconds);
  void Leave();
  bool HasEverything();
  // Pictures from one end of the line to the other, for people.
  void PhotographLine();

  bool tells = false;         // each step
  bool watchesVideos = true;  // for more money

 private:
  // Something that is for sale on the playfield.
  struct Wish {
    std::string what;
    double price;
    std::function<Vector2()> place;     // on the screen, or beside it
    const ISegment* segment = nullptr;  // where an arrow leads to it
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
  double Cash();  // what counts here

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
  // What a contract, or a quest of the island, wants to be loaded by hand.
  struct Order {
    CargoType cargo = CargoType::None;
    SegmentType kind = SegmentType::None;
  };
  Order CurrentOrder();
  bool LoadOneByHand();
  void WatchTraffic();

  Diary& diary;
  double cheapestWish = 0;  // that he can't pay yet
  double wishInMind = 0;
  bool hasWishes = false;                             // something is for sale in sight
  const ISegment* favourite = nullptr;                // sells what he can pay now
  std::map<const SceneObject*, double> tooExpensive;  // levels that he has looked at, by what they belong to
  std::map<const SceneObject*, int> missed;           // taps that opened nothing
  struct Miss {
    int count = 0;
    double until = 0;
  };
  std::map<std::string, Miss> misses;  // wishes that could not be had
  bool isGreeted = false, hasSeenCalendar = false, hasSeenLab = false;
  size_t lookedAt = 0;  // the segment
  double nextLook = 0, nextHudLook = 0, nextMapLook = 0;
  int64_t leftAt = 0, leftMoney = 0;
  int64_t counted = 0;  // the money that he has, as far as he knows where it is from
  int spent = 0;        // purchases so far
  double lastSpent = 0;
  std::map<const ISegment*, double> lastPaid;  // when each segment has earned something
  double nextTrafficLook = 0;
  std::string islandProgress;  // its quest, and how far that was when he left
  double islandProgressDay = 0;
  int errors = 0;
  Connections listening;
};
