#include "game/tricks/locked_die.h"

#include "engine/base/random.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

namespace {

bool IsFree(const DiceInstanceData* die) {
  for (int side = 0; side < DICE_SIDE_COUNT; ++side)
    if (MayPlace(*die, side)) return true;
  return false;
}

}  // namespace

Engine::Ref<const DiceInstanceData> ChooseDieToLock(const Engine::Ref<const DiceInstanceData>& before) {
  std::vector<DiceInstanceData*> free = FaceApplicationSystem::Instance().GetAllDice();
  std::erase_if(free, [](const DiceInstanceData* die) { return !IsFree(die); });
  if (free.size() < 2) return {};
  const bool canKeep = std::ranges::find(free, before.Get()) != free.end();
  return canKeep ? before : free[Engine::RulesRandom().Range(0, static_cast<int>(free.size()))];
}

}  // namespace DiceGame
