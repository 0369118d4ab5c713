#pragma once
#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Error.h"

// One thing that is done to the disk.
enum class FileStep { CreateFolder, Open, Write, Flush, Close, Move, Delete, FlushFolder };

// The game's data folder. Paths are relative to it: "Profile/PlayerProfile.zrs". Whatever the disk refuses is thrown as
// an Error, which tells a full disk apart. What is in the way, a folder where a file belongs or the reverse, is set
// aside. Any thread may call.
class Files {
 public:
  // Where data goes when nobody names a folder: "tollbrook" in the user's folder for application data.
  static std::filesystem::path DefaultFolder();

  explicit Files(std::filesystem::path dataFolder) : root(std::move(dataFolder)) {}
  Files(const Files&) = delete;
  ~Files();

  // False when another running game holds this folder. Creates the folder.
  bool Lock();

  // Where a file is, for the player to find it.
  std::filesystem::path FullPath(const std::string& path) const { return std::filesystem::absolute(root / path); }

  // Throws where the disk lets nobody look: what is there is not gone.
  bool Exists(const std::string& path) const;
  void CreateFolder(const std::string& path);
  // Names of the files directly in a folder, sorted; none when there is no such folder.
  std::vector<std::string> List(const std::string& folder) const;
  // Nothing when there is no such file.
  std::optional<std::string> Read(const std::string& path) const;
  // On disk when it returns, but a crash meanwhile leaves a part: for files that are moved into place afterwards.
  void Write(const std::string& path, std::string_view content);
  // Replaces a file that has the new name. On disk when it returns.
  void Move(const std::string& from, const std::string& to);
  void Delete(const std::string& path);

  // Leaves either the old file or the new one, whatever happens.
  void ReplaceFile(const std::string& path, std::string_view content);
  // Keep what can't be used, under a new name in the same folder, which is returned: "NAME.aside3" after the second.
  std::string SetAside(const std::string& path);
  std::string SetTextAside(const std::string& path, std::string_view content);

  // False for names that would leave their folder.
  static bool IsPlainName(std::string_view name);

  // Called before each step; an error number other than 0 makes the step fail with it. For fault tests: a process that
  // dies is one whose steps all fail from there on.
  std::function<int(FileStep step, const std::string& path)> intercept;

 private:
  void Do(FileStep step, const std::string& path, const std::function<int()>& action);
  void FlushFolderOf(const std::string& path);
  void MakeRoom(const std::string& path, bool forFolder);
  std::string FreeName(const std::string& path) const;

  std::filesystem::path root;
  int lock = -1;
};
