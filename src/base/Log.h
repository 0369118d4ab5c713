#pragma once
#include <exception>
#include <functional>
#include <string>
#include <string_view>

enum class LogLevel { Information, Warning, Error, Exception };

// One line on the standard error stream, from any thread.
void Log(LogLevel level, std::string_view text);
inline void LogInformation(std::string_view text) { Log(LogLevel::Information, text); }
inline void LogWarning(std::string_view text) { Log(LogLevel::Warning, text); }
inline void LogError(std::string_view text) { Log(LogLevel::Error, text); }
// For what nobody handled: `source` says where it was stopped.
void LogException(std::string_view source, const std::exception& failure);
// Whatever goes wrong in the action is logged, and stops nothing else.
template <class Action>
void Guarded(std::string_view source, Action&& action) {
  try {
    action();
  } catch (const std::exception& failure) {
    LogException(source, failure);
  }
}

// Also hears every line, after it was written; replaces the hook before and returns it.
using LogHook = std::function<void(LogLevel level, const std::string& text)>;
LogHook SetLogHook(LogHook hook);

// Lines of the level Error and above so far: what a clean run keeps at 0.
int LoggedErrorCount();
// Below this level nothing is written; hooks still hear it.
void SetLogLevel(LogLevel least);
