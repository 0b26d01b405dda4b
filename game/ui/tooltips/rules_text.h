#pragma once

#include <string>

#include "game/faces/dice_face_instance.h"

namespace DiceGame {

// "SYNERGY"
std::string_view CategoryCaption(EffectCategory category);

// What a face does, with coins, pips and multipliers in their colours.
std::string RulesText(const DiceFaceData& face);
// The same colours for any text that has its amounts in bold.
std::string ColorAmounts(std::string_view text);

// What a face is worth in coins, "$3"; "??" where only its effect says so, when the roll is scored.
std::string ValueText(const DiceFaceData& face, const DiceFaceInstance* instance);

// What has become of a face on its die: gold, bonus, uses, charges and whatever its effect tells; one line each.
std::string StateText(const DiceFaceInstance& face);

}  // namespace DiceGame
