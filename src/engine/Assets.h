#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

// A whole file; nothing when it can't be read.
std::optional<std::string> ReadFile(const std::filesystem::path& file);

// Everything that is loaded by path. Paths are relative to the assets folder, use '/', and ignore letter case; the
// extension may be left out: "GUI/Canvas Prefabs/HudMV" finds "HudMV.xml".
class Assets {
 public:
  explicit Assets(const std::filesystem::path& folder);

  // The file behind a path, or nothing. With an extension (".svg") only files of that kind are found.
  std::optional<std::filesystem::path> Find(std::string_view path, std::string_view extension = {}) const;
  std::optional<std::string> Read(std::string_view path, std::string_view extension = {}) const;
  // Names, without folder and extension, of the files of a kind directly in a folder, sorted by name.
  std::vector<std::string> List(std::string_view folder, std::string_view extension) const;
  // Paths of all files of a kind, without extension, sorted.
  std::vector<std::string> All(std::string_view extension) const;

 private:
  struct File {
    std::string path;  // as it stands on disk, relative
    std::string key;   // lower case, with extension
  };
  std::filesystem::path root;
  std::vector<File> files;  // sorted by key
  std::unordered_map<std::string, size_t> byKey;
  std::unordered_map<std::string, std::vector<size_t>> byStem;
};
