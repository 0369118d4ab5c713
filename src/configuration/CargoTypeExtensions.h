#pragma once
#include <string_view>

#include "states/Enumerations.h"

// The key of a cargo's name.
std::string_view GetLocalizationTag(CargoType cargoType);
