/*
 * Checks the texts that the shark speaks: the shipped file as a whole, then small stages made by
 * hand. A stage picks one of its options, or its single text where no option has words, and puts
 * the given values into the numbered places.
 */
#include "game/ui/shark/shark_lines.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/storage/content_file.h"

using namespace DiceGame;
using testing::HasSubstr;

namespace {

TEST(SharkLines, EveryShippedLineTellsTheNextDebtAndItsRounds) {
  SharkLines lines;
  EXPECT_TRUE(Engine::ReadContent("shark_lines.json", lines).empty());
  EXPECT_EQ(lines.collected.size(), 9u);
  // Empties the log, so that the last check sees only what the formatting reports.
  Engine::Log::Take();
  // The text can change from call to call, so many rounds reach more of the options.
  for (int i = 0; i < 40; ++i) {
    EXPECT_THAT(lines.intro.GetFormattedText({281, 47}), AllOf(HasSubstr("$281"), HasSubstr("47")));
    for (const DialogStage& stage : lines.collected)
      EXPECT_THAT(stage.GetFormattedText({990, 281, 47}), AllOf(HasSubstr("$281"), HasSubstr("47")));
  }
  EXPECT_TRUE(Engine::Log::Take().empty());
}

TEST(SharkLines, NoLineComesTwiceInARowAndABrokenOneIsSaidAsItStands) {
  DialogStage stage, another;
  // The first option stays empty and must be passed over, even if "Only this" then repeats.
  another.textOptions.resize(2);
  another.textOptions[1].text = "Only this";
  stage.textOptions.resize(2);
  stage.textOptions[0].text = "A";
  // Only value 0 is given, so {1} has nothing to stand for and stays in the line.
  stage.textOptions[1].text = "B {1}";
  std::string last;
  for (int i = 0; i < 10; ++i) {
    const std::string line = stage.GetFormattedText({1});
    EXPECT_NE(line, last);
    EXPECT_TRUE(line == "A" || line == "B {1}");
    last = line;
    EXPECT_EQ(another.GetFormattedText({1}), "Only this");
  }
  EXPECT_EQ(DialogStage().GetFormattedText({}), "");
}

TEST(SharkLines, MayAskForSeparatorsAndNewLinesAndFallBackToOneText) {
  DialogStage stage;
  // Holds a backslash and an n, which come out as a line break. N0 writes 6290 as 6,290.
  stage.dialogText = "Next: ${1:N0}\\nin {0} rounds";
  EXPECT_EQ(stage.GetFormattedText({4, 6290}), "Next: $6,290\nin 4 rounds");
  EXPECT_EQ(stage.GetFormattedText({}), "Next: ${1:N0}\nin {0} rounds");
  // One option without words counts as none.
  stage.textOptions.resize(1);
  EXPECT_EQ(stage.GetFormattedText({4, 6290}), "Next: $6,290\nin 4 rounds");
}

}  // namespace
