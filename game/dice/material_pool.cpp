/*
 * Hands out materials from a list of those given back, and makes a new one only if the list is
 * empty. The holders share a deleter that blanks the material and puts it back on the list instead
 * of freeing it; the deleter also holds the pool, which so lives at least as long as its last
 * holder.
 */
#include "game/dice/material_pool.h"

#include <fmt/format.h>

#include <vector>

namespace DiceGame::MaterialPool {

using namespace Engine;

namespace {

struct Pool {
  std::vector<std::unique_ptr<Material>> waiting;
  int totalCreated = 0, totalReused = 0, totalReturned = 0;
};

// Materials share it, as the last of them may be given back when the program is already tidying up.
const std::shared_ptr<Pool>& ThePool() {
  static const auto pool = std::make_shared<Pool>();
  return pool;
}

std::unique_ptr<Material> TakeOne(Pool& pool) {
  if (pool.waiting.empty()) {
    ++pool.totalCreated;
    return std::make_unique<Material>();
  }
  ++pool.totalReused;
  std::unique_ptr<Material> material = std::move(pool.waiting.back());
  pool.waiting.pop_back();
  return material;
}

}  // namespace

MaterialRef Get(Surface surface, Color baseColor, TextureRef baseMap) {
  std::unique_ptr<Material> material = TakeOne(*ThePool());
  *material = Material(surface, baseColor, std::move(baseMap));
  return {material.release(), [pool = ThePool()](Material* returned) {
            // Its picture may be a large one.
            *returned = Material();
            pool->waiting.emplace_back(returned);
            ++pool->totalReturned;
          }};
}

void Prewarm(int count) {
  // All are held until the end; otherwise each Get would take the one just given back, and only
  // one would be made.
  std::vector<MaterialRef> made;
  for (; count > 0; --count) made.push_back(Get(Surface::Polished, {}));
}

void Clear() { *ThePool() = {}; }

size_t GetPoolSize() { return ThePool()->waiting.size(); }

std::string GetStatistics() {
  const Pool& pool = *ThePool();
  // With 3 created, 2 reused and 4 returned, 1 is rented.
  return fmt::format("Pooled: {}, Rented: {}, Total Created: {}, Total Reused: {}, Total Returned: {}",
                     pool.waiting.size(), pool.totalCreated + pool.totalReused - pool.totalReturned, pool.totalCreated,
                     pool.totalReused, pool.totalReturned);
}

}  // namespace DiceGame::MaterialPool
