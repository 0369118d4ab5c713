#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "states/EconomyTypes.h"

// What happened in a career, day by day, and whether that is good enough.
class Diary {
 public:
  struct Entry {
    double day;  // since the first start
    std::string text;
  };

  void Now(double newDay) { day = newDay; }
  double Today() const { return day; }

  // A segment, a building, a location, or a part of the game that the player had never seen: what he comes back for.
  // Each counts once.
  void Opened(const std::string& what);
  void Bought(PurchaseType purchase, int64_t price);
  // Money: from deliveries and buildings, for the time away, and from contracts, gifts and other rewards.
  void Earned(int64_t amount) { earned += amount; }
  void EarnedAway(int64_t amount) { earnedAway += amount; }
  void Given(int64_t amount) { given += amount; }
  void Waits(const std::string& what, double price);
  // A window that came by itself.
  void Met(const std::string& window, bool onReturn);
  void Fault(const std::string& what);
  void EndDay(int64_t money);

  void PrintSummary() const;
  // The longest time without anything new between two days.
  double LongestWait(double from, double to) const;
  bool HasFaults() const { return !faults.empty(); }
  bool Has(const std::string& what) const { return known.contains(what); }
  double DayOf(const std::string& what) const { return Has(what) ? known.at(what) : 1e9; }  // never: far away

 private:
  double day = 0;
  std::map<std::string, double> known;
  std::vector<Entry> news;
  std::map<std::string, int> faults;
  std::vector<Entry> faultList;

  // Of the day
  std::vector<std::string> openedToday;
  int boughtNew = 0, boughtLevels = 0;
  int64_t earned = 0, earnedAway = 0, given = 0;
  std::string waiting;
  std::map<PurchaseType, int64_t> spent;
  std::map<std::string, int> greetings, interruptions;
};
