/*
 * Draws twelve die sides on demand and then again after announcing them, and compares the pixels.
 * Six icons are each taken unlocked and locked.
 */
#include "game/look/die_side.h"

#include <gtest/gtest.h>

#include "engine/drawing/screen.h"
#include "engine/objects/world.h"

using namespace DiceGame;

namespace {

TEST(DieSide, IsTheSameWhetherItIsDrawnAheadOrWhenItIsNeeded) {
  Engine::World world;
  std::vector<Look::SideLook> looks;
  for (const char* icon : {"", "two-coins", "bat-wing", "cut-diamond", "shark-bite", "crossed-swords"})
    for (bool isLocked : {false, true}) looks.push_back({icon, Look::Coins, isLocked});
  const auto draw = [&] {
    std::vector<std::vector<std::uint8_t>> pictures;
    // Pixels are copied, not the pictures kept, so nothing here still holds a side when the unused
    // ones are forgotten and the next pass can't lean on this one.
    for (const Look::SideLook& look : looks) pictures.push_back(Look::DieSide(look)->pixels);
    Look::ForgetUnusedSides();
    return pictures;
  };
  const auto whenNeeded = draw();
  world.Service<Engine::Screen>().hasWindow = true;
  for (const Look::SideLook& look : looks) Look::ExpectDieSide(look);
  // It comes before they are shown.
  Look::ForgetUnusedSides();
  EXPECT_TRUE(draw() == whenNeeded);
}

}  // namespace
