/*
 * Records the drawing commands of a frame and paints the tiles in which something differs from the
 * frame before. The command methods append to `commands`, and put lists of varying length into
 * shared vectors that commands refer to by index, as those vectors may move while they grow.
 * Paint() then hashes the commands into tiles, compares these with the tiles of the last call, and
 * joins changed neighbours into parts. The threads of the Crew take parts from a shared counter,
 * and run the commands on them in order. They read the lists without a lock, so nothing may be
 * recorded until Paint() returns.
 */
#include "engine/DrawList.h"

#include <atomic>
#include <cmath>
#include <condition_variable>
#include <cstring>
#include <mutex>
#include <numbers>
#include <thread>

#include "engine/Extent.h"

namespace {

// The picture is compared with the last frame in tiles of this size, in pixels.
constexpr int tileWidth = 64;
constexpr int tileHeight = 32;
// That is 100 tiles, or 204,800 pixels.
constexpr int enoughToShare = 100 * tileWidth * tileHeight;
// Only commands that are at least as large as this are tested for what they hide.
constexpr int groundWidth = 4 * tileWidth;
constexpr int groundHeight = 4 * tileHeight;

class Hash {
 public:
  // The result depends on the order of the values, as it must: the same commands in another order
  // give another picture. Multiplying carries differences only towards higher bits, so the shift
  // brings them back down to the lower half.
  Hash& Add(uint64_t value) {
    sum = (sum ^ value) * 0x9E3779B97F4A7C15u;
    sum ^= sum >> 32;
    return *this;
  }
  // Hashes the raw bytes, eight at a time, with the last piece filled up with zeros. T must have
  // no padding between its members: padding bytes have no fixed value, and equal commands could
  // then get different hashes.
  template <class T>
  Hash& Add(const T* values, size_t count) {
    const auto* bytes = reinterpret_cast<const char*>(values);
    for (size_t left = count * sizeof(T); left > 0;) {
      const size_t size = std::min(left, sizeof(uint64_t));
      uint64_t value = 0;
      std::memcpy(&value, bytes, size);
      Add(value);
      bytes += size;
      left -= size;
    }
    return *this;
  }
  uint64_t sum = 0;
};

}  // namespace

// Runs drawing commands within one part of the picture. Each thread has a painter.
class DrawList::Painter {
 public:
  explicit Painter(const DrawList& painted) : list(painted) {}

  void SetTarget(uint32_t* target, int targetWidth) {
    pixels = target;
    width = targetWidth;
    buffer.resize(size_t(width));
  }

  // Leaves the command's area, cut to the part, in `area`. The methods for the single kinds paint
  // just there, which keeps threads out of each other's parts.
  void Paint(const Command& command, const PixelArea& part) {
    area = command.area.Cut(part);
    if (area.IsEmpty()) return;
    switch (command.kind) {
      case Kind::Copy:
        return Copy(command);
      case Kind::Rearrange:
        return Rearrange(command);
      case Kind::Turn:
        return Turn(command);
      case Kind::Fill:
        return Fill(command);
      case Kind::Triangles:
        return Triangles(command);
    }
  }

 private:
  uint32_t* At(int x, int y) { return pixels + size_t(y) * size_t(width) + x; }

  void Lay(uint32_t* target, const uint32_t* source, int count, const Ink& ink) {
    if (count <= 0) return;
    if (ink.additive)
      AddPixels(target, source, count, ink.tint);
    else if (ink.tint.IsNone())
      BlendPixels(target, source, count);
    else
      BlendPixels(target, source, count, ink.tint);
  }

