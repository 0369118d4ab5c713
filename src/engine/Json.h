#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "base/Members.h"

// Write and read described values as JSON, for web services and small files. Names are found in any letter case, and
// unknown names are skipped.

std::string WriteJson(const std::function<void(Members&)>& describe);
// Returns false when the text is no JSON, or when a value has another type than its member. Members that are missing in
// the text, or null, stay as they are.
bool ReadJson(std::string_view text, const std::function<void(Members&)>& describe);

// Write and read a record, or a list of records.
template <class T>
std::string ToJson(T& value) {
  return WriteJson([&value](Members& m) { m("", value); });
}
template <class T>
bool FromJson(std::string_view text, T& value) {
  return ReadJson(text, [&value](Members& m) { m("", value); });
}
