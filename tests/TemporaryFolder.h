#pragma once
#include <unistd.h>

#include <filesystem>
#include <string>

// Returns the path of a folder that only this process uses, since tests run side by side. The test must empty it.
inline std::filesystem::path TemporaryFolder(const std::string& name) {
  return std::filesystem::temp_directory_path() / ("tollbrook-" + name + "-" + std::to_string(getpid()));
}
