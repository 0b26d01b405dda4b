#include "engine/drawing/particle_burst.h"

#include "engine/base/random.h"

namespace Engine {

namespace {

double Now() { return World::Current().GameClock().now; }

// Evenly spread over the part of the ball around forward.
Vec3 DirectionWithin(float degrees) {
  float z = ShowRandom().Range(std::cos(glm::radians(degrees)), 1.0f);
  float turn = ShowRandom().Range(0.0f, 2 * Pi);
  float across = std::sqrt(std::max(0.0f, 1 - z * z));
  return {across * std::cos(turn), across * std::sin(turn), z};
}

}  // namespace

void ParticleBurst::Play() {
  std::erase_if(flying, [now = Now()](const Flying& each) { return now - each.born >= each.lifetime; });
  for (int i = 0; i < count; ++i) {
    Vec3 velocity = GetObject().DirectionToWorld(DirectionWithin(spread)) * speed * ShowRandom().Range(0.5f, 1.0f);
    float lasts = lifetime * ShowRandom().Range(0.6f, 1.0f);
    flying.push_back({GetObject().Position(), velocity, Now(), lasts, size, gravity, color});
  }
}

bool ParticleBurst::IsPlaying() const {
  return std::any_of(flying.begin(), flying.end(),
                     [now = Now()](const Flying& each) { return now - each.born < each.lifetime; });
}

void ParticleBurst::AddTo(Picture& picture) {
  for (const Flying& each : flying) {
    auto age = static_cast<float>(Now() - each.born);
    if (age >= each.lifetime) continue;
    Vec3 place = each.start + each.velocity * age - Up * (each.gravity * age * age / 2);
    float left = 1 - age / each.lifetime;
    picture.particles.push_back({place, each.size * std::sqrt(left), each.color.WithAlpha(each.color.a * left)});
  }
}

}  // namespace Engine
