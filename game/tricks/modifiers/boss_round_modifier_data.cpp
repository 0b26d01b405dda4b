/*
 * Turns modifier types into content names, display names and descriptions, and loads the modifier
 * pool once. The texts insert the record's own counts and seconds, so they follow whatever content
 * sets.
 */
#include "game/tricks/modifiers/boss_round_modifier_data.h"

#include "engine/storage/content_file.h"

namespace DiceGame {

using enum BossRoundModifierType;

std::span<const std::string_view> NamesOf(BossRoundModifierType) {
  // The names stand in the order of the enumerators; a new type needs the same place in both
  // lists.
  static constexpr std::string_view names[] = {"LockedFaces", "SingleUseFaces", "RotationTax",
                                               "LockedDice",  "BreathingTax",   "FaceMemory"};
  return names;
}

std::string BossRoundModifierData::GetDisplayName() const {
  switch (modifierType) {
    case LockedFaces: return "Locked Faces";
    case SingleUseFaces: return "No Repeat Faces";
    case RotationTax: return "Rotation Tax";
    case LockedDice: return "Locked Dice";
    case BreathingTax: return "Breathing Tax";
    case FaceMemory: return "Face Memory";
  }
  // Each enumerator returns above, so only a value outside the enum gets here.
  return "";
}

std::string BossRoundModifierData::GetDescription() const {
  switch (modifierType) {
    case LockedFaces:
      // A count of 1 reads "1 most used face is locked", and 2 reads "2 most used faces are
      // locked".
      return fmt::format("{} most used face{} locked", lockedFacesCount, lockedFacesCount == 1 ? " is" : "s are");
    case SingleUseFaces: return "Can't use faces from previous round";
    case RotationTax:
      // Only 1 drops the plural, so 0 reads "0 faces".
      return fmt::format("Can only rotate {} face{} this round", maxRotationsCount, maxRotationsCount == 1 ? "" : "s");
    case LockedDice: return "All faces on a random dice are locked";
    case BreathingTax: return fmt::format("Submit within {}s or lose pips", breathingTaxInitialSeconds);
    case FaceMemory: return "Can't use your last die's face type twice in a row";
  }
  return "";
}

const BossRoundModifierPool& BossRoundModifierPool::Instance() {
  static const auto pool = Engine::LoadContent<BossRoundModifierPool>("modifiers.json");
  return pool;
}

}  // namespace DiceGame
