#pragma once
#include <unistd.h>

#include <filesystem>
#include <string>

// A folder of this process alone, since tests run side by side. Whoever uses it empties it.
inline std::filesystem::path TemporaryFolder(const std::string& name) {
  return std::filesystem::temp_directory_path() / ("tollbrook-" + name + "-" + std::to_string(getpid()));
}
