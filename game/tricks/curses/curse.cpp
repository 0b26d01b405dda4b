/*
 * Loads the curses' settings from content once and shares them from then on.
 */
#include "game/tricks/curses/curse.h"

#include "engine/storage/content_file.h"

namespace DiceGame {

const CursePool& CursePool::Instance() {
  static const auto pool = Engine::LoadContent<CursePool>("curses.json");
  return pool;
}

}  // namespace DiceGame
