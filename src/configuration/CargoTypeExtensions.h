#pragma once
#include <string_view>

#include "states/Enumerations.h"

// Returns the key of the localized text that names the cargo.
std::string_view GetLocalizationTag(CargoType cargoType);
