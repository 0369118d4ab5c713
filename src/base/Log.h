#pragma once
#include <exception>
#include <functional>
#include <string>
#include <string_view>

enum class LogLevel { Information, Warning, Error, Exception };

// Writes a line to the standard error stream. Any thread may call this.
void Log(LogLevel level, std::string_view text);
inline void LogInformation(std::string_view text) { Log(LogLevel::Information, text); }
inline void LogWarning(std::string_view text) { Log(LogLevel::Warning, text); }
inline void LogError(std::string_view text) { Log(LogLevel::Error, text); }
// Logs an exception that no other code has handled. `source` names the place that caught it.
void LogException(std::string_view source, const std::exception& failure);
// Runs an action. An exception is logged, and the caller goes on.
template <class Action>
void Guarded(std::string_view source, Action&& action) {
  try {
    action();
  } catch (const std::exception& failure) {
    LogException(source, failure);
  }
}

// Sets a function that is called with every line after it was written, on the thread that logs it. Returns the former
// hook.
using LogHook = std::function<void(LogLevel level, const std::string& text)>;
LogHook SetLogHook(LogHook hook);

// Returns how many lines of the level Error and above were logged so far. A clean run ends with 0.
int LoggedErrorCount();
// Stops writing lines below this level. The hook still gets them.
void SetLogLevel(LogLevel least);
