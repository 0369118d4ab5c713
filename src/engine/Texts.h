#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/Geometry.h"
#include "engine/Pictures.h"
#include "engine/Raster.h"

// A stretch of one line that is drawn at once. Lengths are in line heights, so that a layout holds for every size.
struct TextRun {
  std::string text;
  int face = 0;
  bool bold = false;
  std::optional<Color> color;
  int link = -1;
  float x = 0;
  float width = 0;
};

struct TextLayout {
  struct Line {
    float width = 0;
    std::vector<TextRun> runs;
  };
  float width = 0;  // of the widest line
  std::vector<Line> lines;
  std::vector<std::string> links;
};

// Sets texts in the game's typefaces: breaks them into lines and makes their pixels. Both are kept while in use.
class Texts {
 public:
  Texts();
  ~Texts();

  // Breaks lines at `wrapWidth` line heights; 0 only where the text says so.
  const TextLayout& LayOut(std::string_view text, float wrapWidth);

  // A run's pixels in white, to be tinted, and where their upper left corner lies from the run's start on its baseline.
  struct Shape {
    Raster raster;
    int left = 0;
    int top = 0;
  };
  // With a rim, the pixels are the text grown by that many pixels on all sides. While its size keeps changing this may
  // be one of another size, to be scaled. Holds until the next frame.
  struct Drawn {
    const Shape& shape;
    float scale;
  };
  Drawn Draw(const TextRun& run, float lineHeight, float rim);
  void NextFrame();

  // From the top of a line to its baseline, in line heights: capitals stand in the middle of their line.
  static constexpr float baseline = 0.78f;

 private:
  struct Key {
    std::string_view text;
    uint64_t traits;
    bool operator==(const Key&) const = default;
  };
  struct KeyHash {
    size_t operator()(const Key& key) const { return TextHash()(key.text) ^ key.traits * 0x9E3779B97F4A7C15u; }
  };
  template <class T>
  struct Kept {
    std::string text;  // what the key points to
    int64_t lastUse = 0;
    T value;
  };
  template <class T>
  using Cache = std::unordered_map<Key, std::unique_ptr<Kept<T>>, KeyHash>;
  // A text at one of the sizes at which it is shown, in eighths of a pixel.
  struct Sized {
    int size;
    int rim;
    int64_t firstFrame;
    int64_t lastFrame;
    int64_t madeIn = 0;                      // this frame
    std::unique_ptr<Shape> shape = nullptr;  // made when the size has come to rest
  };
  struct Setter;
  struct Typefaces;
  std::unique_ptr<Shape> Make(const TextRun& run, int size, int rim);

  std::unique_ptr<Typefaces> typefaces;
  Cache<TextLayout> layouts;
  Cache<std::vector<Sized>> shapes;
  int64_t uses = 0;
  int64_t frame = 0;
  size_t shapeBytes = 0;
};
