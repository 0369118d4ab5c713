#pragma once
#include <cstddef>
#include <cstdint>
#include <cstdlib>
#include <memory>
#include <vector>

// A picture in memory: rows from the top down, each pixel 0xAARRGGBB with its colours already multiplied by alpha. Each
// row knows its visible and its opaque part, which makes drawing faster.
class Raster {
 public:
  Raster() = default;
  Raster(int width, int height);

  int Width() const { return width; }
  int Height() const { return height; }
  size_t Bytes() const { return size_t(width + 2) * size_t(height + 2) * sizeof(uint32_t); }
  // Returns the first pixel of a row. The picture is surrounded by a border of one transparent pixel, which may be read
  // as well: rows -1 to Height(), columns -1 to Width().
  uint32_t* Row(int y) { return pixels.get() + size_t(y + 1) * size_t(width + 2) + 1; }
  const uint32_t* Row(int y) const { return const_cast<Raster*>(this)->Row(y); }

  struct Span {
    int begin = 0;  // the pixels before `begin`, and from `end` on, are transparent
    int end = 0;
    int opaqueBegin = 0;  // the longest opaque part, up to `opaqueEnd`
    int opaqueEnd = 0;
  };
  const Span& SpanOf(int y) const { return spans[size_t(y)]; }
  bool IsOpaque() const { return opaque; }
  bool promised = false;  // the pixels are drawn by the next Pictures::Finish()
  // Must be called when all pixels are written. Finds the spans, and gives the raster a new version.
  void Seal();
  // Rasters of the same version have the same pixels.
  uint64_t Version() const { return version; }

 private:
  int width = 0;
  int height = 0;
  bool opaque = false;
  uint64_t version = 0;
  // Allocated with calloc, so that the thread that draws the pixels also spends the time to clear them.
  std::unique_ptr<uint32_t[], decltype(&std::free)> pixels{nullptr, &std::free};
  std::vector<Span> spans;
};

// A factor for pixels, 0xAARRGGBB with the colours already multiplied by alpha. 255 stands for 1.
struct Tint {
  uint32_t pixel = 0xFFFFFFFF;
  bool IsNone() const { return pixel == 0xFFFFFFFF; }
};

// Blends `count` pixels over those of the target.
void BlendPixels(uint32_t* target, const uint32_t* source, int count);
void BlendPixels(uint32_t* target, const uint32_t* source, int count, Tint tint);
// Adds `count` pixels to those of the target, which can only become brighter.
void AddPixels(uint32_t* target, const uint32_t* source, int count, Tint tint);
// Blends one colour, 0xAARRGGBB multiplied by alpha, over `count` pixels of the target.
void FillPixels(uint32_t* target, uint32_t color, int count);
