#pragma once
#include <cstdint>
#include <random>
#include <utility>

// The game's only source of random numbers. It is injected, so that tests can seed it.
class Random {
 public:
  Random() : generator(std::random_device()()) {}
  explicit Random(uint64_t seed) : generator(seed) {}
  void Seed(uint64_t seed) { generator.seed(seed); }

  // Returns a number from `least` to `end` - 1, or `least` if that range is empty.
  int64_t Int(int64_t least, int64_t end) {
    if (end <= least) return least;
    return least + int64_t(generator() % uint64_t(end - least));
  }
  float Float(float least, float most) {
    return most <= least ? least : least + (most - least) * float(double(generator() >> 11) * 0x1p-53);
  }
  template <class List>
  void Shuffle(List& list) {
    for (size_t i = list.size(); i > 1; --i) std::swap(list[i - 1], list[size_t(Int(0, int64_t(i)))]);
  }

 private:
  std::mt19937_64 generator;
};
