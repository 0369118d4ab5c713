/*
 * Draws SVG files into rasters of the requested sizes and keeps them for later frames. Show()
 * returns a raster at once, perhaps before its pixels exist, and Finish() completes such promises,
 * so it must run before the pixels are read. Prepare() lets a background job draw a picture that
 * will be needed soon. NextFrame() advances the frame count by which sizes are judged as settled
 * and old rasters are dropped.
 */
#include "engine/Pictures.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>
#include <malloc.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstring>
#include <thread>

#include "base/Log.h"
#include "engine/Assets.h"

namespace {

constexpr size_t leastStore = 64u << 20;
constexpr size_t storedScreens = 6;  // rasters may need `leastStore` bytes, and this many times the bytes of the screen
constexpr int mostPixels = 16 << 20;
constexpr int framesToRest = 4;
constexpr int mostInBackground = 64;
constexpr int returnedAtOnce = 128 << 10;

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

struct Attribute {
  size_t begin = std::string_view::npos;  // where the name begins
  size_t end = 0;                         // behind the closing quote
  std::string_view value;
  explicit operator bool() const { return begin != std::string_view::npos; }
};

// Finds an attribute by its name, which must follow a blank and precede '=', so "width" is not
// found inside "stroke-width". The name must not stand at the very start of the tag, because the
// character before it is read.
Attribute FindAttribute(std::string_view tag, std::string_view name) {
  for (size_t at = tag.find(name); at != tag.npos; at = tag.find(name, at + 1)) {
    const size_t open = at + name.size() + 1;
    if (!std::isspace(uint8_t(tag[at - 1])) || open >= tag.size() || tag[open - 1] != '=') continue;
    // The closing quote must be the same character as the opening one, so both kinds of quotes
    // work.
    const size_t close = tag.find(tag[open], open + 1);
    if (close == tag.npos) return {};
    return {at, close + 1, tag.substr(open + 1, close - open - 1)};
  }
  return {};
}

// Returns the part of an SVG's text that is its root tag, without the closing '>'. Returns an empty text when there is
// none.
std::string_view RootTag(std::string_view svg) {
  const size_t begin = svg.find("<svg");
  const size_t end = svg.find('>', begin);
  return begin == svg.npos || end == svg.npos ? std::string_view() : svg.substr(begin, end - begin);
}

Vector2 SvgSize(std::string_view tag) {
  const auto number = [&](const char* name) {
    float value = 0;
    const std::string_view text = FindAttribute(tag, name).value;
    // from_chars() stops at the first character that isn't part of the number, so "24px" gives 24.
    // A percentage says nothing about the natural size and counts as 0.
    if (!text.ends_with('%')) std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
  };
  const Vector2 size{number("width"), number("height")};
  Rectangle box;
  if ((size.x > 0 && size.y > 0) || !FromText(FindAttribute(tag, "viewBox").value, box)) return size;
  return {box.width, box.height};
}

// Returns the SVG with its size in pixels. If the size were left to the rasterizer, it would keep the proportions.
std::string Resized(const std::string& svg, int width, int height) {
  const std::string_view found = RootTag(svg);
  std::string tag(found);
  const Vector2 natural = SvgSize(tag);
  std::string box(FindAttribute(tag, "viewBox").value);
  // Without a viewBox, the old size becomes one; otherwise the drawing would keep its scale and
  // not fill the new size.
  if (box.empty()) box = "0 0 " + ToText(natural);
  // Each attribute is searched anew, because every erase() moves the ones behind it.
  for (const char* name : {"width", "height", "viewBox", "preserveAspectRatio"})
    if (const Attribute old = FindAttribute(tag, name)) tag.erase(old.begin, old.end - old.begin);
  tag += " width=\"" + std::to_string(width) + "\" height=\"" + std::to_string(height) + "\" viewBox=\"" + box +
         "\" preserveAspectRatio=\"none\"";
  // `found` points into `svg`, so the difference of the pointers is the position of the tag.
  const size_t begin = size_t(found.data() - svg.data());
  return svg.substr(0, begin) + tag + svg.substr(begin + found.size());
}

// Replaces colours in the text. Only the first match counts at each '#', and the search continues
// behind it, so a replaced colour isn't changed again and two colours can be swapped.
void Change(std::string& svg, const ColorChanges& changes) {
  for (size_t at = svg.find('#'); at != svg.npos; at = svg.find('#', at + 1))
    for (const auto& [own, shown] : changes)
      if (svg.compare(at, own.size(), own) == 0) {
        svg.replace(at, own.size(), shown);
        break;
      }
}

// Draws an SVG in the given size. Returns nullptr when it can't be drawn.
Surface LoadSurface(const std::string& svg, const ColorChanges* colors, int width, int height) {
  std::string resized = Resized(svg, width, height);
  if (colors) Change(resized, *colors);
  // The stream reads from `resized` without a copy, so the string must live until the picture is
  // loaded. The 1 makes the loader close the stream.
  return Surface(IMG_LoadTyped_RW(SDL_RWFromConstMem(resized.data(), int(resized.size())), 1, "SVG"), SDL_FreeSurface);
}

// Converts a pixel of SDL_PIXELFORMAT_ABGR8888, in which the rasterizer draws, to one of a Raster.
uint32_t Premultiplied(uint32_t pixel) {
  const uint32_t alpha = pixel >> 24;
  // Adding 127 rounds to the nearest value: 200 with an alpha of 128 gives 25727 / 255 = 100. Red
  // and blue then change places.
  const auto part = [&](int shift) { return ((pixel >> shift & 255) * alpha + 127) / 255; };
  return alpha << 24 | part(0) << 16 | part(8) << 8 | part(16);
}

void Rasterize(const std::filesystem::path& file, const std::string& svg, const ColorChanges* colors, bool mirrored,
               Raster& raster) {
  const Surface surface = LoadSurface(svg, colors, raster.Width(), raster.Height());
  if (surface && surface->w == raster.Width() && surface->h == raster.Height() &&
      surface->format->format == SDL_PIXELFORMAT_ABGR8888) {
    for (int y = 0; y < raster.Height(); ++y) {
      const auto* row = reinterpret_cast<const uint32_t*>(static_cast<char*>(surface->pixels) + y * surface->pitch);
      std::transform(row, row + raster.Width(), raster.Row(y), Premultiplied);
      if (mirrored) std::reverse(raster.Row(y), raster.Row(y) + raster.Width());
    }
  } else {
    LogError("Pictures: " + file.string() + " can't be drawn: " + IMG_GetError());
  }
  // The raster is sealed after a failure too, since the caller has already handed it out.
  raster.Seal();
}

}  // namespace