  // Draws pixels that are side by side in both the raster and the picture. Opaque ones are only copied.
  void LayStretch(uint32_t* target, const Raster& raster, int row, int column, int count, const Ink& ink) {
    const Raster::Span& span = raster.SpanOf(row);
    const uint32_t* source = raster.Row(row) + column;
    // Turns a column of the raster into an offset within this stretch. With column 10 and count
    // 20, an opaque span from 15 to 25 becomes 5 to 15.
    const auto within = [=](int place) { return std::clamp(place - column, 0, count); };
    const auto lay = [&](int from, int to) { Lay(target + from, source + from, to - from, ink); };
    const int opaqueBegin = within(span.opaqueBegin);
    const int opaqueEnd = within(span.opaqueEnd);
    if (opaqueEnd <= opaqueBegin || !ink.tint.IsNone() || ink.additive)
      return lay(within(span.begin), within(span.end));
    lay(within(span.begin), opaqueBegin);
    std::memcpy(target + opaqueBegin, source + opaqueBegin, size_t(opaqueEnd - opaqueBegin) * sizeof(uint32_t));
    lay(opaqueEnd, within(span.end));
  }

  void Copy(const Command& command) {
    for (int y = area.top; y < area.bottom; ++y)
      LayStretch(At(area.left, y), *command.raster, y - command.y, area.left - command.x, area.Width(), command.ink);
  }

  void Rearrange(const Command& command) {
    // Both pointers are shifted back by the area's corner, so that columns[x] and rows[y] take
    // coordinates of the picture. The rows are stored right behind the columns.
    const uint16_t* columns = list.columnsAndRows.data() + command.first - command.x;
    const uint16_t* rows = list.columnsAndRows.data() + command.first + command.count - command.y;
    // A stretch begins wherever a column doesn't follow its left neighbour: the columns 5 6 7 5 6
    // 7 give two stretches, at 0 and 3. Below, stretches must be longer than 16 pixels on average
    // to be drawn one by one; for a width of 640 that means fewer than 40.
    stretches.clear();
    for (int x = area.left; x < area.right; ++x)
      if (x == area.left || columns[x] != columns[x - 1] + 1) stretches.push_back(x);
    // Repeated ground has long stretches of neighbouring columns; enlarged pictures have none.
    if (stretches.size() * 16 < size_t(area.Width())) {
      // Marks the end of the last stretch, since the loop takes each width from the next entry.
      stretches.push_back(area.right);
      for (int y = area.top; y < area.bottom; ++y)
        for (size_t i = 0; i + 1 < stretches.size(); ++i)
          LayStretch(At(stretches[i], y), *command.raster, rows[y], columns[stretches[i]],
                     stretches[i + 1] - stretches[i], command.ink);
      return;
    }
    // Enlarged pictures repeat rows, so the buffer is filled again only when the raster's row
    // changes: rows 0 0 1 1 fill it twice for four rows of the picture.
    int prepared = -1;
    for (int y = area.top; y < area.bottom; ++y) {
      if (rows[y] != prepared) {
        prepared = rows[y];
        const uint32_t* source = command.raster->Row(prepared);
        for (int x = area.left; x < area.right; ++x) buffer[size_t(x)] = source[columns[x]];
      }
      Lay(At(area.left, y), &buffer[size_t(area.left)], area.Width(), command.ink);
    }
  }

  // Narrows [begin, end) to where start + x * step lies between -1 and most.
  static void Narrow(float start, float step, float most, float& begin, float& end) {
    // The raster's coordinate hardly changes along the row, so the row lies either wholly inside
    // or wholly outside. This also avoids dividing by almost zero.
    if (std::abs(step) < 1e-6f) {
      if (start <= -1 || start >= most) end = begin;
      return;
    }
    const float a = (-1 - start) / step;
    const float b = (most - start) / step;
    // A negative step swaps the two limits, hence min and max. With start 10, step -2 and most 5,
    // a is 5.5 and b is 2.5, which leaves the pixels 3, 4 and 5.
    begin = std::max(begin, std::min(a, b));
    end = std::min(end, std::max(a, b));
  }

