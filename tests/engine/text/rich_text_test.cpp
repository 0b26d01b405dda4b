/*
 * Checks how markup becomes runs of text and how these are broken into lines, measured and drawn.
 * The first tests look at ParseMarkup alone, the others at RichText. Widths aren't written as
 * fixed numbers where they depend on the font: a test measures a piece of text and uses the result
 * as the room for another.
 */
#include "engine/text/rich_text.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "tests/engine/base/no_threads.h"

namespace Engine {
namespace {

// 20 is the size that percentages refer to.
std::string Shown(std::string_view source) { return ParseMarkup(source, 20).text; }

TEST(Markup, KnownTagsVanishAndEverythingElseStaysAsWritten) {
  // A tag counts only if its name is known and its value makes sense: a size of 0 or abc and the
  // colour nice leave the tag visible. In <<b>x the first sign stays and the second begins the
  // tag.
  const std::pair<std::string, std::string> cases[] = {
      {"<b>3</b> <i>coins</i>", "3 coins"},
      {"<size=24>a</size><size=80%>b</size>", "ab"},
      {"<color=#FF6B6B>a</color><color=#FF6B6B80>b</color><color=red>c</color>", "abc"},
      {"<link=\"Lens\">Lens</link>", "Lens"},
      {"I <3 you > me", "I <3 you > me"},
      {"a <T> b <color=nice>", "a <T> b <color=nice>"},
      {"<size=0>a<size=abc>", "<size=0>a<size=abc>"},
      {"<<b>x", "<x"},
      {"2 < 3", "2 < 3"},
  };
  for (const auto& [source, shown] : cases) EXPECT_EQ(Shown(source), shown) << source;
}

TEST(Markup, ATagStillBeingTypedIsNeverSeen) {
  std::string whole = "Pay <color=#FF0000>me</color>, <b>now</b>";
  std::string complete = "Pay me, now";
  // Each beginning of the text must show a beginning of the finished one: \"Pay <col\" may show
  // \"Pay \", but nothing of the tag.
  for (size_t length = 0; length <= whole.size(); ++length) {
    std::string shown = Shown(whole.substr(0, length));
    EXPECT_EQ(complete.substr(0, shown.size()), shown) << length;
  }
}

TEST(Markup, TagsNestAndHoldToTheEnd) {
  // Five runs, one for each letter. Closing blue brings red back for d, and red and bold, which
  // are never closed, both hold for e.
  Markup markup = ParseMarkup("a<color=red>b<color=blue>c</color>d<b>e", 20);
  ASSERT_EQ(markup.runs.size(), 5u);
  EXPECT_FALSE(markup.runs[0].color);
  EXPECT_EQ(markup.runs[2].color, Color::FromHex(0x0000FF));
  EXPECT_EQ(markup.runs[3].color, Color::FromHex(0xFF0000));
  EXPECT_TRUE(markup.runs[4].bold);
  EXPECT_EQ(markup.runs[4].color, Color::FromHex(0xFF0000));
  // 80% of 20 is 16.
  EXPECT_EQ(ParseMarkup("<size=80%>a", 20).runs[0].size, 16);
}

TEST(RichText, NamesFromOutsideAreShownLiterally) {
  EXPECT_EQ(RichText("<b>Bob</b>", {.isLiteral = true}).Shown(), "<b>Bob</b>");
}

TEST(RichText, LinesBreakAtTheGivenWidth) {
  EXPECT_EQ(RichText("one two three", {}).LineCount(), 1);
  EXPECT_EQ(RichText("one\ntwo", {}).LineCount(), 2);
  RichText narrow("one two three", {.width = 80});
  EXPECT_EQ(narrow.LineCount(), 3);
  EXPECT_LE(narrow.Size().x, 80);
}

TEST(RichText, LettersOfANewSizeNeedNoThread) {
  // Measured before threads are forbidden, so only the new size has to do without one.
  const float usual = RichText("Pay me", {}).Size().y;
  const NoThreads moment;
  EXPECT_GT(RichText("<size=137%>Pay me</size>", {}).Size().y, usual);
}

TEST(RichText, NoWordIsLeftAloneBelowTheOthersInTheMiddle) {
  // Three words fit on a line with 1 to spare. Filling the first line would leave \"four\" alone
  // on the second; the check for less than 0.9 of the room shows that the words are shared out
  // instead.
  const float room = RichText("one two three", {}).Size().x + 1;
  const RichText centered("one two three four", {.align = Align::Center, .width = room});
  EXPECT_EQ(centered.LineCount(), 2);
  EXPECT_LT(centered.Size().x, room * 0.9f);
  EXPECT_EQ(centered.Shown(), "one two three four");
  // A word that is longer than the line breaks as ever.
  EXPECT_LE(RichText("onetwothreefour", {.align = Align::Center, .width = room}).Size().x, room);
}

TEST(RichText, ASignStaysWithItsAmount) {
  // The plus would still fit behind \"gain\", but the amount wouldn't. The widest line must
  // therefore be no wider than \"gain \" alone, so the plus has moved down too, even with a tag in
  // front of it.
  const float room = RichText("gain +", {}).Size().x + 1;
  for (const char* text : {"gain +$1", "gain <color=red>+$1</color>"})
    EXPECT_LT(RichText(text, {.width = room}).Size().x, RichText("gain ", {}).Size().x + 1) << text;
}

TEST(RichText, AQuotedPathStandsOnOneLine) {
  // The path holds a blank and an escaped quote, as a shell wants it. Neither may end the quoted
  // part: a break at \"my games\" would make the widest line narrower than the path.
  const std::string path = "'/home/o'\\''brien/my games/vantelo/'";
  const float room = RichText("sudo chmod -R a+rX '/home/", {}).Size().x;
  const RichText command("sudo chmod -R a+rX " + path, {.width = room});
  EXPECT_EQ(command.LineCount(), 2);
  EXPECT_FLOAT_EQ(command.Size().x, RichText(path, {}).Size().x);
}

TEST(RichText, FindsTheLinkUnderAPoint) {
  RichText text("Next to <link=\"Lens\">a lens</link>", {.size = 20});
  // The text hangs down from y = 0, so its middle is negative and a y of 10 lies above it.
  float middle = -text.Size().y / 2;
  EXPECT_EQ(text.LinkAt({text.Size().x - 5, middle}), "Lens");
  EXPECT_EQ(text.LinkAt({5, middle}), "");
  EXPECT_EQ(text.LinkAt({text.Size().x + 5, middle}), "");
  EXPECT_EQ(text.LinkAt({text.Size().x - 5, 10}), "");
}

TEST(RichText, SignsThatTheFontsLackAreNeverEmptyBoxes) {
  for (std::string sign : {"💎", "⚡", "→", "✓", "•", "●", "├", "└", "─"}) {
    for (Font font : {Font::Text, Font::Display}) {
      std::vector<Quad> quads;
      RichText(sign, {.font = font}).Draw(quads, {}, Vec2(0), {});
      // One sign has to give exactly one quad, in both fonts.
      EXPECT_EQ(quads.size(), 1u) << sign;
    }
  }
}

TEST(RichText, DigitsAreLettersAndNotEmoji) {
  std::vector<Quad> quads;
  // Unicode counts digits among the characters that can be emoji, yet the 7 must take the colour
  // of the text. The gem keeps its own colours through the default tint, and the blank gives no
  // quad.
  RichText("💎 7", {}).Draw(quads, {}, Vec2(0), Color::FromHex(0xFF0000));
  ASSERT_EQ(quads.size(), 2u);
  EXPECT_EQ(quads[0].tint, Color());
  EXPECT_EQ(quads[1].tint, Color::FromHex(0xFF0000));
}

}  // namespace
}  // namespace Engine
