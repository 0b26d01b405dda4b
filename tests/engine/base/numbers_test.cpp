/*
 * Fixes how amounts are rounded, how numbers are written, and that draws from equal seeds agree.
 * Round takes halves to the even neighbour, while Fixed takes them away from zero.
 */
#include "engine/base/numbers.h"

#include <gtest/gtest.h>

#include "engine/base/random.h"

using namespace Engine;

TEST(Numbers, MoneyRoundsHalvesToEvenAndSaturates) {
  EXPECT_EQ(Round(2.5f), 2);
  EXPECT_EQ(Round(3.5f), 4);
  // The float product falls just under 123.5 and so gives 123; an exact 123.5 would give 124.
  EXPECT_EQ(Round(95 * (0.3f + 1)), 123);
  EXPECT_EQ(Round(1e12f), 2147483647);
  EXPECT_EQ(Round(-1e12f), -2147483647 - 1);
  EXPECT_EQ(SaturatingAdd(2147483647, 1), 2147483647);
}

TEST(Numbers, MoneyIsWrittenInOneWay) {
  EXPECT_EQ(Money(1234567), "$1,234,567");
  EXPECT_EQ(Money(-5), "-$5");
  EXPECT_EQ(MoneyRange(4, 1200), "$4-1,200");
  EXPECT_EQ(MoneyRange(4, 4), "$4");
  EXPECT_EQ(MoneyRange(-3, 4), "-$3 to $4");
}

TEST(Numbers, TextNeverDependsOnTheSystem) {
  EXPECT_EQ(WithThousands(12345), "12,345");
  EXPECT_EQ(WithThousands(-123), "-123");
  EXPECT_EQ(WithThousands(-1234567), "-1,234,567");
  struct Case {
    float value;
    int decimals;
    const char* text;
  };
  // 0.35f is stored a little below 0.35 and still becomes 0.4, and -0.01f loses its sign because
  // only zeros are left of it.
  for (Case test : {Case{0.25f, 1, "0.3"},
                    {0.35f, 1, "0.4"},
                    {9.99f, 1, "10.0"},
                    {-0.25f, 1, "-0.3"},
                    {-0.01f, 1, "0.0"},
                    {2.5f, 0, "3"},
                    {3, 2, "3.00"}})
    EXPECT_EQ(Fixed(test.value, test.decimals), test.text);
  EXPECT_EQ(Trimmed(1.5f, 2), "1.5");
  EXPECT_EQ(Trimmed(10, 2), "10");
}

TEST(Random, DrawsStayInTheirRangeAndRepeatWithTheSeed) {
  Random a(7), b(7);
  int counts[6] = {};
  for (int i = 0; i < 60000; ++i) {
    int draw = a.Range(0, 6);
    ASSERT_EQ(draw, b.Range(0, 6));
    ++counts[draw];
  }
  // 60000 draws over six values make 10000 each with a deviation of about 91, so 400 leaves ample
  // room.
  for (int count : counts) EXPECT_NEAR(count, 10000, 400);
  EXPECT_EQ(a.Range(5, 5), 5);
  EXPECT_EQ(NewGuid().size(), 36u);
}
