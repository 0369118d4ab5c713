#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "base/Members.h"

class Files;

// Small values that belong to this installation and not to the player's progress: "GDPRConsentPrompted",
// "SandboxConfig", "priceData_EUR". SetInt() and SetString() write a change to disk before they return; a failure is
// only logged.
class Preferences {
 public:
  explicit Preferences(Files& dataFolder);

  int64_t GetInt(std::string_view key) const;  // 0 for an unknown key
  std::string GetString(std::string_view key) const;
  void SetInt(std::string_view key, int64_t value);
  void SetString(std::string_view key, std::string value);
  // Makes GetInt() return this value until the program ends. The value is never written to disk.
  void Assume(std::string_view key, int64_t value) { assumed.emplace(key, value); }

 private:
  struct Entry {
    std::string key;
    int64_t number = 0;
    std::string text;
    void Describe(Members& m);
    bool operator==(const Entry&) const = default;
  };
  const Entry* Find(std::string_view key) const;
  void Store(Entry entry);

  Files& files;
  std::vector<Entry> entries;
  std::map<std::string, int64_t, std::less<>> assumed;
};