  void Turn(const Command& command) {
    const Raster& raster = *command.raster;
    const float* m = command.matrix;
    constexpr float one = 65536;
    for (int y = area.top; y < area.bottom; ++y) {
      // The raster's point at pixel 0 of this row. Whole numbers are the centres of the raster's pixels.
      const float u0 = m[0] * 0.5f + m[1] * (float(y) + 0.5f) + m[2] - 0.5f;
      const float v0 = m[3] * 0.5f + m[4] * (float(y) + 0.5f) + m[5] - 0.5f;
      auto begin = float(area.left);
      auto end = float(area.right);
      Narrow(u0, m[0], float(raster.Width()), begin, end);
      Narrow(v0, m[3], float(raster.Height()), begin, end);
      int left = int(std::ceil(begin));
      const int right = int(std::ceil(end));
      // The same limits as in Narrow, but for the rounded whole-number steps that are really used.
      // These drift from the float result along the row, so the ends are tested again: without
      // this, Sample could read outside the raster.
      const auto inside = [&](int64_t u, int64_t v) {
        return u > -int64_t(one) && v > -int64_t(one) && u < int64_t(raster.Width()) << 16 &&
               v < int64_t(raster.Height()) << 16;
      };
      const auto du = int64_t(m[0] * one);
      const auto dv = int64_t(m[3] * one);
      // Computed from pixel 0, so that a pixel looks the same whichever part of the row is painted.
      auto u = int64_t(u0 * one) + du * left;
      auto v = int64_t(v0 * one) + dv * left;
      for (; left < right && !inside(u, v); ++left, u += du, v += dv) {
      }
      int x = left;
      for (; x < right && inside(u, v); ++x, u += du, v += dv) buffer[size_t(x)] = Sample(raster, u, v);
      Lay(At(left, y), &buffer[size_t(left)], x - left, command.ink);
    }
  }

  // Returns the mean of the four pixels around a point, weighted by distance. The point is in 1/65536 pixels.
  static uint32_t Sample(const Raster& raster, int64_t u, int64_t v) {
    // `inside` allows points from just above -1 to just below the size, so this reads columns -1
    // to Width() and rows -1 to Height(). The raster needs a margin of one pixel on all sides for
    // that, which is why its rows are Width() + 2 apart.
    const uint32_t* upper = raster.Row(int(v >> 16)) + (u >> 16);
    const uint32_t* lower = upper + raster.Width() + 2;
    const auto right = uint32_t(u >> 8 & 255);
    const auto below = uint32_t(v >> 8 & 255);
    // Mixes all four parts of a pixel at once. Each has 16 bits of room and reaches at most 255 *
    // 256 = 65280, so nothing spills into the next. Mixing 100 and 200 with a share of 64 gives
    // (100 * 192 + 200 * 64) / 256 = 125.
    const auto mix = [](uint64_t a, uint64_t b, uint32_t share) {
      return (a * (256 - share) + b * share) >> 8 & 0x00FF00FF00FF00FF;
    };
    // Moves green and alpha to the upper half, so that eight empty bits follow each part. The last
    // line of Sample undoes this by shifting 24 bits back.
    const auto spread = [](uint32_t pixel) { return (uint64_t(pixel) | uint64_t(pixel) << 24) & 0x00FF00FF00FF00FF; };
    const uint64_t mixed =
        mix(mix(spread(upper[0]), spread(upper[1]), right), mix(spread(lower[0]), spread(lower[1]), right), below);
    return uint32_t(mixed | mixed >> 24);
  }

  void Fill(const Command& command) {
    for (int y = area.top; y < area.bottom; ++y) FillPixels(At(area.left, y), command.ink.tint.pixel, area.Width());
  }

  static constexpr int scans = 4;  // lines tested within each row of pixels

