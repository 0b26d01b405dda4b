/*
 * Throws out particles and works out their flight from their age alone. Play stores start,
 * velocity and style for each new particle, and AddTo derives place, size and colour for the
 * present moment without changing what is stored. Later changes to the style or the object
 * therefore don't touch particles in flight.
 */
#include "engine/drawing/particle_burst.h"

#include "engine/base/random.h"

namespace Engine {

namespace {

double Now() { return World::Current().GameClock().now; }

// Evenly spread over the part of the ball around forward.
Vec3 DirectionWithin(float degrees) {
  // Slices of a ball with equal height have equal surface, so an even z gives even directions. 60
  // degrees give z from 0.5 to 1, 180 the whole ball.
  float z = ShowRandom().Range(std::cos(glm::radians(degrees)), 1.0f);
  float turn = ShowRandom().Range(0.0f, 2 * Pi);
  float across = std::sqrt(std::max(0.0f, 1 - z * z));
  return {across * std::cos(turn), across * std::sin(turn), z};
}

}  // namespace

void ParticleBurst::Play() {
  // Only here do dead particles leave the list; until then AddTo skips them.
  std::erase_if(flying, [now = Now()](const Flying& each) { return now - each.born >= each.lifetime; });
  for (int i = 0; i < count; ++i) {
    Vec3 velocity = GetObject().DirectionToWorld(DirectionWithin(spread)) * speed * ShowRandom().Range(0.5f, 1.0f);
    float lasts = lifetime * ShowRandom().Range(0.6f, 1.0f);
    float width = size * ShowRandom().Range(0.6f, 1.0f);
    Color color = colors.empty() ? Color() : colors[ShowRandom().Range(0, static_cast<int>(colors.size()))];
    flying.push_back({GetObject().Position(), velocity, Now(), lasts, width, color.WithAlpha(opacity * color.a),
                      gravity, drag, growth, tail, softness, glow});
  }
}

void ParticleBurst::AddTo(Picture& picture) {
  for (const Flying& each : flying) {
    auto age = static_cast<float>(Now() - each.born);
    if (age >= each.lifetime) continue;
    float slowed = std::exp(-each.drag * age);
    // The sum of the slowed speed over time. With drag 2, after half a second, it is 0.32 instead
    // of 0.5; without drag the division would be by 0.
    float way = each.drag > 0 ? (1 - slowed) / each.drag : age;
    Vec3 fallen = Up * (each.gravity * age * age / 2);
    Vec3 velocity = each.velocity * slowed - Up * (each.gravity * age);
    float left = 1 - age / each.lifetime;
    // Halfway, size 0.1 with growth 0.3 gives 0.325, as growth is fastest at first; without growth
    // it gives 0.07.
    float size = each.growth > 0 ? each.size + each.growth * (1 - left * left) : each.size * std::sqrt(left);
    picture.particles.push_back({.position = each.start + each.velocity * way - fallen,
                                 .size = size,
                                 .color = each.color.WithAlpha(each.color.a * left),
                                 .tail = velocity * std::min(each.tail, age),
                                 .softness = each.softness,
                                 .glow = each.glow});
  }
}

}  // namespace Engine
