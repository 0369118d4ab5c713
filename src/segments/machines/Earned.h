#pragma once
#include <algorithm>
#include <cstdint>

// Levels or lanes that the player has bought. In use are those that today's sheets know. All of them are saved, so that
// a sheet that is too short takes nothing away.
class Earned {
 public:
  Earned() = default;
  // From a file, which may hold any number.
  Earned(int32_t saved, int known)
      : all(std::clamp(saved, 0, farAboveAllSheets)), inUse(std::min(all, std::max(0, known))) {}

  operator int() const { return inUse; }
  int32_t Saved() const { return all; }
  // One more was bought: the sheets know it.
  Earned& operator++() {
    all = ++inUse;
    return *this;
  }

 private:
  static constexpr int32_t farAboveAllSheets = 1'000'000;  // they are added up
  int32_t all = 0;
  int32_t inUse = 0;
};