Pictures::Pictures(const Assets& files) : assets(files) {
  // Returns the memory of freed rasters to the system, instead of leaving holes between those in use.
  mallopt(M_MMAP_THRESHOLD, returnedAtOnce);
}

// Background jobs that start after this skip their drawing.
Pictures::~Pictures() { ending = true; }

// Returns the entry of a path and reads the file on first use. Failures are stored as well, with
// size 0, so a missing picture is logged once. Drawing jobs keep references to an entry, so
// entries must stay in place.
Pictures::Picture& Pictures::Find(std::string_view path) {
  if (const auto known = pictures.find(path); known != pictures.end()) return known->second;
  Picture picture;
  if (const auto svg = assets.Find(path, ".svg")) {
    picture = {*svg, ReadFile(*svg).value_or(""), {}, {}};
    picture.size = SvgSize(RootTag(picture.svg));
  }
  if (picture.size.x <= 0 || picture.size.y <= 0) {
    picture.size = {};
    LogError("Pictures: there is no picture '" + std::string(path) + "'.");
  }
  picture.isOfPlayfield = path.starts_with("Playfield/");
  return pictures.emplace(path, std::move(picture)).first->second;
}

// Stores each distinct set of changes once and never frees it while running. Rasters can therefore
// be matched by comparing pointers, and jobs can read their set after the current one has changed.
void Pictures::ChangeColors(const ColorChanges& changes) {
  const auto known = std::find_if(allColors.begin(), allColors.end(), [&](const auto& one) { return *one == changes; });
  if (changes.empty())
    colors = nullptr;
  else if (known != allColors.end())
    colors = known->get();
  else
    colors = allColors.emplace_back(std::make_unique<const ColorChanges>(changes)).get();
}

