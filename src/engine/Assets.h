#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

// Returns the content of a file, or nullopt when it can't be read.
std::optional<std::string> ReadFile(const std::filesystem::path& file);

// The files that are loaded by path. Paths are relative to the assets folder, use '/', and ignore letter case. The
// extension may be left out: "GUI/Canvas Prefabs/HudMV" finds "HudMV.xml".
class Assets {
 public:
  explicit Assets(const std::filesystem::path& folder);

  // Returns the file behind a path, or nullopt. With an extension (".svg"), only files of that kind are found.
  std::optional<std::filesystem::path> Find(std::string_view path, std::string_view extension = {}) const;
  std::optional<std::string> Read(std::string_view path, std::string_view extension = {}) const;
  // Returns the names, without folder and extension, of all files of a kind directly in a folder, sorted.
  std::vector<std::string> List(std::string_view folder, std::string_view extension) const;
  // Returns the paths, without extension, of all files of a kind, sorted.
  std::vector<std::string> All(std::string_view extension) const;

 private:
  struct File {
    std::string path;  // as on disk, relative to the assets folder
    std::string key;   // the path in lower case, with extension
  };
  std::filesystem::path root;
  std::vector<File> files;  // sorted by key
  std::unordered_map<std::string, size_t> byKey;
  std::unordered_map<std::string, std::vector<size_t>> byStem;
};
