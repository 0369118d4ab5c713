#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "base/Signal.h"

struct RankData {
  int64_t rank = 0;
  std::string name;
};

// The player's rank among all players. No screen shows it yet.
class ILeaderBoard {
 public:
  virtual ~ILeaderBoard() = default;

  virtual void NotifyRankUpdated(int64_t newRank) = 0;
  // Loads the players around that rank. OnListLoaded carries them.
  virtual void LoadRanksList(int64_t currentRank) = 0;
  Signal<const std::vector<RankData>&> OnListLoaded;
};
