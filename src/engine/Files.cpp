/*
 * Reads and writes the data folder so that a crash while a file is replaced leaves a whole file.
 * Writing, moving and deleting run through Do(), which asks the test hook first and turns a failed
 * system call into an Error with its number. ReplaceFile() joins these steps: write and flush a
 * new file beside the old one, rename it over the old one, flush the folder. MakeRoom() runs
 * before a path is written, created or moved to, and sets aside a folder where a file belongs, or
 * the reverse.
 */
#include "engine/Files.h"

#include <fcntl.h>
#include <pwd.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <memory>

#include "base/Log.h"

namespace {

// List() hides names with this ending, so a file left over from a crash doesn't show up. The next
// ReplaceFile() of the same path overwrites it.
constexpr std::string_view unfinished = ".new";
constexpr size_t largestFile = 32 << 20;  // a hundred times the save of a grown hub

Error Refused(std::string_view what, const std::string& path, int code) {
  return Error("Files: can't " + std::string(what) + " " + path + ": " + std::strerror(code), code);
}

std::string_view Verb(FileStep step) {
  switch (step) {
    case FileStep::CreateFolder:
      return "create the folder";
    case FileStep::Move:
      return "move";
    case FileStep::Delete:
      return "delete";
    default:
      return "write";
  }
}

// Flushes a file or folder. Returns -1 on failure, but 0 on file systems that can't flush folders.
int Flush(int file) { return ::fsync(file) == 0 || errno == EINVAL || errno == ENOTSUP ? 0 : -1; }

}  // namespace

std::filesystem::path Files::DefaultFolder() {
  const char* data = std::getenv("XDG_DATA_HOME");
  // A relative path is ignored, as the XDG rules for this variable demand.
  if (data && *data == '/') return std::filesystem::path(data) / "tollbrook";
  const char* home = std::getenv("HOME");
  if (!home || !*home) {
    // Without HOME, the system's user database is asked. The current folder is the last resort.
    const passwd* user = ::getpwuid(::getuid());
    home = user ? user->pw_dir : ".";
  }
  return std::filesystem::path(home) / ".local/share/tollbrook";
}

Files::~Files() {
  // Closing the descriptor also releases the lock, so the lock lasts as long as this object.
  if (lock >= 0) ::close(lock);
}

// The action returns a negative number on failure and has to leave the reason in errno. An
// injected error skips the action, so the disk stays untouched. An empty path stands for the data
// folder itself and is reported by its full name.
void Files::Do(FileStep step, const std::string& path, const std::function<int()>& action) {
  const std::string& named = path.empty() ? root.string() : path;
  const int injected = intercept ? intercept(step, path) : 0;
  if (injected != 0) throw Refused(Verb(step), named, injected);
  if (action() < 0) throw Refused(Verb(step), named, errno);
}