  // Adds to `coverage` how much a triangle covers of each pixel in a row. Each value is the difference to the pixel
  // before.
  void Cover(const Corner* triangle, int y) {
    for (int scan = 0; scan < scans; ++scan) {
      const float at = float(y) + (float(scan) + 0.5f) / scans;
      float crossings[3];
      int count = 0;
      for (int i = 0; i < 3; ++i) {
        const Vector2 a = triangle[i].position;
        const Vector2 b = triangle[(i + 1) % 3].position;
        // A corner exactly on the line counts as above it for both of its edges, so there are
        // either no crossings or two. Level edges don't count, which rules out a division by zero.
        if ((a.y <= at) != (b.y <= at)) crossings[count++] = a.x + (b.x - a.x) * (at - a.y) / (b.y - a.y);
      }
      if (count != 2) continue;
      // The left crossing adds a quarter and the right one takes it away. Where two triangles
      // share an edge, the amounts cancel out, and no seam shows.
      AddEdge(std::min(crossings[0], crossings[1]), 1.f / scans);
      AddEdge(std::max(crossings[0], crossings[1]), -1.f / scans);
    }
  }
  void AddEdge(float x, float amount) {
    // Edges beyond the area are moved to its border, so that coverage from a triangle that begins
    // further left still counts. At the right border the column is area.right itself, so
    // `coverage` needs two entries more than the picture has columns.
    x = std::clamp(x, float(area.left), float(area.right));
    const int column = int(x);
    const float rest = x - float(column);
    // Splits the amount between two pixels. An edge at 3.25 with amount 0.25 adds 0.1875 to entry
    // 3 and 0.0625 to entry 4, so the running sum is 0.1875 in pixel 3 and 0.25 from pixel 4 on.
    coverage[size_t(column)] += amount * (1 - rest);
    coverage[size_t(column) + 1] += amount * rest;
    touchedLeft = std::min(touchedLeft, column);
    touchedRight = std::max(touchedRight, std::min(column + 1, area.right));
  }

  void Triangles(const Command& command) {
    const std::span<const Corner> corners(list.allCorners.data() + command.first, command.count);
    // With a single colour, the coverage of all triangles is summed up and the row is drawn once.
    // Otherwise AddColors must use up the coverage after each triangle, before the next one adds
    // its own.
    const bool even = std::all_of(corners.begin(), corners.end(), [&](const Corner& corner) {
      return std::memcmp(corner.color, corners[0].color, sizeof corner.color) == 0;
    });
    coverage.assign(size_t(width) + 2, 0);
    if (!even) colors.assign(size_t(width) * 4, 0);
    for (int y = area.top; y < area.bottom; ++y) {
      int left = area.right;
      int right = area.left;
      for (size_t i = 0; i + 2 < corners.size(); i += 3) {
        const Corner* triangle = &corners[i];
        const auto [low, high] = std::minmax({triangle[0].position.y, triangle[1].position.y, triangle[2].position.y});
        if (high <= float(y) || low >= float(y + 1)) continue;
        touchedLeft = area.right;
        touchedRight = area.left;
        Cover(triangle, y);
        left = std::min(left, touchedLeft);
        right = std::max(right, touchedRight);
        if (!even) AddColors(triangle, y);
      }
      if (left >= right) continue;
      if (even)
        LayCovered(corners[0].color, left, right, y);
      else
        LayColors(left, right, y);
    }
  }

  static uint32_t Pixel(const float* color, float share) {
    uint32_t pixel = 0;
    // The colour is already multiplied by alpha, so the share scales all four parts alike. Adding
    // 0.5 rounds to the nearest whole number.
    for (int part = 0; part < 4; ++part)
      pixel |= uint32_t(std::clamp(color[part] * share + 0.5f, 0.f, 255.f)) << (8 * part);
    return pixel;
  }

