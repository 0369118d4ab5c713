#pragma once
#include <atomic>
#include <filesystem>
#include <future>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/Geometry.h"
#include "engine/Raster.h"
#include "engine/WorkQueue.h"

class Assets;

// Lets maps with std::string keys be searched with a string_view, without a copy.
struct TextHash {
  using is_transparent = void;
  size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};

// Pairs of colours, written as in SVG files, "#7cc45b": the original colour, and the one drawn in its place.
using ColorChanges = std::vector<std::pair<std::string, std::string>>;

// The pictures of the assets: their natural sizes, and their pixels at the sizes at which they are shown.
class Pictures {
 public:
  explicit Pictures(const Assets& files);
  ~Pictures();

  // Replaces colours in all pictures of the playfield. An empty list brings the original ones back.
  void ChangeColors(const ColorChanges& changes);

  // Returns the size of a picture in its own units. A missing picture has the size 0, and is logged once.
  Vector2 SizeOf(std::string_view path);
  // Returns a picture in the given size in pixels, or nullptr when the picture is missing. While the wanted size keeps
  // changing, the raster may have another size and must be scaled. The pixels of a new raster are there after Finish().
  const Raster* Show(std::string_view path, int width, int height, bool mirrored);
  // Draws the pixels of all new rasters that Show() has returned, on several threads. Returns when they are complete.
  void Finish();
  // Draws a picture in the background, so that Show() has it ready in this size. Must be called in each frame as long
  // as the picture may soon be shown: drawing begins after a few frames.
  void Prepare(std::string_view path, int width, int height, bool mirrored);
  // Must be called once a frame. Frees rasters that are no longer shown if all of them need too much memory, or if the
  // screen's size has changed. Pointers from Show() are valid until this call.
  void NextFrame(int screenWidth, int screenHeight);

 private:
  struct Shown {
    int width;
    int height;
    bool mirrored;
    const ColorChanges* colors;
    int64_t firstFrame;
    int64_t lastFrame;
    std::unique_ptr<Raster> raster = nullptr;  // null until the size has stopped changing
    std::shared_future<void> making = {};  // draws the pixels in the first thread that waits for it; empty after that
    bool IsMade();
  };
  struct Picture {
    std::filesystem::path file;
    std::string svg;  // the file's text, drawn again for each size
    Vector2 size;
    std::vector<Shown> shown;
    bool isOfPlayfield = false;
    const ColorChanges* asked = nullptr;  // the colours for which `isChanged` was found out
    bool isChanged = false;
  };
  struct Promise {
    Raster* raster;
    std::shared_future<void> making;
  };
  Picture& Find(std::string_view path);
  const ColorChanges* ColorsOf(Picture& picture) const;  // null if the picture keeps its own colours
  void Begin(const Picture& picture, Shown& shown);
  void DropUnseenSince(int64_t oldest);

  const Assets& assets;
  // All colour changes used so far. Rasters refer to them, and are ready when the player returns to a location. Must be
  // destroyed after `background`.
  std::vector<std::unique_ptr<const ColorChanges>> allColors;
  const ColorChanges* colors = nullptr;
  std::atomic<int> unfinished = 0;  // number of rasters whose pixels are not complete
  std::unordered_map<std::string, Picture, TextHash, std::equal_to<>> pictures;
  std::vector<Promise> promises;
  int64_t frame = 0;
  std::pair<int, int> screen;
  int64_t resized = 0;  // the frame in which the screen's size changed last
  size_t bytes = 0;     // memory of all rasters, including unfinished ones
  std::atomic<bool> ending = false;
  WorkQueue background;
};
