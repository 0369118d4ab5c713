/*
 * Answers a request at once with rows made up on the spot, and builds none while nobody listens.
 */
#include "runtime/leaderboard/LeaderboardMock.h"

void LeaderboardMock::LoadRanksList(int64_t currentRank) {
  if (OnListLoaded.HasListeners()) OnListLoaded.Dispatch(InitDatas(currentRank, "YOU", 20));
}

// With 20 rows the player stands at index 10. For rank 50 the others draw ranks between 0 and 100,
// so the rows aren't sorted.
std::vector<RankData> LeaderboardMock::InitDatas(int64_t currentRank, const std::string& playerName, int rowCount) {
  std::vector<RankData> rows;
  for (int i = 0; i < rowCount; ++i)
    if (i == rowCount / 2)
      rows.push_back({currentRank, playerName});
    else
      rows.push_back({random->Int(0, 2 * currentRank), std::to_string(random->Int(2 * currentRank, 5 * currentRank))});
  return rows;
}
