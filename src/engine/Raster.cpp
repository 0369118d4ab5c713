#include "engine/Raster.h"

#include <algorithm>
#include <atomic>
#include <cstring>

namespace {

// Four pixels at a time. The compiler turns operations on these types into vector instructions.
using Pixels = uint32_t __attribute__((vector_size(16)));
using Words = uint16_t __attribute__((vector_size(16)));  // every other byte of the pixels, with room for a product
using Bytes = uint8_t __attribute__((vector_size(16)));
constexpr uint32_t everyOther = 0x00FF00FF;

inline Pixels Load(const uint32_t* pixels) {
  Pixels loaded;
  std::memcpy(&loaded, pixels, sizeof loaded);
  return loaded;
}
inline Pixels Repeat(uint32_t pixel) { return Pixels{pixel, pixel, pixel, pixel}; }

// Factors for the bytes of four pixels, from 0 to 255. 255 stands for 1.
struct Factor {
  Words even;
  Words odd;
};
inline Factor FactorOf(uint32_t tint) {
  return {Words(Repeat(tint & everyOther)), Words(Repeat(tint >> 8 & everyOther))};
}
// Returns how much of the colours below is still visible through these pixels.
inline Factor LeftBy(Pixels pixels) {
  const Pixels alphas = pixels >> 24;
  const Words left = 255 - Words(alphas | alphas << 16);
  return {left, left};
}
// pixels * factor / 255, rounded
inline Pixels Multiply(Pixels pixels, const Factor& factor) {
  Words even = Words(pixels & everyOther) * factor.even + 128;
  Words odd = Words(pixels >> 8 & everyOther) * factor.odd + 128;
  even = (even + (even >> 8)) >> 8;
  odd = odd + (odd >> 8);
  return Pixels(even) | (Pixels(odd) & ~everyOther);
}
inline Pixels Over(Pixels source, Pixels target) { return source + Multiply(target, LeftBy(source)); }

// Runs an operation on all pixels, but skips groups of four in which the source is transparent, as large parts of most
// pictures are.
template <class Operation>
inline void ForAll(uint32_t* target, const uint32_t* source, int count, Operation operation) {
  for (; count >= 4; count -= 4, target += 4, source += 4) {
    uint64_t two[2];
    std::memcpy(two, source, sizeof two);
    if ((two[0] | two[1]) == 0) continue;
    const Pixels result = operation(Load(source), Load(target));
    std::memcpy(target, &result, sizeof result);
  }
  for (; count > 0; --count, ++target, ++source) *target = operation(Repeat(*source), Repeat(*target))[0];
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
  ForAll(target, source, count, [](Pixels from, Pixels to) { return Over(from, to); });
}

void BlendPixels(uint32_t* target, const uint32_t* source, int count, Tint tint) {
  const Factor factor = FactorOf(tint.pixel);
  ForAll(target, source, count, [factor](Pixels from, Pixels to) { return Over(Multiply(from, factor), to); });
}

void AddPixels(uint32_t* target, const uint32_t* source, int count, Tint tint) {
  const Factor factor = FactorOf(tint.pixel);
  ForAll(target, source, count, [factor](Pixels from, Pixels to) {
    const Bytes sum = Bytes(Multiply(from, factor)) + Bytes(to);
    return Pixels(sum | Bytes(sum < Bytes(to)));  // a sum above 255 becomes 255
  });
}

void FillPixels(uint32_t* target, uint32_t color, int count) {
  if (color >> 24 == 255) {
    std::fill_n(target, count, color);
    return;
  }
  constexpr int most = 64;
  uint32_t source[most];
  std::fill_n(source, std::min(count, most), color);
  for (; count > 0; count -= most, target += most) BlendPixels(target, source, std::min(count, most));
}
