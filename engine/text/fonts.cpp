#include "engine/text/fonts.h"

#include <fontconfig/fontconfig.h>
#include <pango/pangocairo.h>
#include <pango/pangofc-fontmap.h>

#include "engine/storage/paths.h"

namespace Engine {
namespace {

void AddFont(FcConfig* config, std::string_view file) {
  std::string path = PackagePath(file).string();
  if (!FcConfigAppFontAddFile(config, reinterpret_cast<const FcChar8*>(path.c_str()))) RefusePackage(path);
}

PangoContext* MakeContext() {
  FcConfig* config = FcInitLoadConfigAndFonts();
  AddFont(config, "@expo-google-fonts/lilita-one/400Regular/LilitaOne_400Regular.ttf");
  AddFont(config, "@expo-google-fonts/rubik/400Regular/Rubik_400Regular.ttf");
  AddFont(config, "@expo-google-fonts/rubik/400Regular_Italic/Rubik_400Regular_Italic.ttf");
  AddFont(config, "@expo-google-fonts/rubik/700Bold/Rubik_700Bold.ttf");
  AddFont(config, "@expo-google-fonts/rubik/700Bold_Italic/Rubik_700Bold_Italic.ttf");

  PangoFontMap* fonts = pango_cairo_font_map_new_for_font_type(CAIRO_FONT_TYPE_FT);
  pango_fc_font_map_set_config(PANGO_FC_FONT_MAP(fonts), config);
  PangoContext* context = pango_font_map_create_context(fonts);
  pango_context_set_round_glyph_positions(context, false);
  pango_context_set_language(context, pango_language_from_string("en"));

  // Letters are drawn at any size and between pixels, so nothing may be rounded to the pixel grid.
  cairo_font_options_t* options = cairo_font_options_create();
  cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
  cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
  cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
  pango_cairo_context_set_font_options(context, options);
  cairo_font_options_destroy(options);
  return context;
}

}  // namespace

// Whenever letters are larger or smaller than the rest of their text in a new way, the text library looks for a font on
// another thread, and ends the program where the system has none left for a moment. What the program defines itself is
// called before the library's function.
extern "C" GThread* g_thread_new(const char* name, GThreadFunc work, void* data) {
  // That is over soon, so it can be done here. Other work may never end, and waits for a thread.
  const bool isShort = name && std::string_view(name).starts_with("[pango] FcFontSet");
  while (true) {
    if (GThread* thread = g_thread_try_new(name, work, data, nullptr)) return thread;
    if (isShort) {
      work(data);
      return g_thread_ref(g_thread_self());
    }
    g_usleep(10'000);
  }
}

PangoContext* TextContext() {
  static PangoContext* context = MakeContext();
  return context;
}

PangoFontDescription* DescribeFont(Font font, float size, bool bold, bool italic) {
  PangoFontDescription* description = pango_font_description_new();
  bool isDisplay = font == Font::Display;
  pango_font_description_set_family_static(description,
                                           isDisplay ? "Lilita One,Rubik,DejaVu Sans" : "Rubik,DejaVu Sans");
  pango_font_description_set_absolute_size(description, size * PANGO_SCALE);
  // The display font is heavy already and has no bolder sister: thickening it by force would smear it.
  pango_font_description_set_weight(description, bold && !isDisplay ? PANGO_WEIGHT_BOLD : PANGO_WEIGHT_NORMAL);
  pango_font_description_set_style(description, italic ? PANGO_STYLE_ITALIC : PANGO_STYLE_NORMAL);
  return description;
}

}  // namespace Engine
