/*
 * Reads one language of the game's sheet into a map from key to text and then tells the listeners.
 * A key without an entry is returned as it is.
 */
#pragma once
#include <algorithm>
#include <fstream>
#include <map>
#include <string>
#include <vector>

#include "engine/ITexts.h"

// One column of the game's texts.
class SheetTexts final : public ITexts {
 public:
  void Speak(const std::string& language) {
    texts.clear();
    std::ifstream sheet("assets/Localization/Localization.csv");
    const auto head = ReadRow(sheet);
    // An unknown language gives the index after the last column. Rows no longer than the head are
    // then skipped, and lookups return their keys.
    const size_t column = size_t(std::find(head.begin(), head.end(), language) - head.begin());
    while (sheet) {
      const auto row = ReadRow(sheet);
      // Rows that are too short, such as the empty one after the last line break, are skipped. An
      // empty cell falls back to column 1.
      if (column < row.size()) texts[row[0]] = row[column].empty() ? row[1] : row[column];
    }
    Changed.Dispatch();
  }
  std::string GetText(std::string_view key) const override {
    const auto found = texts.find(key);
    return found == texts.end() ? std::string(key) : found->second;
  }
  std::map<std::string, std::string, std::less<>> texts;

 private:
  static std::vector<std::string> ReadRow(std::istream& sheet) {
    std::vector<std::string> cells(1);
    bool quoted = false;
    for (int c = sheet.get(); c != EOF && (quoted || c != '\n'); c = sheet.get()) {
      // Commas and line breaks between quotes belong to the cell: a,"b,c" gives the cells a and
      // b,c. The quotes themselves are dropped.
      if (c == '"')
        quoted = !quoted;
      else if (c == ',' && !quoted)
        cells.emplace_back();
      else if (c != '\r')
        cells.back() += char(c);
    }
    return cells;
  }
};
