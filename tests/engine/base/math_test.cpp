/*
 * Pins down the order of turns and the edge cases of very short and of opposite vectors.
 */
#include "engine/base/math.h"

#include <gtest/gtest.h>

using namespace Engine;

TEST(Math, EulerAnglesTurnAboutZThenXThenY) {
  EXPECT_TRUE(NearlyEqual(FromEuler({90, 0, 0}) * Up, Forward));
  // Up goes to Forward about X, then to Right about Y; the other order would stop at Forward.
  EXPECT_TRUE(NearlyEqual(FromEuler({90, 90, 0}) * Up, Right));
  EXPECT_TRUE(NearlyEqual(FromEuler({0, 90, 90}) * Right, Up));
}

TEST(Math, ShortVectorsHaveNoDirection) {
  EXPECT_EQ(Normalized({0.000009f, 0, 0}), Vec3(0));
  EXPECT_TRUE(NearlyEqual(Normalized({0, 0.001f, 0}), Up));
}

TEST(Math, OppositeDirectionsStillHaveATurnBetweenThem) {
  for (Vec3 from : {Up, Right, Forward}) EXPECT_LT(glm::distance(FromTo(from, -from) * from, -from), 0.0001f);
}