const ColorChanges* Pictures::ColorsOf(Picture& picture) const {
  if (!colors || !picture.isOfPlayfield) return nullptr;
  // The text is searched only when the set differs from the one last asked for. A picture without
  // any of the colours gets nullptr and so keeps using its unchanged rasters.
  if (std::exchange(picture.asked, colors) != colors)
    picture.isChanged = std::any_of(colors->begin(), colors->end(), [&](const auto& change) {
      return picture.svg.find(change.first) != picture.svg.npos;
    });
  return picture.isChanged ? colors : nullptr;
}

Vector2 Pictures::SizeOf(std::string_view path) { return Find(path).size; }

bool Pictures::Shown::IsMade() {
  // A deferred task that nobody has started reports `deferred`, not `ready`, so it counts as not
  // made. Dropping the finished future marks the raster as made.
  if (making.valid() && making.wait_for(std::chrono::seconds(0)) == std::future_status::ready) making = {};
  return raster && !making.valid();
}

// Creates the raster and a task that will draw it. The task is deferred: it runs in whichever
// thread first waits for it, and others that wait block until it is done. So a background job and
// Finish() can share it without drawing twice.
void Pictures::Begin(const Picture& picture, Shown& shown) {
  shown.raster = std::make_unique<Raster>(shown.width, shown.height);
  bytes += shown.raster->Bytes();
  ++unfinished;
  // The raster is captured by its heap address, which stays valid when the vector of Shown entries
  // grows.
  const auto make = [this, &picture, colors = shown.colors, mirrored = shown.mirrored, &raster = *shown.raster] {
    Rasterize(picture.file, picture.svg, colors, mirrored, raster);
    --unfinished;
  };
  shown.making = std::async(std::launch::deferred, make);
}

// Returns a raster for drawing in this frame, preferably in the exact size, or nullptr when there
// is nothing to draw. The result may have another size than requested.
const Raster* Pictures::Show(std::string_view path, int width, int height, bool mirrored) {
  Picture& picture = Find(path);
  if (picture.size.x <= 0 || width <= 0 || height <= 0) return nullptr;
  // Both sides shrink by the root of the excess: 8192 x 8192 is four times too many, so it becomes
  // 4096 x 4096.
  if (const double tooMany = double(width) * height / mostPixels; tooMany > 1) {
    width = std::max(1, int(width / std::sqrt(tooMany)));
    height = std::max(1, int(height / std::sqrt(tooMany)));
  }

  const ColorChanges* wanted = ColorsOf(picture);
  Shown* exact = nullptr;
  Shown* near = nullptr;
  // A raster may stand in from 3/4 to 5/2 of the wanted length: for 100 pixels, from 75 to 250.
  const auto fits = [](int made, int wanted) { return made * 4 >= wanted * 3 && made * 2 <= wanted * 5; };
  for (Shown& shown : picture.shown) {
    if (shown.mirrored != mirrored || shown.colors != wanted) continue;
    if (shown.width == width && shown.height == height) exact = &shown;
    if (fits(shown.width, width) && fits(shown.height, height) && (!near || shown.width > near->width) &&
        shown.IsMade())
      near = &shown;
  }
  if (!exact) {
    // push_back() may move the entries, so `near` is kept as an index and then pointed to again.
    const auto nearIndex = near ? near - picture.shown.data() : 0;
    picture.shown.push_back({width, height, mirrored, wanted, frame, frame});
    exact = &picture.shown.back();
    if (near) near = &picture.shown[size_t(nearIndex)];
  }
  // A size that wasn't asked for in the previous frame starts its count of steady frames again.
  if (exact->lastFrame < frame - 1) exact->firstFrame = frame;
  exact->lastFrame = frame;
  if (exact->IsMade() || (exact->raster && exact->raster->promised)) return exact->raster.get();

  // A picture that grows or shrinks would need a new raster in every frame. Until its size stays the same, a raster of
  // a similar size is used.
  const bool resting = frame <= 1 || frame - exact->firstFrame >= framesToRest;
  // A substitute also serves while the exact raster is still being made in the background. Its
  // frame is renewed so that it isn't dropped meanwhile.
  if (near && (!resting || exact->raster)) {
    near->lastFrame = frame;
    return near->raster.get();
  }
  if (!exact->raster) Begin(picture, *exact);
  // Without a substitute, the raster has to be ready in this frame. The flag lets further calls
  // return it without a second promise.
  exact->raster->promised = true;
  promises.push_back({exact->raster.get(), exact->making});
  return exact->raster.get();
}

