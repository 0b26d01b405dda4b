#include "engine/sprites/svg.h"

#include <librsvg/rsvg.h>

#include "engine/base/log.h"

namespace Engine {

void DrawSvg(cairo_t* cairo, const std::string& svg, Vec2 upperLeft, float size, const std::string& style) {
  RsvgHandle* handle = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), nullptr);
  if (!handle) {
    Log::Warning("[Svg] A picture can't be read: {}...", svg.substr(0, 80));
    return;
  }
  if (!style.empty())
    rsvg_handle_set_stylesheet(handle, reinterpret_cast<const guint8*>(style.data()), style.size(), nullptr);
  const RsvgRectangle area{upperLeft.x, upperLeft.y, size, size};
  rsvg_handle_render_document(handle, cairo, &area, nullptr);
  g_object_unref(handle);
}

}  // namespace Engine
