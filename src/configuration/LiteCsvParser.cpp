/*
 * Splits comma-separated text into rows by consuming it from the front: `rest` is the part not yet
 * read, and each helper removes what it has handled. ReadRow decides for each cell whether it
 * starts quoted, and ReadAll repeats ReadRow under limits on rows and cells.
 */
#include "configuration/LiteCsvParser.h"

#include "engine/Error.h"

namespace {

constexpr char Delimiter = ',';
constexpr char Quote = '"';
constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
constexpr size_t mostCells = 250'000;

}  // namespace

LiteCsvParser::LiteCsvParser(std::string_view text) : rest(text) {
  if (rest.starts_with(byteOrderMark)) rest.remove_prefix(byteOrderMark.size());
}

bool LiteCsvParser::AtLineEnd() const { return rest.empty() || rest.front() == '\r' || rest.front() == '\n'; }

// Treats \r\n as one break. Otherwise it removes one character unseen, so callers must stand at a
// line break or at the end of the text.
void LiteCsvParser::SkipLineBreak() { rest.remove_prefix(rest.starts_with("\r\n") ? 2 : rest.empty() ? 0 : 1); }

void LiteCsvParser::ReadPlain(std::string& cell) {
  const size_t end = std::min(rest.find_first_of(",\r\n"), rest.size());
  cell.append(rest.substr(0, end));
  rest.remove_prefix(end);
}

// Turns "a""b" into a"b and each line break inside the quotes into \n. A quote that is never
// closed takes in the rest of the text.
void LiteCsvParser::ReadQuoted(std::string& cell) {
  rest.remove_prefix(1);
  while (!rest.empty()) {
    const size_t end = std::min(rest.find_first_of("\"\r\n"), rest.size());
    cell.append(rest.substr(0, end));
    rest.remove_prefix(end);
    if (rest.starts_with(Quote)) {
      rest.remove_prefix(1);
      if (!rest.starts_with(Quote)) return;
      cell += Quote;
      rest.remove_prefix(1);
    } else if (!rest.empty()) {
      cell += '\n';
      SkipLineBreak();
    }
  }
}

bool LiteCsvParser::ReadRow(std::vector<std::string>& columns) {
  while (!rest.empty() && AtLineEnd()) SkipLineBreak();
  if (rest.empty()) return false;

  size_t count = 0;
  for (bool more = true; more;) {
    if (count == columns.size()) columns.emplace_back();
    std::string& cell = columns[count++];
    cell.clear();
    // ReadQuoted stops behind the closing quote, and ReadPlain then adds what is left before the
    // comma: "a"b becomes ab. A trailing comma gives one more, empty cell.
    if (rest.starts_with(Quote)) ReadQuoted(cell);
    ReadPlain(cell);
    more = rest.starts_with(Delimiter);
    if (more) rest.remove_prefix(1);
    // Checked inside the loop, so that a single huge row stops here before ReadAll gets to count
    // it.
    if (count > mostCells) throw Error("a row has more than " + std::to_string(mostCells) + " cells");
  }
  // Drops cells left over from a longer earlier row, since the caller may reuse the list.
  columns.resize(count);
  SkipLineBreak();
  return true;
}

LiteCsvParser::Grid LiteCsvParser::ReadAll(std::string_view text, size_t mostRows) {
  LiteCsvParser parser(text);
  Grid grid;
  size_t cells = 0;
  for (std::vector<std::string> row; parser.ReadRow(row);) {
    cells += row.size();
    if (grid.size() == mostRows) throw Error("it has more than " + std::to_string(mostRows) + " rows");
    if (cells > mostCells) throw Error("it has more than " + std::to_string(mostCells) + " cells");
    grid.push_back(row);
  }
  return grid;
}
