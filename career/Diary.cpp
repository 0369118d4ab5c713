#include "Diary.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <cstdio>

namespace {

std::string Amount(double value) {
  constexpr const char* units[] = {"", "K", "M", "B", "T", "Qa", "Qi"};
  size_t unit = 0;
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

}  // namespace

void Diary::Opened(const std::string& what) {
  if (!known.emplace(what, day).second) return;
  news.push_back({day, what});
  openedToday.push_back(what);
}

void Diary::Bought(const std::string& what, int64_t) { ++(what.empty() ? boughtLevels : boughtNew); }

void Diary::Waits(const std::string& what, double price) { waiting = fmt::format("{} for {}", what, Amount(price)); }

void Diary::Met(const std::string& window, bool onReturn) { ++(onReturn ? greetings : interruptions)[window]; }

void Diary::Fault(const std::string& what) {
  if (++faults[what] == 1) {
    faultList.push_back({day, what});
    std::fprintf(stderr, "day %.2f: FAULT: %s\n", day, what.c_str());
  }
}

void Diary::EndDay(int64_t money) {
  std::printf("Day %.0f: ", std::ceil(day));
  for (const std::string& what : openedToday) std::printf("%s; ", what.c_str());
  std::printf("%d things and %d levels bought; earned %s, away %s, has %s", boughtNew, boughtLevels,
              Amount(double(earned)).c_str(), Amount(double(earnedAway)).c_str(), Amount(double(money)).c_str());
  if (!waiting.empty()) std::printf("; waits for %s", waiting.c_str());
  std::printf("\n");
  if (!greetings.empty()) std::printf("    on return: %s\n", Listed(greetings).c_str());
  if (!interruptions.empty()) std::printf("    in between: %s\n", Listed(interruptions).c_str());
  std::fflush(stdout);
  openedToday.clear();
  greetings.clear();
  interruptions.clear();
  waiting.clear();
  boughtNew = boughtLevels = 0;
  earned = earnedAway = 0;
}

double Diary::LongestWait(double from, double to) const {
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
