#include "game/look/shark.h"

#include "engine/base/log.h"
#include "engine/sprites/shapes.h"
#include "engine/sprites/svg.h"
#include "engine/storage/paths.h"
#include "engine/storage/text_file.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Units of the picture, which is 600 wide: farther out the pupils leave the eyes.
constexpr float PupilReach = 7;
constexpr std::string_view Poses[] = {"calm", "pleased", "angry", "beaten"};

const std::string& Picture() {
  static const std::string picture = [] {
    const auto file = AssetPath("pictures/shark.svg");
    std::error_code error;
    auto text = ReadText(file, error);
    if (!text) Log::Error("[Shark] {} {}", file.string(), WhyUnread(error));
    return text.value_or("");
  }();
  return picture;
}

std::string StyleOf(const SharkLook& look) {
  const auto channel = [](float value) { return std::lround(std::clamp(value, 0.0f, 1.0f) * 255); };
  const Vec2 pupils = PupilReach * look.gaze;
  return fmt::format(
      "#calm, #pleased, #angry, #beaten {{ display: none }} #{} {{ display: inline }} "
      "#pupil-left, #pupil-right {{ transform: translate({:.1f}px, {:.1f}px) }} .tie {{ fill: rgb({}, {}, {}) }}",
      Poses[static_cast<size_t>(look.pose)], pupils.x, -pupils.y, channel(look.tie.r), channel(look.tie.g),
      channel(look.tie.b));
}

}  // namespace

SpriteRef SharkSprite(const SharkLook& look) {
  const std::string style = StyleOf(look);
  return SharedSprite("shark " + style, [&style] {
    return Sprite([style](cairo_t* cairo, Vec2 size) {
      const float side = std::min(size.x, size.y);
      DrawSvg(cairo, Picture(), {(size.x - side) / 2, size.y - side}, side, style);
    });
  });
}

}  // namespace DiceGame
