#include "game/ui/menu/menu_links.h"

#include "engine/storage/content_file.h"

namespace DiceGame {

const MenuLinks& MenuLinks::Instance() {
  static const MenuLinks links = [] {
    MenuLinks loaded;
    Engine::ReadContent("links.json", loaded);
    return loaded;
  }();
  return links;
}

}  // namespace DiceGame
