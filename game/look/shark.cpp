/*
 * Draws the shark from one SVG picture that holds all his poses. A style sheet made from the
 * wanted look shows one pose, shifts the pupils and colours the tie. Either the whole square is
 * drawn or just the rectangle around the eyes, at the same scale.
 */
#include "game/look/shark.h"

#include "engine/base/log.h"
#include "engine/sprites/new_pictures.h"
#include "engine/sprites/svg.h"
#include "engine/storage/paths.h"
#include "engine/storage/text_file.h"

namespace DiceGame {

using namespace Engine;

namespace {

// The picture's width; all that follows is in its units.
constexpr float Units = 600;
// Farther out the pupils leave the eyes.
constexpr float PupilReach = 7;
// Around the pupils of all poses, wherever they turn; well inside his head.
constexpr Vec2 EyesFrom{264, 166}, EyesTo{430, 240};
// Ids in the SVG, in the order of the pose's enumerators, whose value is the index.
constexpr std::string_view Poses[] = {"calm", "pleased", "angry", "beaten"};

// Read once. After a failure the empty text is kept too, so the file isn't tried again.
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
  // A gaze of (1, 0.5) gives (7, 3.5); y is negated below because SVG counts it downwards.
  const Vec2 pupils = PupilReach * look.gaze;
  return fmt::format(
      "#calm, #pleased, #angry, #beaten {{ display: none }} #{} {{ display: inline }} "
      "#pupil-left, #pupil-right {{ transform: translate({:.1f}px, {:.1f}px) }} .tie {{ fill: rgb({}, {}, {}) }}",
      Poses[static_cast<size_t>(look.pose)], pupils.x, -pupils.y, channel(look.tie.r), channel(look.tie.g),
      channel(look.tie.b));
}

}  // namespace

TextureRef DrawShark(const SharkLook& look, int pixels) {
  return NewPicture(pixels, pixels, [=](cairo_t* cairo) {
    DrawSvg(cairo, Picture(), Vec2(0), static_cast<float>(pixels), StyleOf(look));
  });
}

SharkEyes FindSharkEyes(int pixels) {
  const float scale = static_cast<float>(pixels) / Units;
  // Rounded outwards to whole pixels, so that nothing of the eyes is cut off: at 100 pixels, 166 /
  // 6 = 27.7 becomes 27 and 430 / 6 = 71.7 becomes 72.
  return {glm::floor(EyesFrom * scale), glm::ceil(EyesTo * scale)};
}

TextureRef DrawSharkEyes(const SharkLook& look, int pixels) {
  const SharkEyes eyes = FindSharkEyes(pixels);
  const Vec2 size = eyes.to - eyes.from;
  return NewPicture(static_cast<int>(size.x), static_cast<int>(size.y), [=](cairo_t* cairo) {
    DrawSvg(cairo, Picture(), -eyes.from, static_cast<float>(pixels), StyleOf(look));
  });
}

}  // namespace DiceGame
