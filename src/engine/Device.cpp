/*
 * Finds out facts about the computer from system files, the environment and SDL. The constructor
 * fills the fields once through the helpers above it, which return a default or an empty text
 * where a source has nothing to say. IsMobile and ScreenResolution ask SDL anew at each call.
 */
#include "engine/Device.h"

#include <SDL.h>
#include <fmt/format.h>
#include <sys/utsname.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <random>

#include "base/Log.h"
#include "engine/Files.h"
#include "engine/Strings.h"

namespace {

// A file that can't be opened gives an empty text, since `line` then stays empty. Callers take
// that as unknown.
std::string FirstLine(const std::filesystem::path& file) {
  std::ifstream stream(file);
  std::string line;
  std::getline(stream, line);
  return std::string(Trimmed(line));
}

std::string OperatingSystem() {
  utsname system{};
  uname(&system);
  std::ifstream release("/etc/os-release");
  // The opening quote is part of the key, so an unquoted name doesn't match and the name from
  // uname is used.
  const std::string key = "PRETTY_NAME=\"";
  for (std::string line; std::getline(release, line);)
    if (line.starts_with(key)) return line.substr(key.size(), line.rfind('"') - key.size()) + " " + system.release;
  return std::string(system.sysname) + " " + system.release;
}

// Returns the locale, such as "de_AT.UTF-8", or "C" when none is set.
std::string SystemLocale() {
  // LC_ALL comes first because it overrides the others. A variable set to an empty text counts as
  // unset.
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
    if (const char* value = std::getenv(name); value && *value) return value;
  return "C";
}

std::string SystemLanguage() {
  const std::string locale = SystemLocale();
  const std::string language = locale.substr(0, locale.find_first_of("_.@-"));
  return language == "C" || language == "POSIX" ? "en" : ToLower(language);
}

std::string SystemRegion() {
  const std::string locale = SystemLocale();
  const size_t separator = locale.find_first_of("_.@-");
  if (separator == locale.npos || (locale[separator] != '_' && locale[separator] != '-')) return {};
  // In "de_AT.UTF-8" the separator is at 2 and the point at 5, so 5 - 2 - 1 = 2 letters are taken:
  // "AT". Without a point the length becomes huge, and substr stops at the end.
  return locale.substr(separator + 1, locale.find_first_of(".@", separator) - separator - 1);
}

int GraphicsMemory() {
  for (const char* card : {"card0", "card1"}) {
    const std::string bytes = FirstLine(std::filesystem::path("/sys/class/drm") / card / "device/mem_info_vram_total");
    // Shifting by 20 turns bytes into megabytes: 8589934592 becomes 8192.
    if (!bytes.empty()) return int(std::strtoll(bytes.c_str(), nullptr, 10) >> 20);
  }
  return 0;
}

std::string UniqueIdentifier(Files& files) {
  const std::string fileName = "Device";
  std::random_device random;
  const std::string fresh = fmt::format("{:08x}{:08x}{:08x}{:08x}", random(), random(), random(), random());
  try {
    // An empty file counts as missing and is replaced.
    if (const auto known = files.Read(fileName); known && !known->empty()) return *known;
    files.CreateFolder("");
    files.ReplaceFile(fileName, fresh);
  } catch (const Error& error) {
    LogException("Device", error);  // the new identifier is only valid for this run
  }
  return fresh;
}

}  // namespace

Device::Device(Files& dataFolder)
    : uniqueIdentifier(UniqueIdentifier(dataFolder)),
      model(FirstLine("/sys/class/dmi/id/product_name")),
      operatingSystem(OperatingSystem()),
      language(SystemLanguage()),
      region(SystemRegion()),
      graphicsMemoryMegabytes(GraphicsMemory()) {
  if (model.empty()) model = "PC";
}

bool Device::IsMobile() {
  const std::string_view platform = SDL_GetPlatform();
  return platform == "Android" || platform == "iOS";
}

std::string Device::ScreenResolution() const {
  SDL_DisplayMode mode{};
  if (!SDL_WasInit(SDL_INIT_VIDEO) || SDL_GetCurrentDisplayMode(0, &mode) != 0) return {};
  return fmt::format("{} x {} @ {}Hz", mode.w, mode.h, mode.refresh_rate);
}
