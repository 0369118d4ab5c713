#include "engine/Assets.h"

#include <algorithm>
#include <fstream>

#include "engine/Strings.h"

namespace {

std::string_view WithoutExtension(std::string_view path) {
  const auto dot = path.rfind('.');
  const auto slash = path.rfind('/');
  return dot == path.npos || (slash != path.npos && dot < slash) ? path : path.substr(0, dot);
}

std::string_view FolderOf(std::string_view path) {
  const auto slash = path.rfind('/');
  return slash == path.npos ? std::string_view() : path.substr(0, slash);
}

}  // namespace

std::optional<std::string> ReadFile(const std::filesystem::path& file) {
  std::ifstream stream(file, std::ios::binary | std::ios::ate);
  if (!stream) return std::nullopt;
  std::string content(size_t(stream.tellg()), '\0');
  stream.seekg(0).read(content.data(), std::streamsize(content.size()));
  if (!stream) return std::nullopt;
  return content;
}

Assets::Assets(const std::filesystem::path& folder) : root(folder) {
  std::error_code none;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(root, none)) {
    if (!entry.is_regular_file(none)) continue;
    const std::string path = entry.path().lexically_relative(root).generic_string();
    files.push_back({path, ToLower(path)});
  }
  std::sort(files.begin(), files.end(), [](const File& a, const File& b) { return a.key < b.key; });
  for (size_t i = 0; i < files.size(); ++i) {
    byKey[files[i].key] = i;
    byStem[std::string(WithoutExtension(files[i].key))].push_back(i);
  }
}

std::optional<std::filesystem::path> Assets::Find(std::string_view path, std::string_view extension) const {
  const std::string key = ToLower(path);
  if (const auto exact = byKey.find(key); exact != byKey.end() && key.ends_with(extension))
    return root / files[exact->second].path;
  if (const auto stem = byStem.find(key); stem != byStem.end())
    for (size_t file : stem->second)
      if (files[file].key.ends_with(extension)) return root / files[file].path;
  return std::nullopt;
}

std::optional<std::string> Assets::Read(std::string_view path, std::string_view extension) const {
  const auto file = Find(path, extension);
  return file ? ReadFile(*file) : std::nullopt;
}

std::vector<std::string> Assets::List(std::string_view folder, std::string_view extension) const {
  const std::string key = ToLower(folder);
  std::vector<std::string> names;
  for (const File& file : files)
    if (FolderOf(file.key) == key && file.key.ends_with(extension)) {
      const std::string_view stem = WithoutExtension(file.path);
      names.emplace_back(stem.substr(stem.rfind('/') + 1));
    }
  std::sort(names.begin(), names.end());
  return names;
}

std::vector<std::string> Assets::All(std::string_view extension) const {
  std::vector<std::string> paths;
  for (const File& file : files)
    if (file.key.ends_with(extension)) paths.emplace_back(WithoutExtension(file.path));
  return paths;
}
