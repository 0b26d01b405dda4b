/*
 * Lays a text out once with Pango and turns it into quads as often as it is drawn. The constructor
 * parses the markup, sets font, attributes and width, may balance the lines, then measures them
 * and copies the glyphs into a list that the drawing methods read. Weight, slant and size of a run
 * shape the layout, while colour and link are looked up for each glyph later. Lengths are
 * multiplied by units on their way into Pango and divided by it on their way out. Pango counts y
 * downwards, so y changes sign between its places and the caller's.
 */
#include "engine/text/rich_text.h"

#include <pango/pangocairo.h>

#include "engine/text/glyph_pictures.h"

namespace Engine {
namespace {

// All texts are laid out with letters of this height and then made as large as they should be: the first text in each
// new height takes a hundred times as long as the next one, and letters that shrink to their room have any height.
constexpr float LaidHeight = 64;
// Smaller letters can't be seen.
constexpr float LeastHeight = 1;
constexpr std::string_view Gain = "+$";
// Of a quoted folder.
constexpr std::string_view PathStart = "'/", PathEnd = "/'";
// A last line that is shorter than this part of the longest one looks forgotten.
constexpr float LonelyPart = 0.4f;
// Each halves the error of the room that lines in the middle get.
constexpr int BalancingSteps = 6;

// Canvas units below the letters.
constexpr float LinkLineDistance = 3, LinkLineWidth = 1.5f;
constexpr float LinkLineOpacity = 0.55f;

// The list takes ownership of the attribute. A new attribute covers the whole text until its
// indexes are set, which are bytes, as in TextRun.
void Insert(PangoAttrList* list, PangoAttribute* attribute, const TextRun& run) {
  attribute->start_index = run.start;
  attribute->end_index = run.end;
  pango_attr_list_insert(list, attribute);
}

// No line ends between a sign and its amount, nor within the path of a command: whoever copies that by hand would take
// the line's end for a space.
std::vector<TextRun> WholeParts(std::string_view text) {
  std::vector<TextRun> parts;
  for (size_t at = text.find(Gain); at != text.npos; at = text.find(Gain, at + 1))
    parts.push_back({.start = at, .end = at + Gain.size()});
  // One part reaches from the first opening to the last closing, along with whatever stands
  // between two paths. In "cd '/a b/'" it covers bytes 3 to 10, so the blank inside ends no line.
  const size_t start = text.find(PathStart), end = text.rfind(PathEnd);
  if (start != text.npos && end != text.npos && start < end)
    parts.push_back({.start = start, .end = end + PathEnd.size()});
  return parts;
}

PangoWrapMode WrapOf(const TextStyle& style) { return style.keepsWords ? PANGO_WRAP_WORD : PANGO_WRAP_WORD_CHAR; }

PangoAlignment ToPango(Align align) {
  if (align == Align::Left) return PANGO_ALIGN_LEFT;
  return align == Align::Center ? PANGO_ALIGN_CENTER : PANGO_ALIGN_RIGHT;
}

}  // namespace

// units is the number of Pango units in a canvas unit: for size 32 it is 1024 * 64 / 32 = 2048.
// The lower limit keeps a size of 0 from dividing by zero.
RichText::RichText(std::string_view source, const TextStyle& style)
    : units(PANGO_SCALE * LaidHeight / std::max(style.size, LeastHeight)) {
  // A literal text still gets one run over its whole length, so that glyphs have a run to look up
  // when they are drawn.
  if (style.isLiteral) {
    markup = {std::string(source), {{.start = 0, .end = source.size()}}};
  } else {
    markup = ParseMarkup(source, style.size);
  }
  layout = pango_layout_new(TextContext());
  PangoFontDescription* font = DescribeFont(style.font, Laid(style.size), style.bold, false);
  pango_layout_set_font_description(layout, font);
  pango_font_description_free(font);
  pango_layout_set_alignment(layout, ToPango(style.align));
  pango_layout_set_wrap(layout, WrapOf(style));
  if (style.width > 0) pango_layout_set_width(layout, style.width * units);
  pango_layout_set_text(layout, markup.text.data(), markup.text.size());
  // The layout takes its own reference to the list, so the one that came from Attributes is given
  // back here.
  if (PangoAttrList* attributes = Attributes(style)) {
    pango_layout_set_attributes(layout, attributes);
    pango_attr_list_unref(attributes);
  }
  // Balancing may change where lines end, so it has to come before the measuring and before the
  // glyphs are collected.
  if (style.align == Align::Center && style.width > 0 && IsLastLineLonely()) BalanceLines(style);
  PangoRectangle logical;
  pango_layout_get_extents(layout, nullptr, &logical);
  size = Vec2(logical.width, logical.height) / units;
  left = static_cast<float>(logical.x) / units;
  CollectGlyphs();
}

// The glyphs hold borrowed pointers to fonts that belong to the layout's runs, so the layout has
// to live as long as they do.
RichText::~RichText() { g_object_unref(layout); }

// Compares logical widths: with a longest line of 300, a last line under 120 is lonely. A single
// line never is.
bool RichText::IsLastLineLonely() const {
  const int lines = LineCount();
  if (lines < 2) return false;
  PangoRectangle all, last;
  pango_layout_get_extents(layout, nullptr, &all);
  pango_layout_line_get_extents(pango_layout_get_line_readonly(layout, lines - 1), nullptr, &last);
  return static_cast<float>(last.width) < LonelyPart * static_cast<float>(all.width);
}

// Finds the narrowest room that needs no further line, and ends the lines as they end there.
void RichText::BalanceLines(const TextStyle& style) {
  const float width = style.width;
  const int lines = LineCount();
  const auto fits = [&](float room) {
    pango_layout_set_width(layout, room * units);
    PangoRectangle logical;
    pango_layout_get_extents(layout, nullptr, &logical);
    return LineCount() == lines && logical.width <= room * units;
  };
  // Words longer than the room stay whole here, and so don't fit.
  pango_layout_set_wrap(layout, PANGO_WRAP_WORD);
  // Bisects between a room that is too narrow and one that is wide enough. From a width of 320,
  // six steps leave the two 5 apart.
  float tooNarrow = 0;
  float wideEnough = width;
  for (int step = 0; step < BalancingSteps; ++step) {
    const float room = (tooNarrow + wideEnough) / 2;
    (fits(room) ? wideEnough : tooNarrow) = room;
  }
  // The last room tried may have been one that didn't fit, so fits is called again to lay the text
  // out in the chosen one before its line starts are read. If no narrower room did, the text stays
  // as it was.
  if (wideEnough < width && fits(wideEnough)) {
    std::string text = markup.text;
    for (int line = 1; line < lines; ++line) {
      // The byte before a line's start is the blank at which the line above ended. Changing one
      // byte for another leaves every index valid for runs and attributes. Where a line ended at
      // something else, such as a hyphen, nothing is replaced. markup.text keeps its blanks, so
      // Shown doesn't tell of these breaks.
      char& last = text[pango_layout_get_line_readonly(layout, line)->start_index - 1];
      if (last == ' ') last = '\n';
    }
    pango_layout_set_text(layout, text.data(), static_cast<int>(text.size()));
  }
  // The full width comes back so that the lines are centred in the room the style asked for; the
  // new line breaks keep them short.
  pango_layout_set_wrap(layout, WrapOf(style));
  pango_layout_set_width(layout, width * units);
}

// Turns canvas units into a font size for the layout. The style's own size gives 64 from
// LeastHeight upwards, and a run of twice that size gives 128. Rounding to whole Pango units keeps
// float errors from making a font of a slightly different size.
float RichText::Laid(float height) const { return std::round(height * units) / PANGO_SCALE; }

int RichText::LineCount() const { return pango_layout_get_line_count(layout); }

// Returns null when the layout's own font already says everything; otherwise the caller owns the
// list. A colour or link alone needs no attribute, because Pango isn't told of either.
PangoAttrList* RichText::Attributes(const TextStyle& style) const {
  bool isPlain = markup.runs.size() == 1 && !markup.runs[0].bold && !markup.runs[0].italic && !markup.runs[0].size;
  const std::vector<TextRun> wholeParts = WholeParts(markup.text);
  if ((markup.runs.empty() || isPlain) && style.letterSpacing == 0 && wholeParts.empty()) return nullptr;
  PangoAttrList* list = pango_attr_list_new();
  for (const TextRun& run : markup.runs) {
    PangoFontDescription* font =
        DescribeFont(style.font, Laid(run.size.value_or(style.size)), style.bold || run.bold, run.italic);
    Insert(list, pango_attr_font_desc_new(font), run);
    pango_font_description_free(font);
  }
  for (const TextRun& part : wholeParts) Insert(list, pango_attr_allow_breaks_new(false), part);
  // Without indexes of its own, this attribute holds for the whole text.
  if (style.letterSpacing != 0) {
    pango_attr_list_insert(list, pango_attr_letter_spacing_new(style.letterSpacing * units));
  }
  return list;
}

void RichText::CollectGlyphs() {
  PangoLayoutIter* lines = pango_layout_get_iter(layout);
  do {
    // Pango ends each line with a run that is null.
    if (PangoLayoutRun* run = pango_layout_iter_get_run_readonly(lines)) {
      PangoRectangle logical;
      pango_layout_iter_get_run_extents(lines, nullptr, &logical);
      CollectRun(run, Vec2(logical.x, pango_layout_iter_get_baseline(lines)));
    }
  } while (pango_layout_iter_next_run(lines));
  pango_layout_iter_free(lines);
}

// The origin is the pen on the baseline, in Pango units. It moves on by each glyph's advance, also
// past one that is left out, so the glyphs after it stay where the layout put them.
void RichText::CollectRun(PangoLayoutRun* run, Vec2 origin) {
  PangoFont* font = run->item->analysis.font;
  for (int i = 0; i < run->glyphs->num_glyphs; ++i) {
    const PangoGlyphInfo& info = run->glyphs->glyphs[i];
    // A sign that no font has is left out rather than shown as an empty box.
    if (info.glyph != PANGO_GLYPH_EMPTY && !(info.glyph & PANGO_GLYPH_UNKNOWN_FLAG)) {
      Vec2 offset(info.geometry.x_offset, info.geometry.y_offset);
      // Clusters count bytes from the start of their item: an item at 10 with a cluster at 3 gives
      // byte 13 of the text.
      int index = run->item->offset + run->glyphs->log_clusters[i];
      glyphs.push_back({font, info.glyph, (origin + offset) / units, info.geometry.width / units, RunAt(index),
                        static_cast<size_t>(index)});
    }
    origin.x += info.geometry.width;
  }
}

// Finds the first run that ends after the index, which needs runs in ascending order. With ends at
// 5 and 9, index 4 gives run 0 and index 5 gives run 1. Index 9, the end of the text, is held to
// the last run. Without runs the result is -1, so LinkAt checks for that first.
int RichText::RunAt(size_t index) const {
  auto after = std::upper_bound(markup.runs.begin(), markup.runs.end(), index,
                                [](size_t wanted, const TextRun& run) { return wanted < run.end; });
  return std::min<int>(after - markup.runs.begin(), markup.runs.size() - 1);
}

bool RichText::HasLinks() const {
  return std::ranges::any_of(markup.runs, [](const TextRun& run) { return !run.link.empty(); });
}

std::string RichText::LinkAt(Vec2 point) const {
  int index = 0;
  int trailing = 0;
  // Pango gives the nearest index even for a point outside the text, so its answer counts only
  // when it also says that the point is inside.
  bool isInside = pango_layout_xy_to_index(layout, point.x * units, -point.y * units, &index, &trailing);
  return isInside && !markup.runs.empty() ? markup.runs[RunAt(index)].link : "";
}

float RichText::DistanceToLink(Vec2 point) const {
  float least = std::numeric_limits<float>::infinity();
  for (const Glyph& glyph : glyphs)
    if (!markup.runs[glyph.run].link.empty())
      least =
          std::min(least, glm::distance(point, glm::clamp(point, glyph.origin, glyph.origin + Vec2(glyph.width, 0))));
  return least;
}

int RichText::LetterCount() const { return static_cast<int>(g_utf8_strlen(markup.text.data(), markup.text.size())); }

// Turns a count of letters into a byte index: two letters of "né!" end at byte 3. AllLetters takes
// the early way out, as walking that far would leave the text.
size_t RichText::IndexAfter(int letters) const {
  if (letters >= LetterCount()) return markup.text.size();
  return g_utf8_offset_to_pointer(markup.text.data(), letters) - markup.text.data();
}

size_t RichText::IndexAt(Vec2 point) const {
  int index = 0;
  int trailing = 0;
  pango_layout_xy_to_index(layout, point.x * units, -point.y * units, &index, &trailing);
  // trailing is 0 on the leading half of a sign and otherwise the number of letters in it, so a
  // point on the far half gives the place behind it. Whether the point is inside doesn't matter
  // here: beside the text, the nearest place is taken.
  return g_utf8_offset_to_pointer(markup.text.data() + index, trailing) - markup.text.data();
}

Vec2 RichText::CaretAt(size_t index) const {
  PangoRectangle caret;
  pango_layout_get_cursor_pos(layout, static_cast<int>(index), &caret, nullptr);
  return Vec2(caret.x, -caret.y) / units;
}

size_t RichText::Step(size_t index, bool isForwards) const {
  int count = 0;
  // There is one entry for each place, which is one more than there are letters.
  const PangoLogAttr* attributes = pango_layout_get_log_attrs_readonly(layout, &count);
  const char* start = markup.text.data();
  int place = static_cast<int>(g_utf8_pointer_to_offset(start, start + index));
  // Moves at least once, then on past places where no caret may stand. From the start of an e with
  // a combining accent it skips place 1 and stops at place 2, which is byte 3. At either end the
  // clamp below holds it.
  do place += isForwards ? 1 : -1;
  while (place > 0 && place < count - 1 && !attributes[place].is_cursor_position);
  return g_utf8_offset_to_pointer(start, std::clamp(place, 0, count - 1)) - start;
}

void RichText::Draw(std::vector<Quad>& quads, const ScreenMap& map, Vec2 upperLeft, Color color, int letters) const {
  size_t end = IndexAfter(letters);
  for (const Glyph& glyph : glyphs) {
    // Skips rather than stops: glyphs lie in the order they are seen, so in text from right to
    // left a later one may have a smaller index.
    if (glyph.index >= end) continue;
    const std::optional<Color>& own = markup.runs[glyph.run].color;
    // The given opacity fades a run's own colour too: 0.5 of its own and 0.5 given make 0.25.
    const Color shown = own ? own->WithAlpha(own->a * color.a) : color;
    if (!markup.runs[glyph.run].link.empty()) DrawLinkLine(quads, map, upperLeft, glyph, shown);
    DrawGlyph(quads, map, upperLeft, glyph, shown);
  }
}

void RichText::DrawLinkLine(std::vector<Quad>& quads, const ScreenMap& map, Vec2 upperLeft, const Glyph& glyph,
                            Color color) const {
  const Vec2 left = upperLeft + Vec2(glyph.origin.x, -glyph.origin.y - LinkLineDistance);
  const Vec2 right = left + Vec2(glyph.width, 0), down{0, -LinkLineWidth};
  Quad line;
  // Lower left, lower right, upper right, upper left; the lines below rely on this order.
  line.corners = {map(left + down), map(right + down), map(right), map(left)};
  // Sharp, and as thick everywhere.
  if (map.IsPixelExact()) {
    const float top = std::round(line.corners[3].y);
    line.corners[3].y = line.corners[2].y = top;
    // At least one pixel thick: at 0.5 pixels a unit 0.75 becomes 1, at 2 it is 3.
    line.corners[0].y = line.corners[1].y = top - std::max(1.0f, std::round(LinkLineWidth * map.pixelsPerUnit));
  }
  line.tint = color.WithAlpha(color.a * LinkLineOpacity);
  quads.push_back(std::move(line));
}

void RichText::DrawShadow(std::vector<Quad>& quads, const ScreenMap& map, Vec2 upperLeft, Color color,
                          int letters) const {
  size_t end = IndexAfter(letters);
  for (const Glyph& glyph : glyphs)
    if (glyph.index < end) DrawGlyph(quads, map, upperLeft, glyph, color);
}

void RichText::DrawGlyph(std::vector<Quad>& quads, const ScreenMap& map, Vec2 upperLeft, const Glyph& glyph,
                         Color color) const {
  Vec2 local = upperLeft + Vec2(glyph.origin.x, -glyph.origin.y);
  Vec2 origin = map(local);
  bool isExact = map.IsPixelExact();
  // Pixels for each unit of the laid font: size 32 at 2 pixels a unit gives 2 * 1024 / 2048 = 1,
  // so letters are 64 pixels high.
  const float scale = map.pixelsPerUnit * PANGO_SCALE / units;
  const auto steps = static_cast<float>(StepsInAPixel(scale * LaidHeight));
  // Moves x to the nearest part of a pixel that pictures are made for. With four steps 10.3
  // becomes 10.25: the picture is asked for with 0.25, and the whole 10 places its corner.
  const float x = isExact ? std::round(origin.x * steps) / steps : 0;
  const GlyphPicture& picture = FindGlyphPicture(glyph.font, glyph.id, scale, x - std::floor(x));
  if (!picture.texture) return;

  Quad quad;
  Vec2 size(picture.texture->width, picture.texture->height);
  // On an exact map the corners are set in whole pixels without going through the map again, so
  // that the picture isn't resampled. Otherwise its measures are turned back into canvas units and
  // mapped corner by corner.
  if (isExact) {
    Vec2 corner(std::floor(x) + picture.left, std::round(origin.y) - picture.top);
    quad.corners = {corner - Vec2(0, size.y), corner + Vec2(size.x, -size.y), corner + Vec2(size.x, 0), corner};
  } else {
    Vec2 corner = local + Vec2(picture.left, -picture.top) / map.pixelsPerUnit;
    size /= map.pixelsPerUnit;
    quad.corners = {map(corner - Vec2(0, size.y)), map(corner + Vec2(size.x, -size.y)), map(corner + Vec2(size.x, 0)),
                    map(corner)};
  }
  // A picture with colours of its own takes only the opacity of the given colour. Black is the
  // exception and tints it as it does other glyphs.
  bool isPainted = picture.isColored && (color.r != 0 || color.g != 0 || color.b != 0);
  quad.tint = isPainted ? Color{1, 1, 1, color.a} : color;
  quad.texture = picture.texture;
  quads.push_back(std::move(quad));
}

}  // namespace Engine
