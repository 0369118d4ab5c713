#pragma once
#include <filesystem>
#include <span>
#include <vector>

#include "engine/DrawList.h"
#include "engine/Measures.h"
#include "engine/Renderer.h"

// Draws frames into memory. The window shows these pixels, so a screenshot without a window is the same picture.
class SoftwareRenderer final : public IRenderer {
 public:
  explicit SoftwareRenderer(Measures& measures) : pictures(measures.GetPictures()), texts(measures.GetTexts()) {}

  void Begin(int width, int height, Color background);
  void End();
  // The last finished frame: rows from the top down, each pixel 0xFFRRGGBB.
  const uint32_t* Pixels() const { return pixels.data(); }
  // Returns the areas in which the last finished frame differs from the one before.
  const std::vector<PixelArea>& Changes() const { return list.Changes(); }
  int Width() const { return width; }
  int Height() const { return height; }
  bool SavePicture(const std::filesystem::path& png) const;

  Vector2 TargetSize() const override { return {float(width), float(height)}; }
  void DrawPicture(std::string_view path, Rectangle target, const PictureOptions& options = {}) override;
  void PreparePicture(std::string_view path, Vector2 size, bool mirrored = false) override;
  void DrawSliced(std::string_view path, Rectangle target, Rectangle border, float scale, Color tint) override;
  void DrawText(std::string_view text, Rectangle area, const TextStyle& style) override;
  void DrawTriangles(std::span<const Vertex> vertices) override;
  void FillRectangle(Rectangle area, Color color) override;
  void PushClip(Rectangle area) override;
  void PopClip() override;

 private:
  PixelArea ToPixels(Rectangle area) const;
  // Draws the letters of a run, or only their rim if `rim` is not 0.
  void DrawRun(const TextRun& run, float x, int baseline, const TextStyle& style, float rim);
  void DrawRepeated(std::string_view path, Rectangle target, const PictureOptions& options, Ink ink);

  Pictures& pictures;
  Texts& texts;
  DrawList list;
  int width = 0;
  int height = 0;
  std::vector<uint32_t> pixels;
  std::vector<PixelArea> clips;  // the last clip is the current one
  std::vector<uint16_t> columns;
  std::vector<uint16_t> rows;
  std::vector<DrawList::Corner> corners;
};
