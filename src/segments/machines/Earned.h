#pragma once
#include <algorithm>
#include <cstdint>

// A number of levels or lanes that the player has bought. The game uses only as many as today's sheets define, but
// saves all of them: a sheet that became shorter takes nothing away.
class Earned {
 public:
  Earned() = default;
  // `saved` comes from a file, and may be any number. `known` is how many the sheets define.
  Earned(int32_t saved, int known)
      : all(std::clamp(saved, 0, farAboveAllSheets)), inUse(std::min(all, std::max(0, known))) {}

  operator int() const { return inUse; }
  int32_t Saved() const { return all; }
  // Counts one more that the player has bought. The sheets must define it.
  Earned& operator++() {
    all = ++inUse;
    return *this;
  }

 private:
  static constexpr int32_t farAboveAllSheets = 1'000'000;  // keeps sums of levels from overflowing
  int32_t all = 0;
  int32_t inUse = 0;
};
