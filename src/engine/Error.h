#pragma once
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// An exception with details. It is thrown, passed on through promises, and reported to analytics. Code that passes it
// on adds entries such as "Source", "Operation", "Stage", "Mode" and "Status".
class Error : public std::runtime_error {
 public:
  using Entries = std::vector<std::pair<std::string, std::string>>;

  // `code` is the system's error number, or 0.
  explicit Error(const std::string& message, int code = 0) : std::runtime_error(message), systemCode(code) {}
  // Returns a copy of an Error with all its entries, or an Error with the message of another exception.
  static Error FromException(const std::exception& exception);
  static Error FromMessage(const std::string& message, bool addStackTrace);

  std::string Message() const { return what(); }
  const Entries& Data() const { return data; }
  const std::string* Find(std::string_view key) const;
  // Adds an entry, or replaces the one with the same key.
  Error& Add(std::string_view key, std::string value);
  // Returns the stack trace, or an empty text when none was recorded.
  const std::string& StackTrace() const { return stackTrace; }
  Error& SetStackTrace(std::string trace);

  bool IsDiskFull() const;
  // Returns the entry "Log" and a line break, or an empty text when there is no such entry.
  std::string BuildLog() const;
  // Returns the message, the stack trace and all entries as one text.
  std::string ToString() const;

 private:
  Entries data;
  std::string stackTrace;
  int systemCode;
};
