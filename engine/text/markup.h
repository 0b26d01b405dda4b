#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"

namespace Engine {

// A stretch of text with one look.
struct TextRun {
  size_t start = 0;
  size_t end = 0;
  bool bold = false;
  bool italic = false;
  std::optional<float> size{};
  std::optional<Color> color{};
  std::string link{};
};

struct Markup {
  std::string text;
  std::vector<TextRun> runs;
};

// Understands <b>, <i>, <size=24>, <size=80%>, <color=#RRGGBB>, <color=#RRGGBBAA>, <color=red> and <link="name">.
// Anything else in angle brackets stays as written. A tag that isn't closed holds to the end, and one that is still
// being typed at the end is left out. Percentages are of the base size.
Markup ParseMarkup(std::string_view source, float baseSize);

// The text in tags that give it this colour.
std::string Colored(std::string_view text, Color color);

}  // namespace Engine
