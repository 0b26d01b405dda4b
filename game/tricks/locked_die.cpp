/*
 * Picks the die that a locking trick takes out of play, and names a die by its faces.
 */
#include "game/tricks/locked_die.h"

#include "engine/base/random.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

namespace {

bool IsFree(const DiceInstanceData* die) {
  for (int side = 0; side < DICE_SIDE_COUNT; ++side)
    if (MayPlace(*die, side)) return true;
  // One side open to placing is enough to make a die free.
  return false;
}

}  // namespace

std::string NameLockedDie(const DiceInstanceData& die) {
  std::string faces;
  for (const FaceInstancePtr& face : die.GetAllFaceInstances())
    if (face) faces += (faces.empty() ? "" : ", ") + face->FaceData().title;
  return faces.empty() ? "a blank die" : "the die with " + faces;
}

Engine::Ref<const DiceInstanceData> ChooseDieToLock(const Engine::Ref<const DiceInstanceData>& before) {
  std::vector<DiceInstanceData*> dice = FaceApplicationSystem::Instance().GetAllDice();
  // With fewer than two free dice, the free one is struck out: of one free and three locked dice,
  // only the three locked remain. A lone free die leaves nothing to choose.
  if (std::ranges::count_if(dice, IsFree) < 2) std::erase_if(dice, IsFree);
  if (dice.empty()) return {};
  if (std::ranges::find(dice, before.Get()) != dice.end()) return before;
  return dice[Engine::RulesRandom().Range(0, static_cast<int>(dice.size()))];
}

}  // namespace DiceGame
