/*
 * Pins the exact markup of the rules texts, as whole strings are compared.
 */
#include "game/faces/effect_description_formatter.h"

#include <gtest/gtest.h>

#include "game/faces/dice_face_data.h"

namespace DiceGame::EffectDescriptionFormatter {
namespace {

TEST(RulesTexts, WriteSignsForGainsOnlyAndDecimalsWhereNeeded) {
  EXPECT_EQ(FormatCoins(5), "<b>+$5</b>");
  EXPECT_EQ(FormatCoins(0), "<b>$0</b>");
  EXPECT_EQ(FormatCoins(-3), "<b>-$3</b>");
  // The second argument drops the plus of a gain.
  EXPECT_EQ(FormatCoins(4, false), "<b>$4</b>");
  EXPECT_EQ(FormatPips(2), "<b>+2 pips</b>");
  EXPECT_EQ(FormatMultiplier(1.5f), "<b>+1.5x multi</b>");
  EXPECT_EQ(FormatMultiplier(2), "<b>+2x multi</b>");
  EXPECT_EQ(FormatMultiplier(-1), "<b>-1x multi</b>");
  // The chance is given as a fraction and put before a text that is already formatted.
  EXPECT_EQ(FormatChance(0.25f, FormatCoins(5)), "<b>25</b>% chance: <b>+$5</b>");
  EXPECT_EQ(Percent(0.3f), "30%");
}

TEST(RulesTexts, LinkFacesByIdentifier) {
  DiceFaceData face;
  // Without a title the identifier is shown. The link itself keeps the identifier even when a
  // title is set.
  face.faceID = "OldKey";
  EXPECT_EQ(LinkedFaceName(&face), "<b><link=\"OldKey\">OldKey</link></b>");
  face.title = "Old Key";
  EXPECT_EQ(LinkedFaceName(&face), "<b><link=\"OldKey\">Old Key</link></b>");
  EXPECT_EQ(LinkedFaceName(nullptr), "<b>face</b>");
}

}  // namespace
}  // namespace DiceGame::EffectDescriptionFormatter
