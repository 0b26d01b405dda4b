/*
 * Hands out faces one at a time, drawing a die with room and then a face from the list for each.
 */
#include "game/profiles/random_sides.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

void PutOnRandomSides(const FaceList& faces, int count, bool isGold) {
  if (faces.empty()) return Engine::Log::Warning("[DieEffect] No face of the wanted rarity can be given.");
  Engine::Random& chance = Engine::RulesRandom();
  auto& application = FaceApplicationSystem::Instance();
  // The dice are gathered anew for each face, since the one before may have filled a die. With 5
  // faces to give and 3 empty sides, three are placed and the rest are dropped.
  for (; count > 0; --count) {
    std::vector<DiceInstanceData*> dice = application.GetAllDice();
    std::erase_if(dice, [](const DiceInstanceData* die) { return die->CountEmptySides() == 0; });
    if (dice.empty()) return;
    DiceInstanceData& die = *dice[chance.Range(0, static_cast<int>(dice.size()))];
    const DiceFaceData& face = *faces[chance.Range(0, static_cast<int>(faces.size()))];
    application.ApplyFaceToDice(face, die, die.GetRandomEmptySideIndex(), isGold);
  }
}

std::string RarityInBrackets(FaceRarity rarity) {
  return rarity == FaceRarity::Common ? "" : fmt::format(" ({})", NameOf(rarity));
}

}  // namespace DiceGame
