/*
 * Turns sheet files into one ParsedConfiguration. Each text is split into a grid, and the file's
 * name then decides whether the grid is passed over, feeds the generic dictionary, or feeds the
 * segment or building list of one transport. Results gather in the same object across files, so
 * their order matters: the first column stored under a key stays. An Error from one sheet ends the
 * whole run, and nothing parsed so far is returned.
 */
#include "configuration/ConfigurationParser.h"

#include <algorithm>
#include <charconv>

#include "base/Log.h"
#include "configuration/ConfigurationKeys.h"
#include "configuration/LiteCsvParser.h"
#include "engine/Error.h"
#include "engine/Strings.h"

namespace {

constexpr size_t firstValueRow = 4;
constexpr size_t mostFiles = 1'000;
constexpr size_t mostBytes = 8'000'000;
constexpr size_t mostRows = 1'000;
constexpr size_t mostSegments = 200;
constexpr size_t mostCellsInAll = 250'000;  // limits memory: each cell can become a definition in the catalogue
// The marker includes the comma before it, so replacing it leaves no extra empty cell:
// "a,b,/endrowc" becomes the rows "a,b" and "c".
constexpr std::string_view rowBreakMarker = ",/endrow";

using Grid = LiteCsvParser::Grid;

bool IsDigit(char c) { return c >= '0' && c <= '9'; }
bool IsWhite(char c) { return c == ' ' || (c >= '\t' && c <= '\r'); }

std::string WithLineBreaks(std::string_view text) {
  std::string result;
  result.reserve(text.size());
  for (size_t marker = text.find(rowBreakMarker); marker != text.npos; marker = text.find(rowBreakMarker)) {
    result.append(text.substr(0, marker)) += '\n';
    text.remove_prefix(marker + rowBreakMarker.size());
  }
  return result.append(text);
}

// Returns 2 for a name that contains "Location2", and 0 for a name without a location.
int GetLocationIndexFromFilename(std::string_view name) {
  constexpr std::string_view word = "Location";
  for (size_t found = name.find(word); found != name.npos; found = name.find(word, found + 1)) {
    const std::string_view digits = name.substr(found + word.size());
    // The word may also stand without a number, so the search goes on: "Location_Location3" gives
    // 3. The digit test also keeps from_chars from accepting a minus sign. A number too large for
    // an int gives 0.
    if (digits.empty() || !IsDigit(digits.front())) continue;
    int index = 0;
    return std::from_chars(digits.data(), digits.data() + digits.size(), index).ec == std::errc() ? index : 0;
  }
  return 0;
}

// A column's values from the first value row on. An empty cell ends the column.
std::vector<double> ReadColumn(const Grid& grid, size_t column, NumberStyle style) {
  if (grid.size() < firstValueRow) throw Error("it has fewer than four rows");
  std::vector<double> values;
  for (size_t row = firstValueRow; row < grid.size(); ++row) {
    if (column >= grid[row].size())
      throw Error("row " + std::to_string(row) + " ends before column " + std::to_string(column) + ", " +
                  std::string(Truncate(grid[0][column], 50)));
    const std::string& cell = grid[row][column];
    if (cell.empty()) break;
    // A cell that is not a number ends a generic column, whereas a segment column leaves it out
    // and closes the gap: 10, x, 20 gives levels 0 and 1 the values 10 and 20.
    if (const auto number = ParseNumber(cell, style))
      values.push_back(*number);
    else if (style == NumberStyle::Generic)
      break;
  }
  return values;
}

void ParseDataSheetInToGenericDictionary(const Grid& grid, ConfigurationColumns& columns) {
  for (size_t column = 0; column < grid[0].size(); ++column) {
    const std::string& key = grid[0][column];
    // The test comes before ReadColumn, so the cells of a repeated key are not read and cannot
    // cause an Error.
    if (!columns.contains(key)) columns.emplace(key, ReadColumn(grid, column, NumberStyle::Generic));
  }
}

// Finds the segment's entry or appends one. The reference points into the vector, so it holds only
// until the next call that appends.
ConfigurationColumns& ColumnsOf(std::vector<SegmentValueDictionary>& segments, const std::string& segmentKey,
                                int locationIndex, LocationType locationType) {
  SegmentValueDictionary wanted{segmentKey, locationIndex, locationType, {}};
  const auto known = std::find_if(segments.begin(), segments.end(),
                                  [&](const SegmentValueDictionary& segment) { return segment.IsSameAs(wanted); });
  if (known != segments.end()) return known->valueDictionary;
  if (segments.size() == mostSegments) throw Error("there are more than " + std::to_string(mostSegments) + " segments");
  return segments.emplace_back(std::move(wanted)).valueDictionary;
}

void ParseDataSheetInToSegmentDictionary(const Grid& grid, std::vector<SegmentValueDictionary>& segments,
                                         int locationIndex, LocationType locationType) {
  // Column 0 holds labels.
  for (size_t column = 1; column < grid[0].size(); ++column) {
    if (grid.size() < 2 || column >= grid[1].size())
      throw Error("the row of segments ends before column " + std::to_string(column));
    const std::string& segmentKey = grid[1][column];
    // Blank cells mark a column without a segment. Empty ones are included, since all_of is true
    // for an empty range.
    if (std::all_of(segmentKey.begin(), segmentKey.end(), IsWhite)) continue;
    ConfigurationColumns& columns = ColumnsOf(segments, segmentKey, locationIndex, locationType);
    const std::string& key = grid[0][column];
    if (!columns.contains(key)) columns.emplace(key, ReadColumn(grid, column, NumberStyle::Segment));
  }
}

void ParseSheet(std::string_view name, const Grid& grid, ParsedConfiguration& configuration) {
  const auto contains = [name](std::string_view part) { return name.find(part) != name.npos; };
  // Names without one of these prefixes are generic, even if they contain "Train" or "Trucks".
  const bool isGeneric = !name.starts_with("PerSegment_") && !name.starts_with("LocSegment_");
  const bool ofTrucks = !contains("Train") && !contains("SeaPort") && !contains("Airport");
  if (!isGeneric && ofTrucks && !contains("Trucks")) {
    LogInformation("Unable to parse configuration from file " + std::string(name) +
                   " as parser is not defined for this file.");
    return;
  }
  configuration.hasKnownColumns |= std::any_of(grid[0].begin(), grid[0].end(), IsKnownColumn);
  if (isGeneric) {
    ParseDataSheetInToGenericDictionary(grid, configuration.GenericValueDictionary);
    return;
  }
  // The first match wins, so a name with both "Train" and "SeaPort" belongs to Train.
  // "LocSegment_Trucks_Location2" reaches Trucks.segments with location 2 and the generic type.
  ParsedConfiguration::Transport& transport = contains("Train")     ? configuration.Train
                                              : contains("SeaPort") ? configuration.SeaPort
                                              : contains("Airport") ? configuration.AirPort
                                                                    : configuration.Trucks;
  const bool ofBuildings = contains("Building");
  // Only truck sheets that are not about buildings can get the Event type.
  ParseDataSheetInToSegmentDictionary(
      grid, ofBuildings ? transport.buildings : transport.segments, GetLocationIndexFromFilename(name),
      ofTrucks && !ofBuildings && contains("Event") ? LocationType::Event : LocationType::Generic);
}

// The signs and marks that may stand around a number, each only once.
struct NumberMarks {
  bool generic;
  bool hasSign = false;
  bool isNegative = false;
  bool hasCurrency = false;
  bool inParentheses = false;

