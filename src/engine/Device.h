#pragma once
#include <string>

class Files;

// The machine and the program on it, as support mails, the settings screen and saved profiles name them.
struct Device {
  // Reads, or on the first start makes, the identifier in the data folder.
  explicit Device(Files& dataFolder);

  std::string uniqueIdentifier;  // never changes, and never goes into a log
  std::string model;
  std::string operatingSystem;
  std::string language;           // "de", from the system's settings
  std::string region;             // "AT"; may be empty
  int graphicsMemoryMegabytes;    // 0 when the driver doesn't tell
  std::string version = "1.0.0";  // three numbers; the game refuses to run below the minimum of its configuration
  int buildNumber = -1;           // none

  // A phone or tablet, played with fingers.
  static bool IsMobile();
  // "1920 x 1080 @ 60Hz"; empty without a display.
  std::string ScreenResolution() const;
};
