#include "engine/SoftwareRenderer.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>

#include <cmath>

#include "base/Log.h"

namespace {

constexpr Color rimColor{0.09f, 0.13f, 0.22f, 1};

int Round(float value) { return int(std::floor(std::clamp(value, -1e6f, 1e6f) + 0.5f)); }

// Returns 0xAARRGGBB, with the colours multiplied by alpha.
uint32_t ToPixel(Color color) {
  const float alpha = std::clamp(color.a, 0.f, 1.f);
  const auto part = [](float share) { return uint32_t(std::clamp(share, 0.f, 1.f) * 255 + 0.5f); };
  return part(alpha) << 24 | part(color.r * alpha) << 16 | part(color.g * alpha) << 8 | part(color.b * alpha);
}

// Finds the source column (or row) for each of `size` target columns. Both borders keep their size, the middle is
// stretched.
void Slice(std::vector<uint16_t>& columns, int size, int source, float sourceBefore, float sourceAfter, float scale) {
  float before = sourceBefore * scale;
  float after = sourceAfter * scale;
  if (before + after > float(size)) {
    const float share = float(size) / (before + after);
    before *= share;
    after *= share;
  }
  const float middle = float(size) - before - after;
  const float sourceMiddle = float(source) - sourceBefore - sourceAfter;
  columns.resize(size_t(size));
  for (int i = 0; i < size; ++i) {
    const float at = float(i) + 0.5f;
    float from = 0;
    if (at < before)
      from = at * sourceBefore / before;
    else if (at >= float(size) - after)
      from = float(source) - (float(size) - at) * sourceAfter / after;
    else
      from = sourceBefore + (at - before) * sourceMiddle / middle;
    columns[size_t(i)] = uint16_t(std::clamp(int(from), 0, source - 1));
  }
}

}  // namespace

void SoftwareRenderer::Begin(int newWidth, int newHeight, Color background) {
  width = std::max(1, newWidth);
  height = std::max(1, newHeight);
  pixels.resize(size_t(width) * size_t(height));
  pictures.NextFrame(width, height);
  texts.NextFrame();
  list.Clear();
  clips.assign(1, {0, 0, width, height});
  list.Fill(clips.back(), ToPixel(background) | 0xFF000000);
}

void SoftwareRenderer::End() {
  pictures.Finish();
  list.Paint(pixels.data(), width, height);
}

bool SoftwareRenderer::SavePicture(const std::filesystem::path& png) const {
  auto* all = const_cast<uint32_t*>(pixels.data());
  SDL_Surface* surface =
      SDL_CreateRGBSurfaceWithFormatFrom(all, width, height, 32, width * 4, SDL_PIXELFORMAT_ARGB8888);
  const bool saved = surface && IMG_SavePNG(surface, png.c_str()) == 0;
  if (!saved) LogError("SoftwareRenderer: " + png.string() + " can't be written: " + SDL_GetError());
  SDL_FreeSurface(surface);
  return saved;
}

// Rounds the edges and not the size, so that areas with a common edge stay neighbours without a gap.
PixelArea SoftwareRenderer::ToPixels(Rectangle area) const {
  return {Round(area.x), height - Round(area.Top()), Round(area.Right()), height - Round(area.y)};
}

void SoftwareRenderer::DrawPicture(std::string_view path, Rectangle target, const PictureOptions& options) {
  const Ink ink{{ToPixel(options.tint)}, options.additive};
  if (path.empty() || ink.tint.pixel == 0 || target.width <= 0 || target.height <= 0) return;
  if (options.repeat.x > 0 && options.repeat.y > 0) return DrawRepeated(path, target, options, ink);

  const Vector2 center{target.x + target.width / 2, float(height) - target.y - target.height / 2};
  const float reach = (target.width + target.height) / 2 + 1;
  const PixelArea& clip = clips.back();
  if (center.x + reach < float(clip.left) || center.x - reach > float(clip.right) ||
      center.y + reach < float(clip.top) || center.y - reach > float(clip.bottom))
    return;

  const int wantedWidth = std::max(1, Round(target.width));
  const int wantedHeight = std::max(1, Round(target.height));
  const Raster* raster = pictures.Show(path, wantedWidth, wantedHeight, options.mirrored);
  if (!raster) return;
  const bool turned = std::remainder(options.rotation, 360.f) != 0;
  if (turned || raster->Width() != wantedWidth || raster->Height() != wantedHeight)
    return list.Turn(*raster, center, {target.width, target.height}, -options.rotation, ink, clip);

  // Rounding can make the area a pixel larger than the raster. Opaque pictures are stretched to fill it: otherwise
  // there would be gaps between pieces of ground.
  const PixelArea area = ToPixels(target);
  if ((raster->promised || raster->IsOpaque()) && (area.Width() > wantedWidth || area.Height() > wantedHeight)) {
    Slice(columns, area.Width(), wantedWidth, 0, 0, 1);
    Slice(rows, area.Height(), wantedHeight, 0, 0, 1);
    return list.Rearrange(*raster, area, columns, rows, ink, clip);
  }
  list.Copy(*raster, area.left, area.top, ink, clip);
}