void Pictures::Finish() {
  if (promises.empty()) return;
  std::atomic<size_t> next = 0;
  // Each thread takes the next index from the shared counter until none is left. Waiting runs a
  // deferred task here, or blocks if a background job is already drawing it.
  const auto work = [this, &next] {
    for (size_t i = next++; i < promises.size(); i = next++) promises[i].making.wait();
  };
  std::vector<std::future<void>> helpers;
  const size_t cores = std::max(1u, std::thread::hardware_concurrency());
  for (size_t i = 1; i < std::min(cores, promises.size()); ++i) helpers.push_back(std::async(std::launch::async, work));
  work();
  // The helpers use `next` and `promises`, so they must end before either goes away.
  for (std::future<void>& helper : helpers) helper.get();
  for (const Promise& kept : promises) kept.raster->promised = false;
  promises.clear();
}

// Has to be called in every frame in which the picture may be needed. The first call only records
// the size; if that was in frame 10, drawing begins in frame 14 at the earliest.
void Pictures::Prepare(std::string_view path, int width, int height, bool mirrored) {
  Picture& picture = Find(path);
  if (picture.size.x <= 0 || width <= 0 || height <= 0 || double(width) * height > mostPixels) return;
  const ColorChanges* wanted = ColorsOf(picture);
  const auto known = std::find_if(picture.shown.begin(), picture.shown.end(), [=](const Shown& shown) {
    return shown.width == width && shown.height == height && shown.mirrored == mirrored && shown.colors == wanted;
  });
  if (known == picture.shown.end()) return picture.shown.push_back({width, height, mirrored, wanted, frame, frame});
  if (known->lastFrame < frame - 1) known->firstFrame = frame;
  known->lastFrame = frame;
  // While the player resizes the window, pictures have another size in each frame. Drawing waits until the size stays
  // the same.
  if (known->raster || frame - known->firstFrame < framesToRest || unfinished >= mostInBackground) return;
  Begin(picture, *known);
  // The job holds its own share of the future. If Finish() has already made the raster, waiting
  // returns at once.
  background.Add([this, making = known->making] {
    if (!ending) making.wait();
  });
}

void Pictures::NextFrame(int screenWidth, int screenHeight) {
  // Promises must be kept first, because they point to rasters that may be dropped below.
  Finish();
  ++frame;
  if (const std::pair size(screenWidth, screenHeight); screen != size) {
    screen = size;
    resized = frame;
  }
  // Every 64 frames, rasters that were last used before the latest change of the screen size are
  // dropped.
  if (frame % 64 == 0) DropUnseenSince(resized);
  // A screen of 1920 x 1080 gives 64 MiB plus 6 x 8294400 bytes, about 117 million bytes.
  const size_t most = leastStore + storedScreens * size_t(screenWidth) * size_t(screenHeight) * sizeof(uint32_t);
  // The permitted age is halved from 16384 frames down to 2 until the rasters fit, so those unused
  // for longest go first.
  for (int64_t age = 1 << 14; bytes > most && age > 1; age /= 2) DropUnseenSince(frame - age);
}

void Pictures::DropUnseenSince(int64_t oldest) {
  for (auto& [path, picture] : pictures)
    std::erase_if(picture.shown, [&](Shown& shown) {
      // Entries from the last two frames stay, which keeps their count of steady frames. Older
      // entries without a raster always go. A raster still being made stays, because its task
      // writes into it.
      if (shown.lastFrame >= frame - 2 || (shown.raster && (shown.lastFrame >= oldest || !shown.IsMade())))
        return false;
      if (shown.raster) bytes -= shown.raster->Bytes();
      return true;
    });
}
