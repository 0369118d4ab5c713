#pragma once
#include <optional>
#include <span>
#include <string_view>

#include "configuration/IRemoteConfigurationProvider.h"
#include "configuration/ParsedConfiguration.h"

// Reads configuration sheets. Row 0 of a sheet holds the keys, row 1 the segment of each column, rows 2 and 3 notes,
// and the values of level 0, 1, 2 ... follow. The file's name tells what is configured: "LocSegment_Trucks_Location2".
// Throws an Error, which names the sheet, when one of them is broken or larger than any sheet needs to be.
ParsedConfiguration ParseConfiguration(std::span<const SheetFile> files);

// Parses a number in US notation, whatever the system's locale. Returns nullopt for other text. Numbers of generic
// sheets may also have an exponent, a currency sign, and parentheses for a negative value.
enum class NumberStyle { Segment, Generic };
std::optional<double> ParseNumber(std::string_view text, NumberStyle style);