void SoftwareRenderer::PreparePicture(std::string_view path, Vector2 size, bool mirrored) {
  pictures.Prepare(path, std::max(1, Round(size.x)), std::max(1, Round(size.y)), mirrored);
}

void SoftwareRenderer::DrawRepeated(std::string_view path, Rectangle target, const PictureOptions& options, Ink ink) {
  const Raster* raster =
      pictures.Show(path, std::max(1, Round(options.repeat.x)), std::max(1, Round(options.repeat.y)), options.mirrored);
  const PixelArea area = ToPixels(target);
  if (!raster || area.Cut(clips.back()).IsEmpty()) return;
  // The copies start in the lower left corner. Each one begins where the last one ends, also between two pixels.
  const auto repeat = [](std::vector<uint16_t>& places, int count, int source, float period, float shift) {
    places.resize(size_t(count));
    for (int i = 0; i < count; ++i) {
      const float at = (float(i) + 0.5f - shift) / period;
      places[size_t(i)] = uint16_t(std::min(source - 1, int((at - std::floor(at)) * float(source))));
    }
  };
  repeat(columns, area.Width(), raster->Width(), options.repeat.x, options.shift.x);
  repeat(rows, area.Height(), raster->Height(), options.repeat.y, float(area.Height()) - options.shift.y);
  list.Rearrange(*raster, area, columns, rows, ink, clips.back());
}

void SoftwareRenderer::DrawSliced(std::string_view path, Rectangle target, Rectangle border, float scale, Color tint) {
  const Ink ink{{ToPixel(tint)}, false};
  const PixelArea area = ToPixels(target);
  if (path.empty() || ink.tint.pixel == 0 || area.Cut(clips.back()).IsEmpty()) return;
  const Vector2 natural = pictures.SizeOf(path);
  const Raster* raster = pictures.Show(path, Round(natural.x * scale), Round(natural.y * scale), false);
  if (!raster) return;
  const float across = float(raster->Width()) / natural.x;
  const float down = float(raster->Height()) / natural.y;
  Slice(columns, area.Width(), raster->Width(), border.x * across, border.width * across, scale / across);
  Slice(rows, area.Height(), raster->Height(), border.height * down, border.y * down, scale / down);
  list.Rearrange(*raster, area, columns, rows, ink, clips.back());
}

void SoftwareRenderer::DrawText(std::string_view text, Rectangle area, const TextStyle& style) {
  if (text.empty() || style.size <= 0 || style.color.a <= 0) return;
  const TextLayout& layout = texts.LayOut(text, style);
  // All rims are drawn before the letters, so that no rim covers the letter beside it.
  for (const float rim : {style.outline, 0.f}) {
    for (size_t i = 0; i < layout.lines.size(); ++i) {
      const auto& line = layout.lines[i];
      const float start = area.x + AlignedStart(style.align, area.width, line.width * style.size);
      const int baseline = Round(float(height) - area.Top() + (float(i) + Texts::baseline) * style.size);
      for (const TextRun& run : line.runs) DrawRun(run, start + run.x * style.size, baseline, style, rim);
    }
    if (rim <= 0) return;
  }
}

void SoftwareRenderer::DrawRun(const TextRun& run, float x, int baseline, const TextStyle& style, float rim) {
  const PixelArea& clip = clips.back();
  if (float(baseline) + style.size < float(clip.top) || float(baseline) - style.size > float(clip.bottom)) return;
  const int left = Round(x);
  const Color color = run.color ? run.color->Faded(style.color.a) : style.color;
  const auto [shape, scale] = texts.Draw(run, style.size, rim);
  const Ink ink{{ToPixel(rim > 0 ? rimColor.Faded(color.a) : color)}};
  if (scale == 1) {
    list.Copy(shape.raster, left + shape.left, baseline + shape.top, ink, clip);
  } else {
    const Vector2 size{float(shape.raster.Width()) * scale, float(shape.raster.Height()) * scale};
    const Vector2 corner{x + float(shape.left) * scale, float(baseline) + float(shape.top) * scale};
    list.Turn(shape.raster, corner + size * 0.5f, size, 0, ink, clip);
  }
  if (run.link < 0 || rim > 0) return;
  const int thickness = std::max(1, Round(style.size / 20));
  const int under = baseline + std::max(1, Round(style.size / 12));
  list.Fill(PixelArea{left, under, left + Round(run.width * style.size), under + thickness}.Cut(clip), ToPixel(color));
}

void SoftwareRenderer::DrawTriangles(std::span<const Vertex> vertices) {
  corners.clear();
  for (const Vertex& vertex : vertices) {
    const Color& color = vertex.color;
    const float alpha = std::clamp(color.a, 0.f, 1.f) * 255;
    corners.push_back({{vertex.position.x, float(height) - vertex.position.y},
                       {color.b * alpha, color.g * alpha, color.r * alpha, alpha}});
  }
  list.Triangles(corners, clips.back());
}

void SoftwareRenderer::FillRectangle(Rectangle area, Color color) {
  list.Fill(ToPixels(area).Cut(clips.back()), ToPixel(color));
}

void SoftwareRenderer::PushClip(Rectangle area) { clips.push_back(ToPixels(area).Cut(clips.back())); }

void SoftwareRenderer::PopClip() {
  if (clips.size() > 1) clips.pop_back();
}
