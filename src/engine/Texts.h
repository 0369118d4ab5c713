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

struct TextStyle;

// A part of a line that is drawn at once. Lengths are in line heights, so that a layout is right for every text size.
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
  float width = 0;  // the width of the widest line
  std::vector<Line> lines;
  std::vector<std::string> links;
};

// Breaks texts into lines, and draws their pixels in the game's typefaces. The results are kept while they are in use.
class Texts {
 public:
  Texts();
  ~Texts();

  // Reads the marks of a text and breaks it into lines, as the style says. The layout stays valid for the next 2000
  // calls.
  const TextLayout& LayOut(std::string_view text, const TextStyle& style);

  // The pixels of a run, in white, to be tinted. `left` and `top` lead from the start of the run's baseline to the
  // upper left corner of the pixels.
  struct Shape {
    Raster raster;
    int left = 0;
    int top = 0;
  };
  // The result of Draw(), valid until the next frame. While the size of a text keeps changing, the shape may have
  // another size and must be drawn with `scale`. A `rim` makes the text larger by so many pixels on all sides.
  struct Drawn {
    const Shape& shape;
    float scale;
  };
  Drawn Draw(const TextRun& run, float lineHeight, float rim);
  void NextFrame();

  // The distance from the top of a line to its baseline, in line heights. Capitals then stand in the middle of the
  // line.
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
    std::string text;  // the key refers to this text
    int64_t lastUse = 0;
    T value;
  };
  template <class T>
  using Cache = std::unordered_map<Key, std::unique_ptr<Kept<T>>, KeyHash>;
  // A text in one of the sizes in which it is shown. `size` and `rim` are in eighths of a pixel.
  struct Sized {
    int size;
    int rim;
    int64_t firstFrame;
    int64_t lastFrame;
    int64_t madeIn = 0;                      // the frame in which `shape` was drawn
    std::unique_ptr<Shape> shape = nullptr;  // null until the size has stopped changing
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
