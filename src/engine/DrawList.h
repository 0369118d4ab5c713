#pragma once
#include <memory>
#include <span>
#include <vector>

#include "engine/Geometry.h"
#include "engine/Raster.h"

// Whole pixels, y down.
struct PixelArea {
  int left = 0;
  int top = 0;
  int right = 0;
  int bottom = 0;
  int Width() const { return right - left; }
  int Height() const { return bottom - top; }
  bool IsEmpty() const { return right <= left || bottom <= top; }
  PixelArea Cut(const PixelArea& by) const {
    return {std::max(left, by.left), std::max(top, by.top), std::min(right, by.right), std::min(bottom, by.bottom)};
  }
};

// How pixels are laid on: tinted, and mixed or added.
struct Ink {
  Tint tint;
  bool additive = false;
};

// Everything that one frame shows, in order. Painting it divides the picture among several threads, so what is added
// must stay as it is until then. What looks the same as in the frame before is not painted again.
class DrawList {
 public:
  DrawList();
  ~DrawList();

  void Clear();
  // Pixel for pixel, with the upper left corner at x, y.
  void Copy(const Raster& raster, int x, int y, Ink ink, const PixelArea& clip);
  // Column i of the area shows the source's column columns[i], and so with rows: stretched, repeated, cut into nine.
  void Rearrange(const Raster& raster, const PixelArea& area, std::span<const uint16_t> columns,
                 std::span<const uint16_t> rows, Ink ink, const PixelArea& clip);
  // Scaled and turned about the centre, in degrees clockwise.
  void Turn(const Raster& raster, Vector2 center, Vector2 size, float degrees, Ink ink, const PixelArea& clip);
  void Fill(const PixelArea& area, uint32_t color);
  // Three corners for each triangle, y down. Neighbours meet without a seam.
  struct Corner {
    Vector2 position;
    float color[4];  // blue, green, red, alpha; 0 to 255, multiplied by alpha
  };
  void Triangles(std::span<const Corner> corners, const PixelArea& clip);

  // The pixels are those that the last frame was painted on.
  void Paint(uint32_t* pixels, int width, int height);
  // The parts that Paint has painted.
  const std::vector<PixelArea>& Changes() const { return changes; }

 private:
  enum class Kind { Copy, Rearrange, Turn, Fill, Triangles };
  struct Command {
    Kind kind;
    PixelArea area;  // all that it can touch
    Ink ink;
    const Raster* raster;
    int x;  // of the raster's upper left corner, for Rearrange that of the area
    int y;
    size_t first;  // in columnsAndRows, or in allCorners
    size_t count;
    float matrix[6];  // from target to source
    size_t rowCount = 0;
  };
  class Painter;
  class Crew;
  // A small piece of the picture.
  struct Tile {
    uint64_t hash;  // of all that can be seen there
    size_t first;   // the last command that hides all before it
  };
  // Neighbouring tiles that are painted together, from their first command on.
  struct Part {
    PixelArea area;
    size_t first;
  };
  struct Columns {
    int begin = 0;
    int end = 0;
  };
  static Columns HiddenBy(const Command& command, int top, int bottom);
  uint64_t HashOf(const Command& command) const;
  void FillTiles(int width, int height, int columns);
  void FindChanges(int width, int height);

  std::vector<Command> commands;
  std::vector<uint16_t> columnsAndRows;
  std::vector<Corner> allCorners;
  std::vector<Tile> tiles;
  std::vector<Tile> painted;  // those of the frame before
  int paintedWidth = 0;
  int paintedHeight = 0;
  std::vector<PixelArea> changes;
  std::vector<Part> parts;  // the same, divided among the painters
  std::unique_ptr<Crew> crew;
};