bool Files::Lock() {
  // The folder has to exist before the lock file can be created in it.
  CreateFolder("");
  // A second call reuses the descriptor. O_CLOEXEC keeps it out of programs that the game starts;
  // they could otherwise hold the lock after the game has ended.
  if (lock < 0) lock = ::open((root / "Lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
  if (lock < 0) throw Refused("open", (root / "Lock").string(), errno);
  if (::flock(lock, LOCK_EX | LOCK_NB) == 0) return true;
  // Only this error means that someone else holds the lock. With any other, the game may start
  // without one.
  if (errno == EWOULDBLOCK) return false;
  LogWarning("Files: this file system has no locks; a second game would not be noticed.");
  return true;
}

bool Files::Exists(const std::string& path) const {
  std::error_code error;
  const bool exists = std::filesystem::exists(root / path, error);
  if (error) throw Refused("look for", path, error.value());
  return exists;
}

void Files::CreateFolder(const std::string& path) {
  if (!path.empty()) MakeRoom(path, true);
  Do(FileStep::CreateFolder, path, [&] {
    std::error_code error;
    std::filesystem::create_directories(root / path, error);
    // Do() reads errno, which the file system library doesn't promise to set when it reports
    // through an error_code.
    errno = error.value();
    return error ? -1 : 0;
  });
}

std::vector<std::string> Files::List(const std::string& folder) const {
  std::vector<std::string> names;
  std::error_code none;
  // With an error code instead of an exception, a missing folder gives an iterator at its end, and
  // so an empty list.
  for (const auto& entry : std::filesystem::directory_iterator(root / folder, none)) {
    const std::string name = entry.path().filename().string();
    if (entry.is_regular_file(none) && !name.ends_with(unfinished)) names.push_back(name);
  }
  std::sort(names.begin(), names.end());
  return names;
}

std::optional<std::string> Files::Read(const std::string& path) const {
  if (!Exists(path) || std::filesystem::is_directory(root / path)) return std::nullopt;
  const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::fopen((root / path).c_str(), "rbe"), &std::fclose);
  if (!file) throw Refused("read", path, errno);
  std::string content;
  std::array<char, 65536> part;
  // Reading in parts limits the memory: the loop gives up at the first part that passes the limit,
  // however large the file is.
  while (const size_t count = std::fread(part.data(), 1, part.size(), file.get())) {
    content.append(part.data(), count);
    if (content.size() <= largestFile) continue;
    LogWarning("Files: " + path + " is damaged: the game writes no file that large.");
    return "";
  }
  // fread() returns 0 at the end of the file as well as on failure; only ferror() tells them
  // apart.
  if (std::ferror(file.get())) throw Refused("read", path, errno);
  return content;
}

void Files::Write(const std::string& path, std::string_view content) {
  MakeRoom(path, false);
  const std::string full = (root / path).string();
  int file = -1;
  Do(FileStep::Open, path, [&] { return file = ::open(full.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644); });
  // The descriptor has to be closed when a step fails. This is done directly, because Do() could
  // throw again and hide the first error.
  try {
    Do(FileStep::Write, path, [&] {
      // write() may take only a part of the content, or be interrupted by a signal. The view
      // shrinks by what was written, and an interruption counts as 0 bytes.
      while (!content.empty()) {
        const ssize_t written = ::write(file, content.data(), content.size());
        if (written < 0 && errno != EINTR) return -1;
        content.remove_prefix(size_t(std::max<ssize_t>(written, 0)));
      }
      return 0;
    });
    Do(FileStep::Flush, path, [&] { return Flush(file); });
  } catch (...) {
    ::close(file);
    throw;
  }
  // Some file systems report a full disk only when the file is closed.
  Do(FileStep::Close, path, [&] { return ::close(file); });
}

void Files::Move(const std::string& from, const std::string& to) {
  std::error_code none;
  // What is moved decides what may stay at the target: a file there is in the way of a folder, but
  // gets replaced by a file.
  MakeRoom(to, std::filesystem::is_directory(root / from, none));
  Do(FileStep::Move, from, [&] { return std::rename((root / from).c_str(), (root / to).c_str()); });
  // If this fails, an Error is thrown although the file already has its new name.
  FlushFolderOf(to);
}

void Files::Delete(const std::string& path) {
  // A file that doesn't exist counts as deleted.
  Do(FileStep::Delete, path, [&] { return ::unlink((root / path).c_str()) == 0 || errno == ENOENT ? 0 : -1; });
}

// Flushes the folder of a file, so that its new name survives a loss of power.
void Files::FlushFolderOf(const std::string& path) {
  Do(FileStep::FlushFolder, path, [&] {
    const int folder = ::open((root / path).parent_path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) return -1;
    const int result = Flush(folder);
    ::close(folder);
    return result;
  });
}

void Files::ReplaceFile(const std::string& path, std::string_view content) {
  // The new file lies in the same folder, because rename() replaces a file in one step only within
  // one file system.
  const std::string fresh = path + std::string(unfinished);
  try {
    Write(fresh, content);
    Move(fresh, path);
  } catch (const Error&) {
    // A failed clean-up is ignored, so that the caller gets the error that stopped the writing.
    try {
      Delete(fresh);  // frees room on a full disk
    } catch (const Error&) {
    }
    throw;
  }
}

void Files::MakeRoom(const std::string& path, bool forFolder) {
  std::error_code none;
  // SetAside() comes back here through Move(), but with an unused name. Nothing exists there, so
  // this ends after one round.
  const std::filesystem::file_status there = std::filesystem::status(root / path, none);
  if (std::filesystem::exists(there) && std::filesystem::is_directory(there) != forFolder)
    LogWarning("Files: " + path + " was in the way, now " + SetAside(path) + ".");
}

// Returns an unused name for a file that is set aside. The newest file has the highest number.
std::string Files::FreeName(const std::string& path) const {
  const std::string start = std::filesystem::path(path).filename().string() + ".aside";
  int highest = 0;
  std::error_code none;
  for (const auto& entry : std::filesystem::directory_iterator((root / path).parent_path(), none)) {
    const std::string name = entry.path().filename().string();
    // Whatever follows the ending is read as a number, and text without digits counts as 0. With
    // "a.aside1" and "a.aside3" present, the result is "a.aside4": gaps stay open, which keeps the
    // newest file highest.
    if (name.starts_with(start)) highest = std::max(highest, std::atoi(name.c_str() + start.size()));
  }
  // Errors while listing are ignored above, so each candidate is still checked before it is
  // returned.
  for (int number = highest + 1;; ++number) {
    std::string name = path + ".aside" + std::to_string(number);
    if (!Exists(name)) return name;
  }
}

std::string Files::SetAside(const std::string& path) {
  std::string name = FreeName(path);
  Move(path, name);
  return name;
}

std::string Files::SetTextAside(const std::string& path, std::string_view content) {
  std::string name = FreeName(path);
  ReplaceFile(name, content);
  return name;
}

bool Files::IsPlainName(std::string_view name) {
  // The length 3 is needed because the set contains a null character, where a plain literal would
  // end. System calls would cut a name at such a character.
  return !name.empty() && name != "." && name != ".." && name.find_first_of(std::string_view("/\\\0", 3)) == name.npos;
}
