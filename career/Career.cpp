#include <cstdio>
#include <cstring>
#include <ctime>

#include "KeenPlayer.h"
#include "base/Log.h"

namespace {

constexpr auto usage = R"(career [--casual] [--days N] [--visits N] [--seed N] [--tell]

Plays the whole game by itself, as fast as it can, and keeps a diary. Fails when something in there is wrong, or dull.

  --casual    plays 5 minutes three times a day, without videos, instead of 15 minutes six times
  --days N    ends after so many days; 90 without it
  --visits N  ends after so many visits
  --seed N    other luck; 0 is random
  --tell      tells of each step

TOLLBROOK_PICTURES names a folder for pictures of each day.
)";

// How often and how long a player plays. Each day's first visit begins at 7 o'clock. Times are in seconds.
constexpr double minute = 60, hour = 3600;
struct Habits {
  int visits;             // per day
  double length, rhythm;  // length of a visit, and time from the start of one visit to the next
  bool watchesVideos;
  // The limits that the balancing must keep, in days:
  double landmark;  // the island's main prize must be won by then
  double longestWaitInOpening, longestWaitLater;
};
constexpr Habits keen = {6, 15 * minute, 3 * hour, true, 5, 2.1, 4.1};
constexpr Habits casual = {3, 5 * minute, 6 * hour, false, 1e9, 3.1, 8.1};
constexpr double opening = 14;

}  // namespace

int main(int count, char** values) {
  int days = 90;
  int visitsLeft = -1;
  Habits habits = keen;
  Diary diary;
  KeenPlayer player("career", diary);
  for (int i = 1; i < count; ++i) {
    if (!std::strcmp(values[i], "--tell")) {
      player.tells = true;
    } else if (!std::strcmp(values[i], "--casual")) {
      habits = casual;
    } else if (!std::strcmp(values[i], "--days") && i + 1 < count) {
      days = std::atoi(values[++i]);
    } else if (!std::strcmp(values[i], "--visits") && i + 1 < count) {
      visitsLeft = std::atoi(values[++i]);
    } else if (!std::strcmp(values[i], "--seed") && i + 1 < count) {
      player.seed = std::strtoull(values[++i], nullptr, 10);
      player.BeginAnew();
    } else {
      std::fputs(usage, stderr);
      return 2;
    }
  }
  SetLogLevel(LogLevel::Error);
  player.watchesVideos = habits.watchesVideos;
  const double away = habits.rhythm - habits.length;
  const double night = 24 * hour - (habits.visits - 1) * habits.rhythm - habits.length;
  bool isDone = false;
  for (int day = 0; day < days && !isDone; ++day) {
    int64_t money = 0;
    for (int visit = 0; visit < habits.visits && !isDone; ++visit) {
      player.ComeBack(visit > 0 ? away : day > 0 ? night : 0);
      player.Play(habits.length);
      if (visit == habits.visits - 1) player.PhotographLine();
      money = player.Money();
      isDone = player.HasEverything() || --visitsLeft == 0;
      player.Leave();
    }
    diary.EndDay(money);
  }
  diary.PrintSummary();
  // The last hotel is the last new thing: waits after it don't count.
  const double end = std::min(diary.Today(), diary.DayOf("Hotel for Airport of location 3"));
  const double early = diary.LongestWait(0, std::min(opening, end));
  const double late = end > opening ? diary.LongestWait(opening, end) : 0;
  std::printf("\nLongest wait for something new: %.1f days in the first two weeks, %.1f days later\n", early, late);
  const bool hasLandmark = end < habits.landmark || diary.Has("landmark 1");
  if (!hasLandmark) std::printf("The island's main prize was not won\n");
  std::printf("Played %.1f days in %.0f s of the processor\n", diary.Today(), double(std::clock()) / CLOCKS_PER_SEC);
  return diary.HasFaults() || !hasLandmark || early > habits.longestWaitInOpening || late > habits.longestWaitLater ? 1
                                                                                                                    : 0;
}
