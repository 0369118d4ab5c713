#include "base/Log.h"

#include <atomic>
#include <cstdio>
#include <mutex>
#include <utility>

namespace {

std::recursive_mutex guard;
std::atomic<int> errors = 0;
std::atomic<LogLevel> leastLevel = LogLevel::Information;

LogHook& Hook() {
  static LogHook hook;
  return hook;
}

}  // namespace

void Log(LogLevel level, std::string_view text) {
  static constexpr const char* names[] = {"", "warning: ", "error: ", "exception: "};
  if (level >= LogLevel::Error) ++errors;
  const std::lock_guard lock(guard);
  if (level >= leastLevel) {
    std::fprintf(stderr, "%s%.*s\n", names[size_t(level)], int(text.size()), text.data());
  }
  if (const LogHook hook = Hook()) hook(level, std::string(text));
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
