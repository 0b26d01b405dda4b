#include "engine/sprites/icons.h"

#include <librsvg/rsvg.h>

#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/base/log.h"
#include "engine/storage/paths.h"

namespace Engine {
namespace {

std::string ReadCollection() {
  auto path = PackagePath("@iconify-json/game-icons/icons.json");
  std::ifstream file(path, std::ios::binary | std::ios::ate);
  if (!file) {
    Log::Error("[Icons] {} is missing: run ./play or npm install", path.string());
    return "";
  }
  std::string text(file.tellg(), '\0');
  file.seekg(0);
  file.read(text.data(), text.size());
  return text;
}

// The collection holds thousands of icons and a run needs a few dozen: looking one up in the text takes far less than
// reading all of it as JSON before the first picture.
std::string FindObject(std::string_view name) {
  static const std::string collection = ReadCollection();
  size_t start = collection.find(fmt::format("\"{}\": {{", name));
  if (start == std::string::npos) return "";
  start = collection.find('{', start);
  return collection.substr(start, collection.find('}', start) + 1 - start);
}

std::string FindBody(std::string_view name) {
  auto icon = nlohmann::json::parse(FindObject(name), nullptr, false);
  if (!icon.is_object()) return "";
  if (icon.contains("parent")) return FindBody(icon["parent"].get<std::string>());
  return icon.value("body", "");
}

const std::string& Body(std::string_view name) {
  static std::map<std::string, std::string, std::less<>> bodies;
  auto found = bodies.find(name);
  if (found == bodies.end()) found = bodies.emplace(name, FindBody(name)).first;
  return found->second;
}

std::string ToSvg(const std::string& body, Color color) {
  auto channel = [](float value) { return std::lround(std::clamp(value, 0.0f, 1.0f) * 255); };
  return fmt::format(R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 512 512" color="#{:02x}{:02x}{:02x}">)",
                     channel(color.r), channel(color.g), channel(color.b)) +
         body + "</svg>";
}

}  // namespace

bool HasIcon(std::string_view name) { return !Body(name).empty(); }

void DrawIcon(cairo_t* cairo, std::string_view name, Vec2 upperLeft, float size, Color color) {
  if (!HasIcon(name)) {
    Log::Warning("[Icons] There is no icon \"{}\"", name);
    return;
  }
  std::string svg = ToSvg(Body(name), color);
  RsvgHandle* handle = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), nullptr);
  if (!handle) return;
  RsvgRectangle area{upperLeft.x, upperLeft.y, size, size};
  cairo_push_group(cairo);
  rsvg_handle_render_document(handle, cairo, &area, nullptr);
  cairo_pop_group_to_source(cairo);
  cairo_paint_with_alpha(cairo, color.a);
  g_object_unref(handle);
}

SpriteRef Icon(const std::string& name) {
  static std::map<std::string, SpriteRef> icons;
  SpriteRef& icon = icons[name];
  if (!icon) {
    icon = std::make_shared<Sprite>([name](cairo_t* cairo, Vec2 size) {
      float side = std::min(size.x, size.y);
      DrawIcon(cairo, name, (size - Vec2(side)) / 2.0f, side, {});
    });
  }
  return icon;
}

}  // namespace Engine
