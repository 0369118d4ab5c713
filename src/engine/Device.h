#pragma once
#include <string>

class Files;

// The player's device and the game's version, as support mails, the settings screen and saved profiles name them.
struct Device {
  // Reads the identifier from the data folder, or makes it on the first start.
  explicit Device(Files& dataFolder);

  std::string uniqueIdentifier;  // never changes, and never goes into a log
  std::string model;
  std::string operatingSystem;
  std::string language;           // "de", from the system's settings
  std::string region;             // "AT"; may be empty
  int graphicsMemoryMegabytes;    // 0 when the driver doesn't tell
  std::string version = "1.0.0";  // three numbers; the game refuses to run below the minimum of its configuration
  int buildNumber = -1;           // -1: no build number

  // Returns true on a phone or tablet.
  static bool IsMobile();
  // Returns "1920 x 1080 @ 60Hz", or an empty text without a display.
  std::string ScreenResolution() const;
};
