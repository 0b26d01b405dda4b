/*
 * Loads the menu's addresses once and hands out the same constant record thereafter.
 */
#include "game/ui/menu/menu_links.h"

#include "engine/storage/content_file.h"

namespace DiceGame {

const MenuLinks& MenuLinks::Instance() {
  static const auto links = Engine::LoadContent<MenuLinks>("links.json");
  return links;
}

}  // namespace DiceGame