  // Draws a row in one colour. Long stretches that are covered evenly are filled at once.
  void LayCovered(const float* color, int left, int right, int y) {
    float covered = 0;
    for (int x = left; x < right;) {
      // Sums up the differences and resets them in one go, as `coverage` must be all zero again
      // when the next row starts.
      covered += std::exchange(coverage[size_t(x)], 0.f);
      int end = x + 1;
      while (end < right && coverage[size_t(end)] == 0) ++end;
      if (covered > 0.002f) FillPixels(At(x, y), Pixel(color, std::min(covered, 1.f)), end - x);
      x = end;
    }
    // AddEdge also writes to the entry after the last touched pixel, which the loop doesn't reach.
    // Left alone, it would show up in the next row.
    coverage[size_t(right)] = 0;
  }

  // Adds the colours of one triangle to a row, mixed from its corners and weighted by coverage.
  void AddColors(const Corner* triangle, int y) {
    const Vector2 a = triangle[0].position;
    const Vector2 ab = triangle[1].position - a;
    const Vector2 ac = triangle[2].position - a;
    // Twice the triangle's area, negative for one direction of its corners. The sign cancels out
    // in the divisions below, so corners may come in either direction.
    const float size = ab.x * ac.y - ab.y * ac.x;
    float covered = 0;
    for (int x = touchedLeft; x < touchedRight; ++x) {
      // Done before the test below, so that skipped pixels are reset too and still count for the
      // sum.
      covered += std::exchange(coverage[size_t(x)], 0.f);
      if (covered < 0.002f || std::abs(size) < 1e-6f) continue;
      const Vector2 place = Vector2{float(x) + 0.5f, float(y) + 0.5f} - a;
      // b and c are the weights of the second and third corner. The centre of a pixel on the edge
      // may lie outside the triangle, so both are limited; otherwise the colour would run past
      // those of the corners.
      const float b = std::clamp((place.x * ac.y - place.y * ac.x) / size, 0.f, 1.f);
      const float c = std::clamp((ab.x * place.y - ab.y * place.x) / size, 0.f, 1.f - b);
      float* color = &colors[size_t(x) * 4];
      for (int part = 0; part < 4; ++part)
        color[part] += covered * (triangle[0].color[part] * (1 - b - c) + triangle[1].color[part] * b +
                                  triangle[2].color[part] * c);
    }
    coverage[size_t(touchedRight)] = 0;
  }

  void LayColors(int left, int right, int y) {
    for (int x = left; x < right; ++x) buffer[size_t(x)] = Pixel(&colors[size_t(x) * 4], 1);
    // The next row adds to these sums, so they must start at zero. Resetting just the touched
    // columns is enough, since AddColors writes nowhere else.
    std::fill(colors.begin() + left * 4, colors.begin() + right * 4, 0.f);
    BlendPixels(At(left, y), &buffer[size_t(left)], right - left);
  }

  const DrawList& list;
  uint32_t* pixels = nullptr;
  int width = 0;
  PixelArea area;
  // One row, indexed by the picture's columns.
  std::vector<uint32_t> buffer;
  std::vector<int> stretches;  // the first column of each
  // Differences between neighbouring pixels, not the coverage itself.
  std::vector<float> coverage;
  std::vector<float> colors;
  // The columns that Cover has touched, from touchedLeft up to but not including touchedRight.
  // Triangles() resets both before each triangle.
  int touchedLeft = 0;
  int touchedRight = 0;
};

// Paints the changed parts of a frame on the calling thread and some threads of its own.
class DrawList::Crew {
 public:
  // The calling thread uses painters[0], so a size of 1 starts no thread. The threads keep
  // references into `painters`, which therefore must not change its size.
  Crew(const DrawList& painted, unsigned size) : list(painted), painters(size, Painter(painted)) {
    for (unsigned i = 1; i < size; ++i) threads.emplace_back([this, i] { Help(painters[i]); });
  }
  ~Crew() {
    {
      // Set under the lock, so that a thread which has just tested its condition, but doesn't wait
      // yet, can't miss the signal.
      const std::lock_guard lock(mutex);
      closing = true;
    }
    wake.notify_all();
    for (std::thread& thread : threads) thread.join();
  }

