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

// Hashes texts so that maps can be searched without making a string.
struct TextHash {
  using is_transparent = void;
  size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};

// Colours as they stand in the texts of SVGs, "#7cc45b", and what is drawn in place of each.
using ColorChanges = std::vector<std::pair<std::string, std::string>>;

// The pictures of the assets: their natural sizes, and their pixels at the sizes at which they are shown.
class Pictures {
 public:
  explicit Pictures(const Assets& files);
  ~Pictures();

  // From now on, for all pictures of the playfield. None: their own colours.
  void ChangeColors(const ColorChanges& changes);

  // In the picture's own units; 0 for a missing one, which is logged once.
  Vector2 SizeOf(std::string_view path);
  // The picture for that many pixels. While its size keeps changing this may be one of another size, to be scaled. The
  // pixels of new ones come with `Finish`.
  const Raster* Show(std::string_view path, int width, int height, bool mirrored);
  // Makes all that Show has promised, side by side.
  void Finish();
  // Has it made in the background, for the moment when it is shown at that size. Again in each frame that it may come.
  void Prepare(std::string_view path, int width, int height, bool mirrored);
  // Frees what is no longer shown when there is too much of it, or since the screen has another size. Pointers from
  // Show hold until then.
  void NextFrame(int screenWidth, int screenHeight);

 private:
  struct Shown {
    int width;
    int height;
    bool mirrored;
    const ColorChanges* colors;
    int64_t firstFrame;
    int64_t lastFrame;
    std::unique_ptr<Raster> raster = nullptr;  // made when the size has come to rest
    std::shared_future<void> making = {};      // by whoever waits for it first; until its pixels are known to be there
    bool IsMade();
  };
  struct Picture {
    std::filesystem::path file;
    std::string svg;  // its text: it is drawn anew for each size
    Vector2 size;
    std::vector<Shown> shown;
    bool isOfPlayfield = false;
    const ColorChanges* asked = nullptr;  // whether it has any of these colours
    bool isChanged = false;
  };
  struct Promise {
    Raster* raster;
    std::shared_future<void> making;
  };
  Picture& Find(std::string_view path);
  const ColorChanges* ColorsOf(Picture& picture) const;  // none if it keeps its own
  void Begin(const Picture& picture, Shown& shown);
  void DropUnseenSince(int64_t oldest);

  const Assets& assets;
  // That were ever wanted: whoever returns finds his rasters. They outlive what is still being made.
  std::vector<std::unique_ptr<const ColorChanges>> allColors;
  const ColorChanges* colors = nullptr;
  std::atomic<int> unfinished = 0;  // rasters
  std::unordered_map<std::string, Picture, TextHash, std::equal_to<>> pictures;
  std::vector<Promise> promises;
  int64_t frame = 0;
  std::pair<int, int> screen;
  int64_t resized = 0;  // the frame when the screen got its size
  size_t bytes = 0;     // of all rasters, also of those that are still being made
  std::atomic<bool> ending = false;
  WorkQueue background;
};
