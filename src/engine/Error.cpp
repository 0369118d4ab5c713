/*
 * Builds exceptions that carry details, and turns them into text for reports. Entries stay in the
 * order in which they were added, and a key occurs once, because Add() searches the list before it
 * appends.
 */
#include "engine/Error.h"

#include <execinfo.h>

#include <algorithm>
#include <array>
#include <cerrno>
#include <cstdlib>
#include <memory>

namespace {

std::string CurrentStackTrace() {
  std::array<void*, 32> frames;
  const int count = backtrace(frames.data(), int(frames.size()));
  // backtrace_symbols() allocates one block for the array and its texts, so a single free()
  // releases both. It returns null when memory is short; the trace then stays empty.
  const std::unique_ptr<char*, decltype(&std::free)> names(backtrace_symbols(frames.data(), count), &std::free);
  std::string trace;
  // The first two frames are normally this function and FromMessage(), which say nothing about the
  // cause.
  for (int i = 2; names && i < count; ++i) trace += (trace.empty() ? "" : "\n") + std::string(names.get()[i]);
  return trace;
}

}  // namespace

Error Error::FromException(const std::exception& exception) {
  // The cast finds an Error behind the base class, so its entries, stack trace and system code are
  // copied too. Other exceptions leave only their message.
  if (const auto* error = dynamic_cast<const Error*>(&exception)) return *error;
  return Error(exception.what());
}

Error Error::FromMessage(const std::string& message, bool addStackTrace) {
  Error error(message);
  if (addStackTrace) error.stackTrace = CurrentStackTrace();
  return error;
}

// The pointer leads into the list: don't keep it across an Add(), which may move the entries.
const std::string* Error::Find(std::string_view key) const {
  const auto found = std::find_if(data.begin(), data.end(), [key](const auto& entry) { return entry.first == key; });
  return found == data.end() ? nullptr : &found->second;
}

Error& Error::Add(std::string_view key, std::string value) {
  const auto known = std::find_if(data.begin(), data.end(), [key](const auto& entry) { return entry.first == key; });
  if (known == data.end())
    data.emplace_back(key, std::move(value));
  else
    known->second = std::move(value);
  return *this;
}

Error& Error::SetStackTrace(std::string trace) {
  stackTrace = std::move(trace);
  return *this;
}

// A used up disk quota counts as a full disk.
bool Error::IsDiskFull() const { return systemCode == ENOSPC || systemCode == EDQUOT; }

std::string Error::BuildLog() const {
  const std::string* log = Find("Log");
  return log && !log->empty() ? *log + "\n" : std::string();
}

std::string Error::ToString() const {
  std::string report = "Error: " + Message() + "\nStack Trace: " + stackTrace + "\n";
  if (!data.empty()) report += "Data:\n";
  for (const auto& [key, value] : data) report += key + " : " + value + "\n";
  const std::string log = BuildLog();
  // BuildLog() adds a line break, so a log of mere white space has to be recognized by its
  // characters, not by its length.
  if (log.find_first_not_of(" \t\r\n") != log.npos) report += "Log:\n" + log;
  return report;
}
