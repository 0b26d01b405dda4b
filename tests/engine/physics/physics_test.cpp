/*
 * Drops, pushes, freezes and carries dice over a wide floor and checks where they end up, what
 * their impacts tell and what rays meet. The floor is 4 high with its center at -2, so its top
 * lies at height 0 and a die of edge 1 rests with its center at 0.5. Time passes through RunFrame
 * alone, called directly or through Run, so a test decides how far the simulation gets between two
 * checks.
 */
#include "engine/physics/physics.h"

#include <gtest/gtest.h>

#include "engine/base/random.h"

using namespace Engine;

namespace {

struct PhysicsTest : testing::Test {
  World world;
  // Needs world, which is declared above it and therefore built first.
  Object* floor = &Box("floor", {0, -2, 0}, {40, 4, 40});

  Object& Box(std::string name, Vec3 position, Vec3 size) {
    return world.Create(std::move(name), nullptr, [=](Object& object) {
      // Set inside the build function, which runs before the object's callbacks, so the box is in
      // place when they come.
      object.SetPosition(position);
      object.Add<BoxCollider>(size);
    });
  }
  Body& Die(Vec3 position, int layer = 0) {
    return *world
                .Create("die", nullptr,
                        [=](Object& object) {
                          object.SetPosition(position);
                          object.Add<Body>(Vec3(1), layer, 2.0f).SetBounce(0.2f);
                        })
                .Get<Body>();
  }
  void Run(float seconds) {
    for (float time = 0; time < seconds; time += 1 / 60.0f) world.RunFrame(1 / 60.0f);
  }
};

TEST_F(PhysicsTest, ABodyFallsRestsAndWakes) {
  Body& die = Die({0, 3, 0});
  Run(0.2f);
  EXPECT_LT(die.Velocity().y, -3);
  Run(3);
  EXPECT_EQ(die.Velocity(), Vec3(0));
  EXPECT_EQ(die.Spin(), Vec3(0));
  EXPECT_NEAR(die.GetObject().Position().y, 0.5f, 0.02f);

  die.Push({8, 0, 0});
  Run(0.1f);
  EXPECT_GT(die.GetObject().Position().x, 0.1f);
  Run(3);
  // The die has come to rest again by now, so losing its support has to wake it.
  floor->SetActive(false);
  Run(0.2f);
  EXPECT_LT(die.Velocity().y, -1) << "falls when the floor is taken away";
}

TEST_F(PhysicsTest, FrozenKinematicAndInactiveBodiesStayAndComeBackWithTheirSettings) {
  Body& die = Die({0, 3, 0});
  die.SetFrozen(Freeze::Everything);
  Run(0.5f);
  EXPECT_EQ(die.GetObject().Position(), Vec3(0, 3, 0));
  die.SetFrozen(Freeze::Rotation);
  die.SetKinematic(true);
  die.Push({9, 9, 9});
  Run(0.5f);
  EXPECT_EQ(die.GetObject().Position(), Vec3(0, 3, 0));
  die.GetObject().SetActive(false);
  // Changed while the object is inactive; the setting has to hold once it is active again.
  die.SetKinematic(false);
  Run(0.5f);
  EXPECT_EQ(die.GetObject().Position(), Vec3(0, 3, 0));
  // The ray starts at 9 and ends at 1, too short for the floor at 0, so a hit could come from the
  // inactive die alone.
  EXPECT_FALSE(CastRay({{0, 9, 0}, {0, -1, 0}}, 8));
  die.GetObject().SetActive(true);
  EXPECT_EQ(die.Frozen(), Freeze::Rotation);
  // Rotation is still frozen, so the twist leaves the spin at zero while the die falls.
  die.Twist({5, 5, 5});
  Run(0.1f);
  EXPECT_LT(die.GetObject().Position().y, 3);
  EXPECT_EQ(die.Spin(), Vec3(0));
}

TEST_F(PhysicsTest, AKinematicBodyIsCarriedThroughTheOthers) {
  Body& rests = Die({0, 0.5f, 0});
  Run(1);
  Vec3 before = rests.GetObject().Position();
  Body& carried = Die({-3, 0.5f, 0}, 3);
  carried.SetKinematic(true);
  for (int i = 0; i < 60; ++i) {
    // The last of the 60 steps gives -3 + 0.1 * 59 = 2.9, and the way there leads straight through
    // the die at x 0.
    carried.GetObject().SetPosition({-3 + 0.1f * static_cast<float>(i), 0.5f, 0});
    world.RunFrame(0.02f);
  }
  EXPECT_EQ(rests.GetObject().Position(), before);
  EXPECT_EQ(&CastRay({{2.9f, 9, 0}, {0, -1, 0}}, 100)->object, &carried.GetObject());
}

TEST_F(PhysicsTest, ATouchIsToldOnceToBoth) {
  Body& die = Die({0, 3, 0});
  int told = 0, toldFloor = 0;
  die.OnImpact.Subscribe(&die, [&](const Impact& impact) {
    ++told;
    EXPECT_EQ(&impact.other.GetObject(), floor);
    // The center falls from 3 to 0.5, so with a gravity of 30 the die lands at sqrt(2 * 30 * 2.5),
    // about 12.2; the tolerance of 1 leaves room for the time steps.
    EXPECT_NEAR(glm::length(impact.relativeVelocity), std::sqrt(2 * 30 * 2.5f), 1);
    EXPECT_GT(impact.normal.y, 0.99f);
    EXPECT_NEAR(impact.point.y, 0, 0.3f);
  });
  floor->Get<BoxCollider>()->OnImpact.Subscribe(floor, [&](const Impact& impact) {
    ++toldFloor;
    // The floor hears of the same touch with the normal turned round.
    EXPECT_LT(impact.normal.y, -0.99f);
  });
  // A die that bounced would land again, and the counts below would pass 1.
  die.SetBounce(0);
  Run(2);
  EXPECT_EQ(told, 1);
  EXPECT_EQ(toldFloor, 1);
}

TEST_F(PhysicsTest, WhoeverIsToldOfATouchMayEndIt) {
  Body& one = Die({0, 3, 0});
  Ref<Object> other = &Die({2, 3, 0}).GetObject();
  one.OnImpact.Subscribe(&one, [&](const Impact&) {
    // Switches off the body whose impact is being told and destroys another that falls from the
    // same height, so the touches of both are due together.
    one.GetObject().SetActive(false);
    other->Destroy();
  });
  Run(2);
  EXPECT_FALSE(one.IsActive());
  EXPECT_FALSE(other);
}

TEST_F(PhysicsTest, ARayMeetsTheNearestOnItsLayersWhereItStandsNow) {
  Body& die = Die({0, 3, 0}, 3);
  // No frame runs between this move and the rays, so they have to use the object's present place.
  die.GetObject().SetPosition({5, 0.5f, 5});
  Ray down{{5, 9, 5}, {0, -1, 0}};
  auto hit = CastRay(down, 100);
  ASSERT_TRUE(hit);
  EXPECT_EQ(&hit->object, &die.GetObject());
  EXPECT_NEAR(hit->point.y, 1, 0.01f);
  EXPECT_GT(hit->normal.y, 0.99f);
  // The mask leaves layer 0 alone, so the ray passes through the die on layer 3 and meets the
  // floor.
  EXPECT_EQ(&CastRay(down, 100, 1 << 0)->object, floor);
  // From height 9 a reach of 7 ends at 2, above the floor.
  EXPECT_FALSE(CastRay(down, 7, 1 << 0));
  die.GetObject().Destroy();
  EXPECT_FALSE(CastRay(down, 100, 1 << 3));
}

TEST_F(PhysicsTest, ASceneBuiltAgainMovesExactlyAsBefore) {
  floor->Destroy();
  std::vector<Ref<Object>> dice;
  world.AddScene("Table", [&] {
    Box("floor", {0, -2, 0}, {40, 4, 40});
    dice.clear();
    for (int i = 0; i < 3; ++i) dice.push_back(&Die({i * 0.7f, 2 + i, 0}).GetObject());
  });
  auto play = [&] {
    world.LoadScene("Table");
    // The scene is built in this frame, and dice holds the new objects only afterwards.
    world.RunFrame(0.02f);
    // Both plays start from the same seed, so rotations and twists agree and the places can be
    // compared without a tolerance.
    Random chance(7);
    for (const auto& die : dice) {
      die->SetRotation(chance.Rotation());
      die->Get<Body>()->Twist(chance.Direction() * 3.0f);
    }
    std::vector<Vec3> places;
    for (int i = 0; i < 200; ++i) {
      world.RunFrame(0.02f);
      for (const auto& die : dice) places.push_back(die->Position());
    }
    return places;
  };
  auto first = play();
  EXPECT_EQ(first, play());
}

TEST_F(PhysicsTest, ABodyIsDrawnMovingEvenlyWhateverTheFrames) {
  Body& die = Die({0, 20, 0});
  die.SetGravity(false);
  die.SetVelocity({10, 0, 0});
  // Column 3 of the matrix holds the translation, here with the smoothing applied, which is where
  // the die is drawn.
  auto shown = [&die] { return (die.Smoothing() * die.GetObject().ToWorld())[3].x; };
  for (int i = 0; i < 5; ++i) world.RunFrame(1 / 60.0f);
  for (int i = 0; i < 10; ++i) {
    float before = shown();
    world.RunFrame(1 / 60.0f);
    EXPECT_NEAR(shown() - before, 10 / 60.0f, 0.001f);
  }
  die.GetObject().SetPosition({3, 3, 3});
  // A place set by hand shows at once and exactly, with no smoothing from the old one.
  EXPECT_EQ(shown(), 3);
}

}  // namespace
