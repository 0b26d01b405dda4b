#include "engine/sprites/icons.h"

#include <fstream>
#include <mutex>
#include <nlohmann/json.hpp>

#include "engine/base/log.h"
#include "engine/sprites/svg.h"
#include "engine/storage/paths.h"

namespace Engine {
namespace {

// The collection holds thousands of icons and a run needs a few dozen. So its lines are only listed, and an icon is
// read when it is first needed: reading all of them as JSON would hold up the first picture.
class Collection {
 public:
  Collection() {
    std::ifstream file(path, std::ios::binary);
    std::string line;
    for (std::streamoff end = 0; std::getline(file, line);) {
      end += line.size() + 1;
      // An icon's name opens an object of its own: "name": {
      if (line.starts_with("\t\t\"") && line.ends_with("\": {")) places[line.substr(3, line.size() - 7)] = end;
    }
    if (places.empty()) RefusePackage(path);
  }

  // The shape as SVG, empty for an unknown name.
  std::string FindBody(const std::string& name) {
    auto place = places.find(name);
    if (place == places.end()) return "";
    // Opened anew for each icon: processes that share an open file would also share their place in it.
    std::ifstream file(path, std::ios::binary);
    file.seekg(place->second);
    std::string line;
    std::getline(file, line);
    auto icon = nlohmann::json::parse("{" + line.substr(0, line.rfind('"') + 1) + "}", nullptr, false);
    if (!icon.is_object()) return "";
    return icon.contains("parent") ? FindBody(icon["parent"]) : icon.value("body", "");
  }

 private:
  const std::filesystem::path path = PackagePath("@iconify-json/game-icons/icons.json");
  std::unordered_map<std::string, std::streamoff> places;
};

const std::string& Body(std::string_view name) {
  static Collection collection;
  static std::map<std::string, std::string, std::less<>> bodies;
  // Pictures are drawn on several threads.
  static std::mutex access;
  const std::scoped_lock lock(access);
  auto found = bodies.find(name);
  if (found == bodies.end()) found = bodies.emplace(name, collection.FindBody(std::string(name))).first;
  return found->second;
}

constexpr float IconUnits = 512;

struct Area {
  Vec2 upperLeft{0}, size{IconUnits};
};

std::string ToSvg(const std::string& body, Color color, const Area& shown = {}) {
  auto channel = [](float value) { return std::lround(std::clamp(value, 0.0f, 1.0f) * 255); };
  return fmt::format(R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="{} {} {} {}" color="#{:02x}{:02x}{:02x}">)",
                     shown.upperLeft.x, shown.upperLeft.y, shown.size.x, shown.size.y, channel(color.r),
                     channel(color.g), channel(color.b)) +
         body + "</svg>";
}

// The part of an icon on which anything is drawn.
Area FindInk(const std::string& body) {
  cairo_surface_t* paper = cairo_recording_surface_create(CAIRO_CONTENT_COLOR_ALPHA, nullptr);
  cairo_t* cairo = cairo_create(paper);
  DrawSvg(cairo, ToSvg(body, {}), {0, 0}, IconUnits);
  double x = 0, y = 0, width = 0, height = 0;
  cairo_recording_surface_ink_extents(paper, &x, &y, &width, &height);
  cairo_destroy(cairo);
  cairo_surface_destroy(paper);
  return {Vec2(x, y), Vec2(width, height)};
}

}  // namespace

bool HasIcon(std::string_view name) { return !Body(name).empty(); }

void DrawIcon(cairo_t* cairo, std::string_view name, Vec2 upperLeft, float size, Color color) {
  if (!HasIcon(name)) {
    Log::Warning("[Icons] There is no icon \"{}\"", name);
    return;
  }
  // Only what shines through needs a picture of its own, where its strokes don't show through each other.
  const bool isSolid = color.a >= 1;
  if (!isSolid) cairo_push_group(cairo);
  DrawSvg(cairo, ToSvg(Body(name), color), upperLeft, size);
  if (!isSolid) {
    cairo_pop_group_to_source(cairo);
    cairo_paint_with_alpha(cairo, color.a);
  }
}

void DrawBoldIcon(cairo_t* cairo, std::string_view name, Vec2 upperLeft, float size, Color color, float weight) {
  if (!HasIcon(name)) return DrawIcon(cairo, name, upperLeft, size, color);
  const Area ink = FindInk(Body(name));
  const float stroke = weight * std::max(ink.size.x, ink.size.y);
  const std::string body =
      fmt::format(R"(<g stroke="currentColor" stroke-linejoin="round" stroke-width="{}">)", stroke) + Body(name) +
      "</g>";
  DrawSvg(cairo, ToSvg(body, color, {ink.upperLeft - stroke / 2, ink.size + stroke}), upperLeft, size);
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
