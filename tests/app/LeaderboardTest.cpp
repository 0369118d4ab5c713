/*
 * Checks the mock leaderboard's list of 20 rows, using a fixed seed.
 */
#include <gtest/gtest.h>

#include "runtime/leaderboard/LeaderboardMock.h"

namespace {

TEST(Leaderboard, ShowsThePlayerAmongOthers) {
  Random random(1);
  Context context;
  context.Bind<Random>().ToValue(random);
  const auto board = context.Make<LeaderboardMock>();
  std::vector<RankData> rows;
  const Connection loaded = board->OnListLoaded.Add([&rows](const std::vector<RankData>& list) { rows = list; });
  for (int64_t rank : {7, 0}) {
    board->LoadRanksList(rank);
    ASSERT_EQ(rows.size(), 20u);
    EXPECT_EQ(rows[10].rank, rank);
    EXPECT_EQ(rows[10].name, "YOU");
    // Removed because std::stoi throws on a name that isn't a number.
    rows.erase(rows.begin() + 10);
    for (const RankData& other : rows) {
      // For rank 7 the others have ranks 0 to 13 and names 14 to 34. For rank 0 both can only be
      // 0.
      EXPECT_TRUE(other.rank >= 0 && other.rank <= std::max<int64_t>(0, 2 * rank - 1)) << other.rank;
      const int name = std::stoi(other.name);
      EXPECT_TRUE(name >= 2 * rank && name <= std::max<int64_t>(0, 5 * rank - 1)) << name;
    }
  }
}

}  // namespace
