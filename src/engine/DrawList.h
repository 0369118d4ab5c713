#pragma once
#include <memory>
#include <span>
#include <vector>

#include "engine/Geometry.h"
#include "engine/Raster.h"

// An area in whole pixels, from the upper left corner. `right` and `bottom` are just outside.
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

// How pixels are drawn: multiplied by a tint, then laid over the others or added to them.
struct Ink {
  Tint tint;
  bool additive = false;
};

// The drawing commands of one frame, in order. Paint() runs them on several threads, and paints only what has changed
// since the last frame. Rasters must stay alive and unchanged until it returns.
class DrawList {
 public:
  DrawList();
  ~DrawList();

  void Clear();
  // Draws a raster in its own size, with the upper left corner at x, y.
  void Copy(const Raster& raster, int x, int y, Ink ink, const PixelArea& clip);
  // Fills the area's column i from the raster's column columns[i], and its rows in the same way. This stretches,
  // repeats or cuts a raster into nine parts.
  void Rearrange(const Raster& raster, const PixelArea& area, std::span<const uint16_t> columns,
                 std::span<const uint16_t> rows, Ink ink, const PixelArea& clip);
  // Draws a raster scaled, and turned clockwise about its centre.
  void Turn(const Raster& raster, Vector2 center, Vector2 size, float degrees, Ink ink, const PixelArea& clip);
  void Fill(const PixelArea& area, uint32_t color);
  // Draws triangles, each with three corners. y points down. There is no seam between neighbours.
  struct Corner {
    Vector2 position;
    float color[4];  // blue, green, red, alpha; 0 to 255, multiplied by alpha
  };
  void Triangles(std::span<const Corner> corners, const PixelArea& clip);

  // Paints the frame. `pixels` must still hold the picture of the last call: only changed parts are painted.
  void Paint(uint32_t* pixels, int width, int height);
  // Returns the areas that the last Paint() has painted.
  const std::vector<PixelArea>& Changes() const { return changes; }

 private:
  enum class Kind { Copy, Rearrange, Turn, Fill, Triangles };
  struct Command {
    Kind kind;
    PixelArea area;  // the command changes no pixel outside
    Ink ink;
    const Raster* raster;
    int x;  // upper left corner of the raster, or for Rearrange of the area
    int y;
    size_t first;  // index in columnsAndRows or allCorners
    size_t count;
    float matrix[6];  // maps a point of the picture to one of the raster
    size_t rowCount = 0;
  };
  class Painter;
  class Crew;
  // A small piece of the picture. Tiles with the same hash as in the last frame are not painted again.
  struct Tile {
    uint64_t hash;  // of all commands that can be seen in the tile
    size_t first;   // the last command that covers the whole tile: painting starts there
  };
  // Neighbouring tiles that are painted together, starting with the command `first`.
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
  std::vector<Tile> painted;  // the tiles of the last frame
  int paintedWidth = 0;
  int paintedHeight = 0;
  std::vector<PixelArea> changes;
  std::vector<Part> parts;  // the changes, divided among the threads
  std::unique_ptr<Crew> crew;
};
