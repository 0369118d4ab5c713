#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "base/Members.h"

// Described values as JSON: what web services say, and small files of settings. Names are matched whatever their letter
// case; unknown ones are skipped.

std::string WriteJson(const std::function<void(Members&)>& describe);
// False when the text is no JSON, or a value has another kind than its member. Members that it lacks stay as they are.
bool ReadJson(std::string_view text, const std::function<void(Members&)>& describe);

// Records, and lists of them.
template <class T>
std::string ToJson(T& value) {
  return WriteJson([&value](Members& m) { m("", value); });
}
template <class T>
bool FromJson(std::string_view text, T& value) {
  return ReadJson(text, [&value](Members& m) { m("", value); });
}
