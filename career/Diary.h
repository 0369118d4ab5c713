#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "states/EconomyTypes.h"

// Records what happened in a career, prints it day by day, and knows how long the player waited for something new.
class Diary {
 public:
  struct Entry {
    double day;  // since the first start
    std::string text;
  };

  void Now(double newDay) { day = newDay; }
  double Today() const { return day; }

  // Notes that the player has got or seen something new to come back for: a segment, a building, a location, or a part
  // of the game. Only the first call for each counts.
  void Opened(const std::string& what);
  void Bought(PurchaseType purchase, int64_t price);
  // Money by its source: deliveries and buildings (Earned), income for the time away (EarnedAway), contracts, gifts and
  // other rewards (Given).
  void Earned(int64_t amount) { earned += amount; }
  void EarnedAway(int64_t amount) { earnedAway += amount; }
  void Given(int64_t amount) { given += amount; }
  void Waits(const std::string& what, double price);
  // Notes a window that opened by itself. `onReturn`: it greeted the player at the start of a visit.
  void Met(const std::string& window, bool onReturn);
  void Fault(const std::string& what);
  void EndDay(int64_t money);

  void PrintSummary() const;
  // Returns the longest time without anything new between two days, in days.
  double LongestWait(double from, double to) const;
  bool HasFaults() const { return !faults.empty(); }
  bool Has(const std::string& what) const { return known.contains(what); }
  double DayOf(const std::string& what) const { return Has(what) ? known.at(what) : 1e9; }  // 1e9: never

 private:
  double day = 0;
  std::map<std::string, double> known;
  std::vector<Entry> news;
  std::map<std::string, int> faults;
  std::vector<Entry> faultList;

  // Since the last EndDay
  std::vector<std::string> openedToday;
  int boughtNew = 0, boughtLevels = 0;
  int64_t earned = 0, earnedAway = 0, given = 0;
  std::string waiting;
  std::map<PurchaseType, int64_t> spent;
  std::map<std::string, int> greetings, interruptions;
};
