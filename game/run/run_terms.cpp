#include "game/run/run_terms.h"

#include "engine/storage/content_file.h"

namespace DiceGame {

const RunTerms& RunTerms::Instance() {
  static const RunTerms terms = [] {
    RunTerms loaded;
    if (readsFile) Engine::ReadContent("run.json", loaded);
    return loaded;
  }();
  return terms;
}

}  // namespace DiceGame
