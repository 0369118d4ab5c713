#pragma once
#include <optional>
#include <string>
#include <string_view>

std::string ToBase64(std::string_view bytes);
// Returns nullopt unless the text is exactly what ToBase64 writes: no blanks, no missing padding.
std::optional<std::string> FromBase64(std::string_view text);
