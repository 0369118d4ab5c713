#pragma once
#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Error.h"

// A single operation on the disk.
enum class FileStep { CreateFolder, Open, Write, Flush, Close, Move, Delete, FlushFolder };

// The game's data folder. Paths are relative to it: "Profile/PlayerProfile.zrs". When an operation fails, an Error is
// thrown; its IsDiskFull() tells a full disk. A folder where a file belongs, or the reverse, is set aside. Any thread
// may call.
class Files {
 public:
  // Returns the data folder for a start without --data: "tollbrook" in the user's folder for application data.
  static std::filesystem::path DefaultFolder();

  explicit Files(std::filesystem::path dataFolder) : root(std::move(dataFolder)) {}
  Files(const Files&) = delete;
  ~Files();

  // Creates the folder and locks it for this game. Returns false when another running game has locked it.
  bool Lock();

  // Returns the absolute path of a file, to show it to the player.
  std::filesystem::path FullPath(const std::string& path) const { return std::filesystem::absolute(root / path); }

  // Throws when the disk can't be read: the file may still be there.
  bool Exists(const std::string& path) const;
  void CreateFolder(const std::string& path);
  // Returns the names of the files directly in a folder, sorted. Returns an empty list when there is no such folder.
  std::vector<std::string> List(const std::string& folder) const;
  // Returns nullopt when there is no such file, and an empty text for a file of more than 32 MB: only damage makes
  // files that large, and reading them could take all memory.
  std::optional<std::string> Read(const std::string& path) const;
  // Writes a file, which is on the disk when this returns. A crash meanwhile can leave a part of it: prefer
  // ReplaceFile(), or move the file into place afterwards.
  void Write(const std::string& path, std::string_view content);
  // Moves a file or folder, which is on the disk under its new name when this returns. A file that had this name is
  // replaced.
  void Move(const std::string& from, const std::string& to);
  void Delete(const std::string& path);

  // Writes a file so that even a crash leaves either the whole old file or the whole new one.
  void ReplaceFile(const std::string& path, std::string_view content);
  // Keep a file or a text that can't be used, under a new name in the folder of `path`. Both return this name, such as
  // "NAME.aside3" for the third one.
  std::string SetAside(const std::string& path);
  std::string SetTextAside(const std::string& path, std::string_view content);

  // Returns false for names that could lead out of their folder, such as ".." or "a/b".
  static bool IsPlainName(std::string_view name);

  // For tests of failures: called before each step. If it returns an error number other than 0, the step fails with it.
  // When all steps fail from some moment on, the disk looks as after a crash.
  std::function<int(FileStep step, const std::string& path)> intercept;

 private:
  void Do(FileStep step, const std::string& path, const std::function<int()>& action);
  void FlushFolderOf(const std::string& path);
  void MakeRoom(const std::string& path, bool forFolder);
  std::string FreeName(const std::string& path) const;

  std::filesystem::path root;
  int lock = -1;
};
