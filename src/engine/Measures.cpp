/*
 * Turns a text layout, whose lengths are multiples of the font size, into lengths in the style's
 * units. The boxes of links come from the same layout as the size, so they always match it.
 */
#include "engine/Measures.h"

Vector2 Measures::TextSize(std::string_view text, const TextStyle& style, std::vector<TextLink>* links) {
  if (links) links->clear();
  if (text.empty() || style.size <= 0) return {};
  const TextLayout& layout = texts.LayOut(text, style);
  const auto lineCount = float(layout.lines.size());
  if (links)
    for (size_t i = 0; i < layout.lines.size(); ++i) {
      const auto& line = layout.lines[i];
      const float start = AlignedStart(style.align, layout.width, line.width);
      for (const TextRun& run : line.runs)
        if (run.link >= 0)
          links->push_back({layout.links[size_t(run.link)],
                            {(start + run.x) * style.size, (lineCount - 1 - float(i)) * style.size,
                             run.width * style.size, style.size}});
    }
  return {layout.width * style.size, lineCount * style.size};
}