  // Returns whether `c` was accepted, and records it. Minus, plus and an opening parenthesis share
  // hasSign, so "(-5)" is refused, while "5-" gives -5 because a sign may also follow the digits.
  bool Take(char c, bool afterDigits) {
    if (IsWhite(c)) return true;
    if (c == '-' || c == '+' || (generic && c == '(' && !afterDigits)) {
      if (hasSign) return false;
      isNegative = c != '+';
      inParentheses = c == '(';
      return hasSign = true;
    }
    if (generic && c == '$') return !std::exchange(hasCurrency, true);
    // The exchange lets one closing parenthesis match the opening one and refuses a second.
    return afterDigits && c == ')' && std::exchange(inParentheses, false);
  }
};

// Removes the digits from the front of `text` and returns them without commas between thousands.
std::string TakeDigits(std::string_view& text) {
  std::string digits;
  bool hasPoint = false;
  for (; !text.empty(); text.remove_prefix(1)) {
    const char c = text.front();
    // Commas are dropped wherever they stand between the first digit and the point: "1,234.5"
    // gives "1234.5".
    if (c == ',' && !digits.empty() && !hasPoint) continue;
    if (!IsDigit(c) && (c != '.' || hasPoint)) break;
    hasPoint = hasPoint || c == '.';
    digits += c;
  }
  return digits;
}

std::string TakeExponent(std::string_view& text) {
  if (text.empty() || (text.front() != 'e' && text.front() != 'E')) return {};
  size_t end = text.size() > 1 && (text[1] == '-' || text[1] == '+') ? 2 : 1;
  while (end < text.size() && IsDigit(text[end])) ++end;
  const std::string exponent(text.substr(0, end));
  text.remove_prefix(end);
  return exponent;
}

}  // namespace

