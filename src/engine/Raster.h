#pragma once
#include <cstddef>
#include <cstdint>
#include <cstdlib>
#include <memory>
#include <vector>

// A picture in memory: rows from the top down, each pixel 0xAARRGGBB with its colours already multiplied by alpha.
// Rows know where they begin and end and where they hide what is below, which is what makes drawing them cheap.
class Raster {
 public:
  Raster() = default;
  Raster(int width, int height);

  int Width() const { return width; }
  int Height() const { return height; }
  size_t Bytes() const { return size_t(width + 2) * size_t(height + 2) * sizeof(uint32_t); }
  // One transparent pixel lies around the picture, so that soft edges can read beyond them: rows -1 to Height().
  uint32_t* Row(int y) { return pixels.get() + size_t(y + 1) * size_t(width + 2) + 1; }
  const uint32_t* Row(int y) const { return const_cast<Raster*>(this)->Row(y); }

  struct Span {
    int begin = 0;  // nothing is visible before, or from `end` on
    int end = 0;
    int opaqueBegin = 0;  // everything in between covers what is below
    int opaqueEnd = 0;
  };
  const Span& SpanOf(int y) const { return spans[size_t(y)]; }
  bool IsOpaque() const { return opaque; }
  bool promised = false;  // its pixels are still to come; for those who hand it out
  // Called when all pixels are written.
  void Seal();
  // Rasters of the same version have the same pixels.
  uint64_t Version() const { return version; }

 private:
  int width = 0;
  int height = 0;
  bool opaque = false;
  uint64_t version = 0;
  // Zeros from the system: whoever writes them first, in whatever thread, takes the time to get them.
  std::unique_ptr<uint32_t[], decltype(&std::free)> pixels{nullptr, &std::free};
  std::vector<Span> spans;
};

// What a picture's pixels are multiplied by, 0 to 255 each: colours contain the alpha already.
struct Tint {
  uint32_t pixel = 0xFFFFFFFF;
  bool IsNone() const { return pixel == 0xFFFFFFFF; }
};

// Lays `count` pixels over those of the target.
void BlendPixels(uint32_t* target, const uint32_t* source, int count);
void BlendPixels(uint32_t* target, const uint32_t* source, int count, Tint tint);
// Adds them, so that they only brighten.
void AddPixels(uint32_t* target, const uint32_t* source, int count, Tint tint);
// Lays one colour over all of them.
void FillPixels(uint32_t* target, uint32_t color, int count);
