#include "engine/Raster.h"

#include <algorithm>
#include <atomic>
#include <cstring>

namespace {

// Two pixels at a time. The compiler turns these into whatever vector instructions the machine has.
using Bytes = uint8_t __attribute__((vector_size(8)));
using Words = uint16_t __attribute__((vector_size(16)));

inline Words Widen(uint64_t two) {
  Bytes bytes;
  std::memcpy(&bytes, &two, 8);
  return __builtin_convertvector(bytes, Words);
}
inline uint64_t Narrow(Words words) {
  const Bytes bytes = __builtin_convertvector(words, Bytes);
  uint64_t two = 0;
  std::memcpy(&two, &bytes, 8);
  return two;
}
inline Words Alphas(Words words) { return __builtin_shuffle(words, Words{3, 3, 3, 3, 7, 7, 7, 7}); }
// a * b / 255, rounded
inline Words Multiply(Words a, Words b) {
  const Words product = a * b + 128;
  return (product + (product >> 8)) >> 8;
}
inline Words Over(Words source, Words target) { return source + Multiply(target, 255 - Alphas(source)); }

// Runs an operation on pairs of pixels, and on a last single one.
template <class Operation>
inline void ForPairs(uint32_t* target, const uint32_t* source, int count, Operation operation) {
  int i = 0;
  for (; i + 2 <= count; i += 2) {
    uint64_t from, to;
    std::memcpy(&from, source + i, 8);
    std::memcpy(&to, target + i, 8);
    to = operation(from, to);
    std::memcpy(target + i, &to, 8);
  }
  if (i < count) target[i] = uint32_t(operation(source[i], target[i]));
}

}  // namespace

Raster::Raster(int w, int h) : width(w), height(h), spans(size_t(std::max(h, 0))) {
  pixels.reset(static_cast<uint32_t*>(std::calloc(Bytes(), 1)));
  if (!pixels) throw std::bad_alloc();
}

void Raster::Seal() {
  static std::atomic<uint64_t> versions = 0;
  version = ++versions;
  opaque = height > 0;
  for (int y = 0; y < height; ++y) {
    const uint32_t* row = Row(y);
    Span& span = spans[size_t(y)] = {};
    span.end = width;
    while (span.end > 0 && row[span.end - 1] == 0) --span.end;
    while (span.begin < span.end && row[span.begin] == 0) ++span.begin;
    for (int x = span.begin; x < span.end;) {
      const int from = x;
      while (x < span.end && row[x] >> 24 == 255) ++x;
      if (x - from > span.opaqueEnd - span.opaqueBegin) {
        span.opaqueBegin = from;
        span.opaqueEnd = x;
      }
      ++x;
    }
    opaque = opaque && span.opaqueEnd - span.opaqueBegin == width;
  }
}

void BlendPixels(uint32_t* target, const uint32_t* source, int count) {
  ForPairs(target, source, count, [](uint64_t from, uint64_t to) { return Narrow(Over(Widen(from), Widen(to))); });
}

void BlendPixels(uint32_t* target, const uint32_t* source, int count, Tint tint) {
  const Words factor = Widen(uint64_t(tint.pixel) << 32 | tint.pixel);
  ForPairs(target, source, count,
           [factor](uint64_t from, uint64_t to) { return Narrow(Over(Multiply(Widen(from), factor), Widen(to))); });
}

void AddPixels(uint32_t* target, const uint32_t* source, int count, Tint tint) {
  const Words factor = Widen(uint64_t(tint.pixel) << 32 | tint.pixel);
  ForPairs(target, source, count, [factor](uint64_t from, uint64_t to) {
    const Words sum = Multiply(Widen(from), factor) + Widen(to);
    const Words tooMuch = sum > 255;  // all bits set where it is
    return Narrow((sum & ~tooMuch) | (tooMuch & 255));
  });
}

void FillPixels(uint32_t* target, uint32_t color, int count) {
  if (color >> 24 == 255) {
    std::fill_n(target, count, color);
    return;
  }
  const Words source = Widen(uint64_t(color) << 32 | color);
  const Words left = 255 - Alphas(source);
  ForPairs(target, target, count,
           [source, left](uint64_t, uint64_t to) { return Narrow(source + Multiply(Widen(to), left)); });
}
