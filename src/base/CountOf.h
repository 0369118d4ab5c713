#pragma once
#include <algorithm>

#include "base/Names.h"

// The number of an enumeration's values, for tables that are read by value. The values must begin at 0 and have no gap.
template <class Enum>
inline constexpr size_t countOf = size_t(std::find(namesOf<Enum>.begin(), namesOf<Enum>.end(), std::string_view()) -
                                         namesOf<Enum>.begin());
