/*
 * Cleans each message, counts errors even when their level is not printed, then prints and calls
 * the hook under one lock, so that threads take turns.
 */
#include "base/Log.h"

#include <atomic>
#include <cstdio>
#include <mutex>
#include <utility>

#include "base/CountOf.h"

namespace {

// Recursive because the hook runs under this lock and may itself log or call SetLogHook().
std::recursive_mutex guard;
std::atomic<int> errors = 0;
std::atomic<LogLevel> leastLevel = LogLevel::Information;

LogHook& Hook() {
  static LogHook hook;
  return hook;
}

// Replaces control characters: text from outside must not steer the terminal.
std::string Printable(std::string_view text) {
  std::string printable(text);
  // Without the cast, UTF-8 bytes from 0x80 on would be negative where char is signed, and become
  // '?'.
  for (char& c : printable)
    if ((uint8_t(c) < ' ' && c != '\n' && c != '\t') || c == 0x7F) c = '?';
  return printable;
}

}  // namespace

void Log(LogLevel level, std::string_view message) {
  const std::string text = Printable(message);
  static constexpr const char* names[] = {"", "warning: ", "error: ", "exception: "};
  static_assert(std::size(names) == countOf<LogLevel>);
  if (level >= LogLevel::Error) ++errors;
  const std::lock_guard lock(guard);
  if (level >= leastLevel) {
    std::fprintf(stderr, "%s%s\n", names[size_t(level)], text.c_str());
  }
  // The copy keeps the function alive if it replaces the hook while it runs.
  if (const LogHook hook = Hook()) hook(level, text);
}

void LogException(std::string_view source, const std::exception& failure) {
  Log(LogLevel::Exception, std::string(source) + ": " + failure.what());
}

LogHook SetLogHook(LogHook hook) {
  const std::lock_guard lock(guard);
  return std::exchange(Hook(), std::move(hook));
}

int LoggedErrorCount() { return errors; }

void SetLogLevel(LogLevel least) { leastLevel = least; }
