#include "game/tricks/locked_die.h"

#include "engine/base/random.h"
#include "game/faces/dice_face_effect.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

namespace {

bool IsFree(const DiceInstanceData* die) {
  for (int side = 0; side < DICE_SIDE_COUNT; ++side)
    if (MayPlace(*die, side)) return true;
  return false;
}

// A grown face counts as what it has become.
int StrengthOf(const DiceInstanceData* die) {
  int strength = 0;
  for (int side = 0; side < DICE_SIDE_COUNT; ++side)
    if (const FaceInstancePtr face = die->GetFaceInstanceOnSideIndex(side))
      strength += face->FaceData().CalculateTotalFacePower() + DiceFaceEffect::GetPermanentCoinValueBonus(face.get());
  return strength;
}

}  // namespace

std::string NameLockedDie(const DiceInstanceData& die) {
  std::string faces;
  for (const FaceInstancePtr& face : die.GetAllFaceInstances())
    if (face) faces += (faces.empty() ? "" : ", ") + face->FaceData().title;
  return faces.empty() ? "a blank die" : "the die with " + faces;
}

Engine::Ref<const DiceInstanceData> ChooseDieToLock(const Engine::Ref<const DiceInstanceData>& before) {
  std::vector<DiceInstanceData*> free = FaceApplicationSystem::Instance().GetAllDice();
  std::erase_if(free, [](const DiceInstanceData* die) { return !IsFree(die); });
  if (free.size() < 2) return {};
  if (std::ranges::find(free, before.Get()) != free.end()) return before;
  // Without his best die, many a player would have lost before he could do anything about it.
  free.erase(std::ranges::max_element(free, {}, StrengthOf));
  return free[Engine::RulesRandom().Range(0, static_cast<int>(free.size()))];
}

}  // namespace DiceGame
