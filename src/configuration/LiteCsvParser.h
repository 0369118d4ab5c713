#pragma once
#include <string>
#include <string_view>
#include <vector>

// Reads comma-separated UTF-8 text row by row. Cells are taken as they are, untrimmed; a quoted cell may hold commas,
// line breaks and doubled quotes. Empty lines are skipped. The text must outlive the parser.
class LiteCsvParser {
 public:
  using Grid = std::vector<std::vector<std::string>>;

  explicit LiteCsvParser(std::string_view text);

  // Reads the next row. Returns false at the end of the text. The same list can be passed for each row.
  bool ReadRow(std::vector<std::string>& columns);
  // Returns all rows. Throws an Error when the text has more rows or cells than any sheet needs.
  static Grid ReadAll(std::string_view text, size_t mostRows = 10'000);

 private:
  bool AtLineEnd() const;
  void SkipLineBreak();
  void ReadQuoted(std::string& cell);
  void ReadPlain(std::string& cell);

  std::string_view rest;
};
