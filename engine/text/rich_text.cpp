#include "engine/text/rich_text.h"

#include <pango/pangocairo.h>

#include "engine/text/glyph_pictures.h"

namespace Engine {
namespace {

constexpr float PangoUnits = PANGO_SCALE;

void Insert(PangoAttrList* list, PangoAttribute* attribute, const TextRun& run) {
  attribute->start_index = run.start;
  attribute->end_index = run.end;
  pango_attr_list_insert(list, attribute);
}

PangoAlignment ToPango(Align align) {
  if (align == Align::Left) return PANGO_ALIGN_LEFT;
  return align == Align::Center ? PANGO_ALIGN_CENTER : PANGO_ALIGN_RIGHT;
}

// Letters drawn for exactly this size and direction sit on whole pixels; turned or growing ones lie between them.
bool IsPixelExact(const TextPlace& place) {
  const Mat4& matrix = place.toScreen;
  return matrix[0][1] == 0 && matrix[1][0] == 0 && std::abs(matrix[0][0] - place.pixelsPerUnit) < 0.001f &&
         std::abs(matrix[1][1] - place.pixelsPerUnit) < 0.001f;
}

Vec2 Apply(const Mat4& matrix, Vec2 point) { return Vec2(matrix * Vec4(point, 0, 1)); }

}  // namespace

RichText::RichText(std::string_view source, const TextStyle& style) {
  if (style.isLiteral) {
    markup = {std::string(source), {{.start = 0, .end = source.size()}}};
  } else {
    markup = ParseMarkup(source, style.size);
  }
  layout = pango_layout_new(TextContext());
  PangoFontDescription* font = DescribeFont(style.font, style.size, style.bold, false);
  pango_layout_set_font_description(layout, font);
  pango_font_description_free(font);
  pango_layout_set_alignment(layout, ToPango(style.align));
  pango_layout_set_wrap(layout, PANGO_WRAP_WORD_CHAR);
  if (style.width > 0) pango_layout_set_width(layout, style.width * PangoUnits);
  pango_layout_set_text(layout, markup.text.data(), markup.text.size());
  if (PangoAttrList* attributes = Attributes(style)) {
    pango_layout_set_attributes(layout, attributes);
    pango_attr_list_unref(attributes);
  }
  PangoRectangle logical;
  pango_layout_get_extents(layout, nullptr, &logical);
  size = Vec2(logical.width, logical.height) / PangoUnits;
  CollectGlyphs();
}

RichText::~RichText() { g_object_unref(layout); }

int RichText::LineCount() const { return pango_layout_get_line_count(layout); }

PangoAttrList* RichText::Attributes(const TextStyle& style) const {
  bool isPlain = markup.runs.size() == 1 && !markup.runs[0].bold && !markup.runs[0].italic && !markup.runs[0].size;
  if ((markup.runs.empty() || isPlain) && style.letterSpacing == 0) return nullptr;
  PangoAttrList* list = pango_attr_list_new();
  for (const TextRun& run : markup.runs) {
    PangoFontDescription* font =
        DescribeFont(style.font, run.size.value_or(style.size), style.bold || run.bold, run.italic);
    Insert(list, pango_attr_font_desc_new(font), run);
    pango_font_description_free(font);
  }
  if (style.letterSpacing != 0) {
    pango_attr_list_insert(list, pango_attr_letter_spacing_new(style.letterSpacing * PangoUnits));
  }
  return list;
}

void RichText::CollectGlyphs() {
  PangoLayoutIter* lines = pango_layout_get_iter(layout);
  do {
    if (PangoLayoutRun* run = pango_layout_iter_get_run_readonly(lines)) {
      PangoRectangle logical;
      pango_layout_iter_get_run_extents(lines, nullptr, &logical);
      CollectRun(run, Vec2(logical.x, pango_layout_iter_get_baseline(lines)));
    }
  } while (pango_layout_iter_next_run(lines));
  pango_layout_iter_free(lines);
}

void RichText::CollectRun(PangoLayoutRun* run, Vec2 origin) {
  PangoFont* font = run->item->analysis.font;
  for (int i = 0; i < run->glyphs->num_glyphs; ++i) {
    const PangoGlyphInfo& info = run->glyphs->glyphs[i];
    // A sign that no font has is left out rather than shown as an empty box.
    if (info.glyph != PANGO_GLYPH_EMPTY && !(info.glyph & PANGO_GLYPH_UNKNOWN_FLAG)) {
      Vec2 offset(info.geometry.x_offset, info.geometry.y_offset);
      int index = run->item->offset + run->glyphs->log_clusters[i];
      glyphs.push_back({font, info.glyph, (origin + offset) / PangoUnits, RunAt(index)});
    }
    origin.x += info.geometry.width;
  }
}

int RichText::RunAt(size_t index) const {
  auto after = std::upper_bound(markup.runs.begin(), markup.runs.end(), index,
                                [](size_t wanted, const TextRun& run) { return wanted < run.end; });
  return std::min<int>(after - markup.runs.begin(), markup.runs.size() - 1);
}

std::string RichText::LinkAt(Vec2 point) const {
  int index = 0;
  int trailing = 0;
  bool isInside = pango_layout_xy_to_index(layout, point.x * PangoUnits, -point.y * PangoUnits, &index, &trailing);
  return isInside && !markup.runs.empty() ? markup.runs[RunAt(index)].link : "";
}

void RichText::Draw(std::vector<Quad>& quads, const TextPlace& place, Color color) const {
  for (const Glyph& glyph : glyphs) {
    const std::optional<Color>& own = markup.runs[glyph.run].color;
    DrawGlyph(quads, place, glyph, own ? own->WithAlpha(own->a * color.a) : color);
  }
}

void RichText::DrawShadow(std::vector<Quad>& quads, const TextPlace& place, Color color) const {
  for (const Glyph& glyph : glyphs) DrawGlyph(quads, place, glyph, color);
}

void RichText::DrawGlyph(std::vector<Quad>& quads, const TextPlace& place, const Glyph& glyph, Color color) const {
  Vec2 local = place.upperLeft + Vec2(glyph.origin.x, -glyph.origin.y);
  Vec2 origin = Apply(place.toScreen, local);
  bool isExact = IsPixelExact(place);
  int quarters = isExact ? std::lround(origin.x * GlyphSteps) : 0;
  int step = ((quarters % GlyphSteps) + GlyphSteps) % GlyphSteps;
  const GlyphPicture& picture = FindGlyphPicture(glyph.font, glyph.id, place.pixelsPerUnit, step);
  if (!picture.texture) return;

  Quad quad;
  Vec2 size(picture.texture->width, picture.texture->height);
  if (isExact) {
    Vec2 upperLeft((quarters - step) / GlyphSteps + picture.left, std::round(origin.y) - picture.top);
    quad.corners = {upperLeft - Vec2(0, size.y), upperLeft + Vec2(size.x, -size.y), upperLeft + Vec2(size.x, 0),
                    upperLeft};
  } else {
    Vec2 upperLeft = local + Vec2(picture.left, -picture.top) / place.pixelsPerUnit;
    size /= place.pixelsPerUnit;
    quad.corners = {Apply(place.toScreen, upperLeft - Vec2(0, size.y)),
                    Apply(place.toScreen, upperLeft + Vec2(size.x, -size.y)),
                    Apply(place.toScreen, upperLeft + Vec2(size.x, 0)), Apply(place.toScreen, upperLeft)};
  }
  bool isPainted = picture.isColored && (color.r != 0 || color.g != 0 || color.b != 0);
  quad.tint = isPainted ? Color{1, 1, 1, color.a} : color;
  quad.texture = picture.texture;
  quads.push_back(quad);
}

}  // namespace Engine