  void Paint(uint32_t* pixels, int width) {
    for (Painter& painter : painters) painter.SetTarget(pixels, width);
    // No other thread reads `next` here, because the last call waited until all had finished.
    next = 0;
    // For a few small parts, waking the other threads would take longer than painting.
    int changed = 0;
    for (const PixelArea& part : list.changes) changed += part.Width() * part.Height();
    if (changed < enoughToShare) return PaintChanges(painters[0]);
    {
      const std::lock_guard lock(mutex);
      ++frame;
      // Counts all helping threads, even those that will find no part left. None can thus still be
      // at work on this frame when the next one starts.
      busy = threads.size();
    }
    wake.notify_all();
    PaintChanges(painters[0]);
    std::unique_lock lock(mutex);
    done.wait(lock, [this] { return busy == 0; });
  }

 private:
  void PaintChanges(Painter& painter) {
    // Increasing the counter is atomic, so each part goes to one painter. Parts don't overlap, so
    // they may be finished in any order.
    for (size_t i = next++; i < list.parts.size(); i = next++) {
      const Part& part = list.parts[i];
      for (size_t k = part.first; k < list.commands.size(); ++k) painter.Paint(list.commands[k], part.area);
    }
  }

  void Help(Painter& painter) {
    for (int64_t seen = 0;;) {
      {
        std::unique_lock lock(mutex);
        // Comparing frame numbers keeps a thread from painting twice when it wakes without cause.
        // A thread that starts late still finds that `frame` differs from 0 and joins in.
        wake.wait(lock, [&] { return closing || frame != seen; });
        if (closing) return;
        seen = frame;
      }
      PaintChanges(painter);
      const std::lock_guard lock(mutex);
      if (--busy == 0) done.notify_one();
    }
  }

  const DrawList& list;
  std::vector<Painter> painters;
  std::atomic<size_t> next = 0;
  // Guards `frame`, `busy` and `closing`.
  std::mutex mutex;
  std::condition_variable wake;
  std::condition_variable done;
  int64_t frame = 0;
  size_t busy = 0;
  bool closing = false;
  std::vector<std::thread> threads;
};

// Defined here because the unique_ptr needs the complete Crew.
DrawList::DrawList() = default;
DrawList::~DrawList() = default;

// Keeps `painted` and the painted size, which the next Paint() compares with.
void DrawList::Clear() {
  commands.clear();
  columnsAndRows.clear();
  allCorners.clear();
}

// Clipping cuts the area, but x and y stay at the raster's corner, so the painter still finds the
// right column and row.
void DrawList::Copy(const Raster& raster, int x, int y, Ink ink, const PixelArea& clip) {
  const PixelArea area = PixelArea{x, y, x + raster.Width(), y + raster.Height()}.Cut(clip);
  if (!area.IsEmpty()) commands.push_back({Kind::Copy, area, ink, &raster, x, y, 0, 0, {}});
}

// Needs one entry for each column and row of the whole area, even if `clip` hides some, as they
// are counted from the area's corner.
void DrawList::Rearrange(const Raster& raster, const PixelArea& area, std::span<const uint16_t> columns,
                         std::span<const uint16_t> rows, Ink ink, const PixelArea& clip) {
  const PixelArea visible = area.Cut(clip);
  if (visible.IsEmpty()) return;
  commands.push_back({Kind::Rearrange,
                      visible,
                      ink,
                      &raster,
                      area.left,
                      area.top,
                      columnsAndRows.size(),
                      columns.size(),
                      {},
                      rows.size()});
  columnsAndRows.insert(columnsAndRows.end(), columns.begin(), columns.end());
  columnsAndRows.insert(columnsAndRows.end(), rows.begin(), rows.end());
}

