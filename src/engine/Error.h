#pragma once
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// A failure that tells where it happened: thrown, handed through promises, and passed to the analytics error consumer.
// The layers it passes add entries: "Source", "Operation", "Stage", "Mode", "Status", "Log".
class Error : public std::runtime_error {
 public:
  using Entries = std::vector<std::pair<std::string, std::string>>;

  // `code` is the system's error number, where there is one.
  explicit Error(const std::string& message, int code = 0) : std::runtime_error(message), systemCode(code) {}
  // What any exception says, with its entries if it has some.
  static Error FromException(const std::exception& exception);
  static Error FromMessage(const std::string& message, bool addStackTrace);

  std::string Message() const { return what(); }
  const Entries& Data() const { return data; }
  const std::string* Find(std::string_view key) const;
  // Replaces an earlier value.
  Error& Add(std::string_view key, std::string value);
  // The place where it was made, if somebody recorded it.
  const std::string& StackTrace() const { return stackTrace; }
  Error& SetStackTrace(std::string trace);

  bool IsDiskFull() const;
  // The entry "Log" as lines; empty without one.
  std::string BuildLog() const;
  // The whole report.
  std::string ToString() const;

 private:
  Entries data;
  std::string stackTrace;
  int systemCode;
};
