/*
 * Checks how many particles an impact or a score throws up, how fast and in which colours, and
 * where the manager stops adding more. The bursts are found through the world, in the order in
 * which it lists them, and keep the values of the last effect played, so an effect that was
 * refused shows as no change.
 */
#include "game/presentation/particle_effect_manager.h"

#include <gtest/gtest.h>

#include "engine/objects/world.h"

namespace DiceGame {
namespace {

TEST(ImpactParticles, GrowWithTheSpeedAndTakeTheGroundsColours) {
  Engine::World world;
  auto& effects = world.Create("Effects").Add<ParticleEffectManager>();
  effects.groundMaterial =
      std::make_shared<Engine::Material>(Engine::Surface::Felt, Engine::Color{0.1f, 0.01f, 0.02f, 1});
  effects.groundMaterial->SetColor("_IridescenceColor1", {0.3f, 0.05f, 0.1f, 1});
  const auto* burst = world.FindAll<Engine::ParticleBurst>()[1];
  // Taken before the first impact: each factor applies to this speed and not to that of the impact
  // before.
  const float speed = burst->speed;

  struct Case {
    float velocity;
    int count;
    float speedFactor;
  };
  for (const Case& expected : {Case{2, 5, 0.8f}, Case{11, 7, 1.1536f}, Case{50, 15, 1.8f}}) {
    effects.PlayGroundImpactEffect({}, expected.velocity, Engine::Up);
    EXPECT_EQ(burst->count, expected.count);
    EXPECT_NEAR(burst->speed, speed * expected.speedFactor, 0.001f);
  }
  EXPECT_NEAR(burst->colors[0].r, 0.44f, 0.001f);
  EXPECT_NEAR(burst->colors[0].g, 0.321f, 0.001f);
  EXPECT_TRUE(Engine::NearlyEqual(burst->GetObject().Rotation() * Engine::Forward, Engine::Up));

  effects.PlayGroundImpactEffect({}, 5, Engine::Up);
  // Three impacts in the loop and one above make four, so this fifth one is refused and the burst
  // stays at 0.
  effects.PlayGroundImpactEffect({7, 0, 0}, 5, Engine::Up);
  EXPECT_EQ(burst->GetObject().Position().x, 0) << "four sprays are enough at once";
  for (int i = 0; i < 20; ++i) world.RunFrame(0.1f);
  effects.PlayGroundImpactEffect({7, 0, 0}, 5, Engine::Up);
  EXPECT_EQ(burst->GetObject().Position().x, 7);
}

TEST(ScoreParticles, GrowWithTheCoinsUntilTheRollHasHadItsShare) {
  Engine::World world;
  Engine::Object& object = world.Create("Effects");
  auto& effects = object.Add<ParticleEffectManager>();
  auto score = [&](int points) {
    effects.PlayScoreEffect(points, 0, {});
    return world.FindAll<Engine::ParticleBurst>().back()->count;
  };
  EXPECT_EQ(score(1), 5);
  EXPECT_EQ(score(40), 40);
  EXPECT_EQ(score(1000), 100);
  EXPECT_EQ(score(1000), 100);
  // 5 + 40 + 100 + 100 are used up, which leaves 55.
  EXPECT_EQ(score(1000), 55) << "what is left of 300";
  EXPECT_EQ(score(7), 55) << "nothing more in this roll";
  for (int i = 0; i < 51; ++i) world.RunFrame(0.1f);
  EXPECT_EQ(score(7), 7);
  // With the one before these make ten bursts, and the next gets half of its 40.
  for (int i = 0; i < 9; ++i) score(7);
  EXPECT_EQ(score(40), 20) << "ten bursts are in the air";

  object.SetActive(false);
  object.SetActive(true);
  EXPECT_EQ(score(40), 40) << "what was switched off takes no room";
}

}  // namespace
}  // namespace DiceGame
