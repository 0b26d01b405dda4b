/*
 * Turns a word from content into a new trick. The table ties each word to a MakeTrick function,
 * which Trick::Make looks up and calls. The classes are merely declared inside the table, so it
 * needs none of their headers; explicit instantiations beside the classes, as in
 * double_pips_boon.cpp, supply the functions.
 */
#include <map>

#include "game/tricks/trick.h"

namespace DiceGame {

// One line for each trick; content names them by these words.
static const std::map<std::string, TrickPtr (*)()> allTricks{
    // modifiers/
    {"BreathingTax", MakeTrick<class BreathingTaxModifier>},
    {"FaceMemory", MakeTrick<class FaceMemoryModifier>},
    {"LockedDice", MakeTrick<class LockedDiceModifier>},
    {"LockedFaces", MakeTrick<class LockedFacesModifier>},
    {"RotationTax", MakeTrick<class RotationTaxModifier>},
    {"SingleUseFaces", MakeTrick<class NoRepeatFacesModifier>},
    // curses/
    {"HigherDebtCurse", MakeTrick<class HigherDebtCurse>},
    {"LockedDiceCurse", MakeTrick<class LockedDiceCurse>},
    {"ReducedRoundsCurse", MakeTrick<class ReducedRoundsCurse>},
    // back_room/
    {"DoublePips", MakeTrick<class DoublePipsBoon>},
    {"ExtraRound", MakeTrick<class ExtraRoundBoon>},
    {"GoldenShop", MakeTrick<class GoldenShopBoon>},
    {"GuaranteedLegendary", MakeTrick<class GuaranteedLegendaryBoon>},
    {"GuaranteedMythic", MakeTrick<class GuaranteedMythicBoon>},
    {"RandomIllegalFace", MakeTrick<class RandomIllegalFaceBoon>},
    {"SpecificIllegalFace", MakeTrick<class SpecificIllegalFaceBoon>},
};

// An unknown word gives null. The trick remembers the word it was found by, which may differ from
// its class: SingleUseFaces makes a NoRepeatFacesModifier.
TrickPtr Trick::Make(const std::string& type) {
  const auto found = allTricks.find(type);
  if (found == allTricks.end()) return nullptr;
  TrickPtr trick = found->second();
  trick->typeName = type;
  return trick;
}

}  // namespace DiceGame