// Strips leading marks, digits, an exponent and trailing marks in that order; whatever is left
// over makes the text no number. For "($1,200)" the marks set isNegative, the digits become
// "1200", and the result is -1200. The segment style takes no exponent, so "1e3" leaves "e3" and
// is refused.
std::optional<double> ParseNumber(std::string_view text, NumberStyle style) {
  const bool generic = style == NumberStyle::Generic;
  NumberMarks marks{generic};
  while (!text.empty() && marks.Take(text.front(), false)) text.remove_prefix(1);
  std::string number = TakeDigits(text);
  if (generic) number += TakeExponent(text);
  while (!text.empty() && marks.Take(text.front(), true)) text.remove_prefix(1);
  if (!text.empty() || marks.inParentheses) return std::nullopt;

  double value = 0;
  if (!ReadNumber(number, value)) return std::nullopt;
  return marks.isNegative ? -value : value;
}

ParsedConfiguration ParseConfiguration(std::span<const SheetFile> files) {
  size_t bytes = 0;
  // All sizes are summed before the first sheet is parsed. A missing text counts as nothing here
  // and is refused in the loop.
  for (const SheetFile& file : files) bytes += file.name.size() + (file.text ? file.text->size() : 0);
  if (files.size() > mostFiles || bytes > mostBytes)
    throw Error("The sheets are too large: at most " + std::to_string(mostFiles) + " with " +
                std::to_string(mostBytes) + " bytes are read.");
  ParsedConfiguration configuration;
  size_t cells = 0;
  for (const SheetFile& file : files) {
    try {
      if (!file.text) throw Error("it could not be read");
      const Grid grid = LiteCsvParser::ReadAll(WithLineBreaks(*file.text), mostRows);
      // ParseSheet reads grid[0] without a check.
      if (grid.empty()) throw Error("it is empty");
      // The count runs on across all files and includes sheets that ParseSheet passes over.
      for (const auto& row : grid) cells += row.size();
      if (cells > mostCellsInAll)
        throw Error("the sheets have more than " + std::to_string(mostCellsInAll) + " cells in all");
      ParseSheet(file.name, grid, configuration);
    } catch (const Error& error) {
      throw Error("Sheet \"" + std::string(Truncate(file.name, 100)) + "\" is refused: " + error.Message() + ".");
    }
  }
  return configuration;
}
