#pragma once

#include "engine/objects/component.h"

namespace DiceGame {

// Something that may have its say before a new table: a curse on offer, the back room. The table screen asks the
// scene's openings in the order in which they were built, once a table from the second one on, and waits for the first
// that begins. A reward that it leaves in SkipRewards is shown next, then the table.
struct TableOpening : Engine::Component {
  // False: nothing is offered at this table, or it can't be shown.
  virtual bool Begin(int table) = 0;
  // It may last through the placement of a face: then it opens again by itself when that is cancelled.
  virtual bool IsOver() const = 0;
};

}  // namespace DiceGame