void DrawList::Turn(const Raster& raster, Vector2 center, Vector2 size, float degrees, Ink ink, const PixelArea& clip) {
  if (size.x <= 0 || size.y <= 0) return;
  const float angle = degrees * std::numbers::pi_v<float> / 180;
  const float c = std::cos(angle);
  const float s = std::sin(angle);
  // Half the size of the box around the turned raster, and one pixel more for its soft edge. A
  // size of 100 x 50 turned by 90 degrees reaches about 26 pixels sideways and 51 up and down.
  const float reachX = (std::abs(c) * size.x + std::abs(s) * size.y) / 2 + 1;
  const float reachY = (std::abs(s) * size.x + std::abs(c) * size.y) / 2 + 1;
  const PixelArea area = PixelArea{int(std::floor(center.x - reachX)), int(std::floor(center.y - reachY)),
                                   int(std::ceil(center.x + reachX)), int(std::ceil(center.y + reachY))}
                             .Cut(clip);
  if (area.IsEmpty()) return;
  const float sx = float(raster.Width()) / size.x;
  const float sy = float(raster.Height()) / size.y;
  // This maps backwards, from the picture to the raster: it undoes the turn, then scales to the
  // raster's size. The two offsets set below place `center` on the middle of the raster.
  Command command{Kind::Turn, area, ink, &raster, 0, 0, 0, 0, {c * sx, s * sx, 0, -s * sy, c * sy, 0}};
  float* m = command.matrix;
  m[2] = float(raster.Width()) / 2 - m[0] * center.x - m[1] * center.y;
  m[5] = float(raster.Height()) / 2 - m[3] * center.x - m[4] * center.y;
  commands.push_back(command);
}

void DrawList::Fill(const PixelArea& area, uint32_t color) {
  if (!area.IsEmpty() && color != 0) commands.push_back({Kind::Fill, area, {{color}}, nullptr, 0, 0, 0, 0, {}});
}

void DrawList::Triangles(std::span<const Corner> corners, const PixelArea& clip) {
  if (corners.size() < 3) return;
  Extent extent(corners[0].position);
  for (const Corner& corner : corners) extent.Add(corner.position);
  // Limited before the conversion, because turning a float into an int that can't hold it is
  // undefined.
  const auto whole = [](float value) { return int(std::clamp(value, -1e6f, 1e6f)); };
  const PixelArea area = PixelArea{whole(std::floor(extent.least.x)), whole(std::floor(extent.least.y)),
                                   whole(std::ceil(extent.most.x)), whole(std::ceil(extent.most.y))}
                             .Cut(clip);
  if (area.IsEmpty()) return;
  commands.push_back({Kind::Triangles, area, {}, nullptr, 0, 0, allCorners.size(), corners.size(), {}});
  allCorners.insert(allCorners.end(), corners.begin(), corners.end());
}

// Leaves out `first`, which shifts when an earlier command grows although this one looks the same;
// the entries it points to are hashed instead. Version() stands for the raster's pixels, so a
// change that kept the version would not be painted.
uint64_t DrawList::HashOf(const Command& command) const {
  Hash hash;
  hash.Add(uint64_t(command.kind) << 1 | uint64_t(command.ink.additive)).Add(command.ink.tint.pixel);
  hash.Add(&command.area, 1).Add(&command.x, 1).Add(&command.y, 1).Add(command.matrix, std::size(command.matrix));
  if (command.raster) hash.Add(command.raster->Version());
  if (command.kind == Kind::Triangles) hash.Add(&allCorners[command.first], command.count);
  if (command.kind == Kind::Rearrange)
    hash.Add(command.count).Add(&columnsAndRows[command.first], command.count + command.rowCount);
  return hash.sum;
}

