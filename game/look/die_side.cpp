#include "game/look/die_side.h"

#include <future>

#include "engine/drawing/screen.h"
#include "engine/drawing/smaller_copies.h"
#include "engine/objects/world.h"
#include "engine/sprites/icons.h"
#include "engine/sprites/shapes.h"
#include "engine/sprites/surface.h"

namespace DiceGame::Look {

using namespace Engine;

namespace {

// Enough for a die that fills a quarter of a large screen.
constexpr int Pixels = 512;
// All else in parts of that. The picture fills its side and has thicker lines than on a tile: it is often seen small
// and aslant.
constexpr float Radius = 0.13f;
constexpr float FrameWidth = 0.05f;
constexpr float IconSize = 0.8f;
constexpr float InkWeight = 0.015f;
const Color DieInk = Color::FromHex(0x24150F);
constexpr float LockRadius = 0.11f;
constexpr float LockSize = 0.66f;
const Color LockedVeil = Color::FromHex(0x1A1512, 0.88f);
const Color LockColor = Color::FromHex(0xFFCE73);

TextureRef Draw(const SideLook& look) {
  const Rect rect = Rect{0, 0, Pixels, Pixels}.Inset(0.01f * Pixels);
  const auto middle = [](float size) { return Vec2((1 - size) / 2 * Pixels); };
  auto texture = DrawTexture(Pixels, Pixels, [&](cairo_t* cairo) {
    FillRounded(cairo, rect, Radius * Pixels, Color{});
    StrokeRounded(cairo, rect, Radius * Pixels, FrameWidth * Pixels, look.frame);
    if (!look.icon.empty()) DrawBoldIcon(cairo, look.icon, middle(IconSize), IconSize * Pixels, DieInk, InkWeight);
    if (!look.isLocked) return;
    // What lies below stays faintly in sight.
    FillRounded(cairo, rect, LockRadius * Pixels, LockedVeil);
    DrawIcon(cairo, "plain-padlock", middle(LockSize), LockSize * Pixels, LockColor);
  });
  AddSmallerCopies(*texture);
  return texture;
}

struct Side {
  std::shared_future<TextureRef> picture;
  // Nobody has asked for it yet.
  bool isExpected = false;
};

std::map<std::string, Side>& Sides() {
  // Icons are there first and go last: a program that ends waits here for what is still being drawn.
  [[maybe_unused]] static const bool hasIcons = HasIcon("");
  static std::map<std::string, Side> sides;
  return sides;
}

Side& Find(const SideLook& look, std::launch when) {
  Side& side = Sides()[look.icon + " " + KeyOf(look.frame) + (look.isLocked ? " locked" : "")];
  if (!side.picture.valid()) side = {std::async(when, Draw, look), true};
  return side;
}

}  // namespace

TextureRef DieSide(const SideLook& look) {
  Side& side = Find(look, std::launch::deferred);
  side.isExpected = false;
  return side.picture.get();
}

void ExpectDieSide(const SideLook& look) {
  // Where the system has no thread left, it waits for whoever asks.
  if (World::Current().Service<Screen>().hasWindow)
    Find(look, std::launch::async | std::launch::deferred).isExpected = true;
}

bool IsDieSideOnItsWay(const SideLook& look) {
  return Find(look, std::launch::deferred).picture.wait_for(std::chrono::seconds(0)) == std::future_status::timeout;
}

std::vector<TextureRef> ForgetUnusedSides() {
  std::vector<TextureRef> unused;
  std::erase_if(Sides(), [&](const auto& item) {
    const Side& side = item.second;
    const bool isUnused = !side.isExpected && side.picture.get().use_count() == 1;
    if (isUnused) unused.push_back(side.picture.get());
    return isUnused;
  });
  // What is expected may wait from one time to the next.
  for (auto& item : Sides()) item.second.isExpected = false;
  return unused;
}

}  // namespace DiceGame::Look
