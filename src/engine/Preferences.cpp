/*
 * Keeps a list of entries in memory and mirrors it in one JSON file. The file is read once, by the
 * constructor; afterwards the getters answer from memory. Both setters go through Store(), which
 * writes the whole list again after a change.
 */
#include "engine/Preferences.h"

#include <algorithm>

#include "base/Log.h"
#include "engine/Files.h"
#include "engine/Json.h"

namespace {

const std::string fileName = "Preferences.json";

}  // namespace

void Preferences::Entry::Describe(Members& m) {
  m("key", key);
  m("number", number);
  m("text", text);
}

Preferences::Preferences(Files& dataFolder) : files(dataFolder) {
  try {
    const auto text = files.Read(fileName);
    if (!text || FromJson(*text, entries)) return;
    // A missing file has returned above with an empty list. Here parsing failed, and whatever it
    // had already filled in must go.
    entries.clear();
    LogWarning("Preferences: unreadable, kept as " + files.SetAside(fileName));
  } catch (const Error& error) {
    LogException("Preferences", error);
  }
}

const Preferences::Entry* Preferences::Find(std::string_view key) const {
  const auto found =
      std::find_if(entries.begin(), entries.end(), [key](const Entry& entry) { return entry.key == key; });
  return found == entries.end() ? nullptr : &*found;
}

int64_t Preferences::GetInt(std::string_view key) const {
  // An assumed value hides the stored one, even after a later SetInt().
  if (const auto known = assumed.find(key); known != assumed.end()) return known->second;
  const Entry* entry = Find(key);
  return entry ? entry->number : 0;
}

std::string Preferences::GetString(std::string_view key) const {
  const Entry* entry = Find(key);
  return entry ? entry->text : std::string();
}

// The whole entry is replaced, so SetInt() empties the text stored under the same key, and
// SetString() sets its number to 0.
void Preferences::SetInt(std::string_view key, int64_t value) { Store({std::string(key), value, {}}); }

void Preferences::SetString(std::string_view key, std::string value) { Store({std::string(key), 0, std::move(value)}); }

void Preferences::Store(Entry entry) {
  const Entry* known = Find(entry.key);
  if (known && *known == entry) return;
  if (known)
    entries[size_t(known - entries.data())] = std::move(entry);
  else
    entries.push_back(std::move(entry));
  try {
    files.CreateFolder("");
    files.ReplaceFile(fileName, ToJson(entries));
  } catch (const Error& error) {
    LogException("Preferences", error);  // the value is valid for this run, and is written with the next change
  }
}
