#pragma once
#include <cstdint>
#include <optional>
#include <string_view>

// Parse dates of the sheets: UTC, as numbers of twelve digits. 202106151800 is 15 June 2021, 18:00.
bool TryParseExact(std::string_view text, int64_t& ticks);
std::optional<int64_t> DateOfCell(double cell);
