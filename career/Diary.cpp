/*
 * Keeps two sets of notes: tallies for the current day, which EndDay prints and resets, and a
 * lasting record of first openings and faults, which PrintSummary and LongestWait read. Entries
 * are stamped with the day last given to Now, so Now has to be called before something is noted.
 * The texts serve as map keys: two things with the same text count as one.
 */
#include "Diary.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "base/Names.h"

namespace {

std::string Amount(double value) {
  constexpr const char* units[] = {"", "K", "M", "B", "T", "Qa", "Qi"};
  size_t unit = 0;
  // Numbers stay unscaled below 10,000, so 9,500 prints as $9500, while 12,345,678 is divided
  // twice and prints as $12M. The last unit takes whatever is left.
  for (; std::abs(value) >= 10'000 && unit + 1 < std::size(units); ++unit) value /= 1000;
  return fmt::format("${:.0f}{}", value, units[unit]);
}

std::string Listed(const std::map<std::string, int>& counts) {
  std::string text;
  for (const auto& [name, count] : counts) {
    if (!text.empty()) text += ", ";
    text += count > 1 ? fmt::format("{} x{}", name, count) : name;
  }
  return text;
}

bool IsNewThing(PurchaseType purchase) {
  using enum PurchaseType;
  constexpr PurchaseType things[] = {
      BuildingConstruction,    PurchaseTrain,    PurchaseTruckCrane,        TruckLanePurchase,
      TruckSegmentPurchase,    PurchaseDrone,    PurchaseSeaPortShip,       PurchaseSeaportCrane,
      PurchaseSeaPortForklift, PurchaseAirplane, PurchaseAirportTransporter};
  return std::find(std::begin(things), std::end(things), purchase) != std::end(things);
}

}  // namespace

void Diary::Opened(const std::string& what) {
  // emplace keeps the day of the first call, which DayOf returns later.
  if (!known.emplace(what, day).second) return;
  news.push_back({day, what});
  openedToday.push_back(what);
}

void Diary::Bought(PurchaseType purchase, int64_t price) {
  ++(IsNewThing(purchase) ? boughtNew : boughtLevels);
  spent[purchase] += price;
}

void Diary::Waits(const std::string& what, double price) { waiting = fmt::format("{} for {}", what, Amount(price)); }

void Diary::Met(const std::string& window, bool onReturn) { ++(onReturn ? greetings : interruptions)[window]; }

void Diary::Fault(const std::string& what) {
  // A repeated fault only raises its count. The first one also goes to faultList, so each text
  // listed there has a count for PrintSummary to look up.
  if (++faults[what] == 1) {
    faultList.push_back({day, what});
    std::fprintf(stderr, "day %.2f: FAULT: %s\n", day, what.c_str());
  }
}

void Diary::EndDay(int64_t money) {
  std::printf("Day %.0f: ", std::ceil(day));
  for (const std::string& what : openedToday) std::printf("%s; ", what.c_str());
  std::printf("%d things and %d levels bought; earned %s, away %s, was given %s, has %s", boughtNew, boughtLevels,
              Amount(double(earned)).c_str(), Amount(double(earnedAway)).c_str(), Amount(double(given)).c_str(),
              Amount(double(money)).c_str());
  if (!waiting.empty()) std::printf("; waits for %s", waiting.c_str());
  std::printf("\n");
  std::vector<std::pair<int64_t, PurchaseType>> costs;
  for (const auto& [purchase, amount] : spent) costs.emplace_back(amount, purchase);
  // Sorting the reversed range puts the largest amounts first, before the list is cut to three.
  std::sort(costs.rbegin(), costs.rend());
  costs.resize(std::min<size_t>(costs.size(), 3));
  std::printf("    spent most on:");
  for (const auto& [amount, purchase] : costs)
    std::printf(" %s %s;", std::string(ToName(purchase)).c_str(), Amount(double(amount)).c_str());
  std::printf("\n");
  if (!greetings.empty()) std::printf("    on return: %s\n", Listed(greetings).c_str());
  if (!interruptions.empty()) std::printf("    in between: %s\n", Listed(interruptions).c_str());
  std::fflush(stdout);
  openedToday.clear();
  greetings.clear();
  spent.clear();
  interruptions.clear();
  waiting.clear();
  boughtNew = boughtLevels = 0;
  earned = earnedAway = given = 0;
}

double Diary::LongestWait(double from, double to) const {
  // Relies on news being in order of days. With entries on days 3 and 7, the span from 2 to 10 has
  // gaps of 1, 4 and 3, so the result is 4. Without entries it is the whole span.
  double longest = 0, last = from;
  for (const Entry& entry : news) {
    if (entry.day < from || entry.day > to) continue;
    longest = std::max(longest, entry.day - last);
    last = entry.day;
  }
  return std::max(longest, to - last);
}

void Diary::PrintSummary() const {
  std::printf("\nWhat was new:\n");
  for (const Entry& entry : news) std::printf("  day %5.2f  %s\n", entry.day, entry.text.c_str());
  if (!faultList.empty()) std::printf("\nFaults:\n");
  for (const Entry& entry : faultList)
    std::printf("  day %5.2f  %s (%d times)\n", entry.day, entry.text.c_str(), faults.at(entry.text));
}
