#pragma once

#include <limits>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/drawing/quad.h"
#include "engine/sprites/screen_map.h"
#include "engine/text/fonts.h"
#include "engine/text/markup.h"

namespace Engine {

enum class Align { Left, Center, Right };

struct TextStyle {
  Font font = Font::Text;
  // Height of the letters in canvas units, as designers count it.
  float size = 28;
  bool bold = false;
  Align align = Align::Left;
  // Lines break here; 0: only where the text says so.
  float width = 0;
  // A word that is longer than a line sticks out of it, where it would be broken otherwise.
  bool keepsWords = false;
  // Extra room after each letter; small headings in capitals want some.
  float letterSpacing = 0;
  // Names and other texts from outside are shown as they are, tags included.
  bool isLiteral = false;

  bool operator==(const TextStyle&) const = default;
};

// A text laid out in lines. Measures are in canvas units; points count from its upper left corner, y up.
class RichText {
 public:
  RichText(std::string_view source, const TextStyle& style);
  ~RichText();
  RichText(const RichText&) = delete;
  RichText& operator=(const RichText&) = delete;

  Vec2 Size() const { return size; }
  // Where the longest line begins: lines that are aligned within a width leave room on their left.
  float Left() const { return left; }
  int LineCount() const;
  // The text as the player reads it.
  const std::string& Shown() const { return markup.text; }
  // For texts that are typed: the first letters stand where they will stand in the end.
  static constexpr int AllLetters = std::numeric_limits<int>::max();
  int LetterCount() const;
  std::string Shown(int letters) const { return markup.text.substr(0, IndexAfter(letters)); }
  // The name of the link under a point, or nothing.
  std::string LinkAt(Vec2 point) const;
  bool HasLinks() const;
  // To the nearest letter of a link; without any link there is no end to it.
  float DistanceToLink(Vec2 point) const;

  // For texts that are edited. A place between two letters is an index into the text.
  size_t IndexAt(Vec2 point) const;
  // Where the caret stands there: its upper end.
  Vec2 CaretAt(size_t index) const;
  float LineHeight() const { return size.y / static_cast<float>(LineCount()); }
  // The next place, forwards or backwards; signs that belong together stay together.
  size_t Step(size_t index, bool isForwards) const;

  // Runs without a colour of their own take the given one.
  void Draw(std::vector<Quad>& quads, const ScreenMap& map, Vec2 upperLeft, Color color,
            int letters = AllLetters) const;
  // The whole text in one colour, as its own shadow.
  void DrawShadow(std::vector<Quad>& quads, const ScreenMap& map, Vec2 upperLeft, Color color,
                  int letters = AllLetters) const;

 private:
  struct Glyph {
    PangoFont* font;
    unsigned id;
    Vec2 origin;
    float width;
    int run;
    size_t index;
  };
  PangoAttrList* Attributes(const TextStyle& style) const;
  bool IsLastLineLonely() const;
  // Makes all lines about equally long.
  void BalanceLines(const TextStyle& style);
  void CollectGlyphs();
  void CollectRun(PangoLayoutRun* run, Vec2 origin);
  int RunAt(size_t index) const;
  size_t IndexAfter(int letters) const;
  // Whatever shows more when pointed at can be told by its line.
  void DrawLinkLine(std::vector<Quad>& quads, const ScreenMap& map, Vec2 upperLeft, const Glyph& glyph,
                    Color color) const;
  void DrawGlyph(std::vector<Quad>& quads, const ScreenMap& map, Vec2 origin, const Glyph& glyph, Color color) const;

  Markup markup;
  PangoLayout* layout;
  std::vector<Glyph> glyphs;
  Vec2 size{0};
  float left = 0;
};

}  // namespace Engine
