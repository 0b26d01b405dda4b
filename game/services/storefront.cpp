/*
 * Turns an achievement's identifier into upper case, with the signs between its letters and digits
 * joined into single underscores.
 */
#include "game/services/storefront.h"

namespace DiceGame::Storefront {

std::string GetAchievementName(std::string_view gameAchievementID) {
  std::string name;
  for (char sign : gameAchievementID) {
    if (sign >= 'a' && sign <= 'z') sign = static_cast<char>(sign - 'a' + 'A');
    const bool isKept = (sign >= 'A' && sign <= 'Z') || (sign >= '0' && sign <= '9');
    if (isKept)
      name += sign;
    else if (!name.empty() && name.back() != '_')
      name += '_';
  }
  // "-a--b-" arrives here as "A_B_".
  if (name.ends_with('_')) name.pop_back();
  return name;
}

}  // namespace DiceGame::Storefront
