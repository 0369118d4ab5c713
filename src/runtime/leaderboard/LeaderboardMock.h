#pragma once
#include "base/Context.h"
#include "base/Random.h"
#include "runtime/leaderboard/ILeaderBoard.h"

// Invents the other players, since there is no server that knows them.
class LeaderboardMock final : public ILeaderBoard {
 public:
  void NotifyRankUpdated(int64_t newRank) override { rank = newRank; }
  void LoadRanksList(int64_t currentRank) override;

 private:
  std::vector<RankData> InitDatas(int64_t currentRank, const std::string& playerName, int rowCount);

  Inject<Random> random;
  int64_t rank = 0;
};
