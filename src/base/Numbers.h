#pragma once
#include <cmath>
#include <cstdint>
#include <limits>

// Conversions from floating point. All of them saturate, and NaN gives 0.

template <class Integer>
constexpr Integer Saturate(double whole) {
  constexpr double least = double(std::numeric_limits<Integer>::min());
  constexpr double beyond = -double(std::numeric_limits<int64_t>::min());
  constexpr double most = sizeof(Integer) == 8 ? beyond : double(std::numeric_limits<Integer>::max());
  if (whole != whole) return 0;
  if (whole <= least) return std::numeric_limits<Integer>::min();
  if (whole >= most) return std::numeric_limits<Integer>::max();
  return Integer(whole);
}

// Rounds toward zero.
template <class Integer = int64_t>
Integer Truncate(double value) {
  return Saturate<Integer>(std::trunc(value));
}
// Rounds to the nearest whole number, and halves to the even one.
template <class Integer = int64_t>
Integer RoundHalfEven(double value) {
  const double down = std::floor(value);
  const double rest = value - down;
  const bool up = rest > 0.5 || (rest == 0.5 && std::fmod(down, 2) != 0);
  return Saturate<Integer>(up ? down + 1 : down);
}
// Rounds to the nearest whole number, and halves away from zero.
template <class Integer = int64_t>
Integer RoundHalfAway(double value) {
  return Saturate<Integer>(std::round(value));
}
template <class Integer = int64_t>
Integer RoundUp(double value) {
  return Saturate<Integer>(std::ceil(value));
}
template <class Integer = int64_t>
Integer RoundDown(double value) {
  return Saturate<Integer>(std::floor(value));
}

// Arithmetic for money: results stop at the limits of int64_t instead of overflowing.
constexpr int64_t AddSaturating(int64_t a, int64_t b) {
  int64_t sum = 0;
  if (!__builtin_add_overflow(a, b, &sum)) return sum;
  return a > 0 ? std::numeric_limits<int64_t>::max() : std::numeric_limits<int64_t>::min();
}
constexpr int64_t SubtractSaturating(int64_t a, int64_t b) {
  int64_t difference = 0;
  if (!__builtin_sub_overflow(a, b, &difference)) return difference;
  return b < 0 ? std::numeric_limits<int64_t>::max() : std::numeric_limits<int64_t>::min();
}
constexpr int64_t MultiplySaturating(int64_t a, int64_t b) {
  int64_t product = 0;
  if (!__builtin_mul_overflow(a, b, &product)) return product;
  return (a > 0) == (b > 0) ? std::numeric_limits<int64_t>::max() : std::numeric_limits<int64_t>::min();
}