// Returns the columns in which a command hides everything below it, in all rows from `top` to `bottom`.
DrawList::Columns DrawList::HiddenBy(const Command& command, int top, int bottom) {
  const PixelArea& area = command.area;
  // For Fill, the tint holds the colour itself, so the test of its alpha covers both filled and
  // tinted commands.
  if (area.top > top || area.bottom < bottom || command.ink.additive || command.ink.tint.pixel >> 24 < 255) return {};
  if (command.kind == Kind::Fill || (command.kind == Kind::Rearrange && command.raster->IsOpaque()))
    return {area.left, area.right};
  if (command.kind != Kind::Copy) return {};
  Columns hidden{area.left, area.right};
  for (int y = top; y < bottom && hidden.begin < hidden.end; ++y) {
    const Raster::Span& span = command.raster->SpanOf(y - command.y);
    // Keeps the columns that are opaque in all rows so far. Begin may end up behind end; FillTiles
    // then finds no tile covered.
    hidden = {std::max(hidden.begin, command.x + span.opaqueBegin), std::min(hidden.end, command.x + span.opaqueEnd)};
  }
  return hidden;
}

void DrawList::FillTiles(int width, int height, int columns) {
  for (size_t i = 0; i < commands.size(); ++i) {
    const Command& command = commands[i];
    const uint64_t hash = HashOf(command);
    const PixelArea area = command.area.Cut({0, 0, width, height});
    if (area.IsEmpty()) continue;
    const bool isGround = area.Width() >= groundWidth && area.Height() >= groundHeight;
    for (int row = area.top / tileHeight; row <= (area.bottom - 1) / tileHeight; ++row) {
      const int top = row * tileHeight;
      const Columns hidden = isGround ? HiddenBy(command, top, std::min(height, top + tileHeight)) : Columns();
      for (int column = area.left / tileWidth; column <= (area.right - 1) / tileWidth; ++column) {
        Tile& tile = tiles[size_t(row * columns + column)];
        const int left = column * tileWidth;
        // Forgets the commands below, so a change in them doesn't cause painting here, and lets
        // painting start with this command. Its own hash is added next.
        if (hidden.begin <= left && hidden.end >= std::min(width, left + tileWidth)) tile = {0, i};
        tile.hash = Hash{tile.hash}.Add(hash).sum;
      }
    }
  }
}

void DrawList::FindChanges(int width, int height) {
  // Rounds up, so that a narrower tile covers the rest: a width of 1000 gives 16 columns.
  const int columns = (width + tileWidth - 1) / tileWidth;
  const int rows = (height + tileHeight - 1) / tileHeight;
  tiles.assign(size_t(columns) * size_t(rows), {});
  FillTiles(width, height, columns);
  // The painted size starts at 0, so the first call paints everything. After a change of size
  // `painted` has another layout, and the test below must not look into it.
  const bool anew = width != paintedWidth || height != paintedHeight;
  paintedWidth = width;
  paintedHeight = height;
  changes.clear();
  parts.clear();
  for (int row = 0; row < rows; ++row)
    for (int column = 0; column < columns; ++column) {
      const auto index = size_t(row * columns + column);
      const Tile& tile = tiles[index];
      if (!anew && tile.hash == painted[index].hash) continue;
      const int left = column * tileWidth;
      const int top = row * tileHeight;
      const PixelArea area{left, top, std::min(width, left + tileWidth), std::min(height, top + tileHeight)};
      const auto continues = [&](const PixelArea& before) { return before.top == top && before.right == left; };
      if (!changes.empty() && continues(changes.back()))
        changes.back().right = area.right;
      else
        changes.push_back(area);
      // Parts also break where the first command differs. If three neighbouring tiles have changed
      // and the last starts with another command, there is one change but two parts.
      if (!parts.empty() && continues(parts.back().area) && parts.back().first == tile.first)
        parts.back().area.right = area.right;
      else
        parts.push_back({area, tile.first});
    }
  tiles.swap(painted);
}

void DrawList::Paint(uint32_t* pixels, int width, int height) {
  // hardware_concurrency() may return 0 when the number is unknown; the limits turn that into one
  // thread.
  if (!crew) crew = std::make_unique<Crew>(*this, std::clamp(std::thread::hardware_concurrency(), 1u, 4u));
  FindChanges(width, height);
  crew->Paint(pixels, width);
}
