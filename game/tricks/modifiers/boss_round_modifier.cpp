#include "game/tricks/modifiers/boss_round_modifier.h"

#include "engine/storage/content_file.h"

namespace DiceGame {

const BossRoundModifierPool& BossRoundModifierPool::Instance() {
  static const auto pool = Engine::LoadContent<BossRoundModifierPool>("modifiers.json");
  return pool;
}

}  // namespace DiceGame
