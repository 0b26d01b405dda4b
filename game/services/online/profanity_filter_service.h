#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/objects/single.h"

namespace DiceGame {

// Asks a public service that masks offending words whether a name may be used. Nobody is kept from a name by a service
// that can't be reached.
class ProfanityFilterService final : public Engine::Single<ProfanityFilterService> {
 public:
  static constexpr size_t MAX_CACHE_SIZE = 100;

  // At once where the name is known already, or later. A name has letters.
  void CheckName(const std::string& name, std::function<void(bool isClean)> onComplete);
  void ClearCache() { cache.clear(); }

 private:
  bool Remember(const std::string& name, bool isClean);

  // Without regard to capitals.
  std::map<std::string, bool> cache;
};

}  // namespace DiceGame
