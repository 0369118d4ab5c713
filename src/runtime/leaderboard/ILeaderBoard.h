#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "base/Signal.h"

struct RankData {
  int64_t rank = 0;
  std::string name;
};

// Where the player stands among all others.
class ILeaderBoard {
 public:
  virtual ~ILeaderBoard() = default;

  virtual void NotifyRankUpdated(int64_t newRank) = 0;
  // Answers with the neighbours of that rank.
  virtual void LoadRanksList(int64_t currentRank) = 0;
  Signal<const std::vector<RankData>&> OnListLoaded;
};
