#pragma once

#include <string>
#include <vector>

#include "engine/objects/object.h"
#include "engine/objects/single.h"

namespace DiceGame {

// Makes all dice, and keeps those of a run that is over for the next one. They hang below it, also while they are in
// play, and so outlive their run.
class DicePool final : public Engine::Single<DicePool> {
 public:
  // Makes itself when it is first asked for.
  static DicePool& Instance();

  // Dice that wait at most: one more is destroyed.
  size_t maxPoolSize = 20;

  void Prewarm(int count);
  // As if it had just been built: active, without a number or faces.
  Engine::Object& Get();
  // The effects of faces that still lie on it hear nothing.
  void Return(Engine::Object& die);
  // Destroys those that wait.
  void Clear();

  size_t GetPoolSize() const { return waiting.size(); }
  // Those in play, too.
  size_t GetTotalCount() const { return GetObject().Children().size(); }
  std::string GetStatistics() const;

  void Created() override { GetObject().Survive(); }

 private:
  Engine::Object& Make();

  std::vector<Engine::Object*> waiting;
  int totalCreated = 0, totalReused = 0, totalReturned = 0;
};

}  // namespace DiceGame
