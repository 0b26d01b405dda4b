#include "game/dice/dice_pool.h"

#include "game/dice/dice_face_renderer.h"
#include "game/dice/table.h"

namespace DiceGame {

using namespace Engine;

DicePool& DicePool::Instance() {
  if (DicePool* pool = Find()) return *pool;
  return World::Current().Create("DicePool").Add<DicePool>();
}

void DicePool::Prewarm(int count) {
  for (; count > 0; --count) Return(Make());
}

Object& DicePool::Make() {
  return World::Current().Create(fmt::format("Die {}", totalCreated++), &GetObject(), BuildDie);
}

// The oldest first: dice that bump into each other are moved in the order of their age, and the same throw must end in
// the same way with new dice and with used ones.
Object& DicePool::Get() {
  if (waiting.empty()) return Make();
  const auto oldest = std::ranges::min_element(waiting, {}, &Object::Id);
  Object& die = **oldest;
  waiting.erase(oldest);
  ++totalReused;
  die.SetActive(true);
  return die;
}

void DicePool::Return(Object& die) {
  if (waiting.size() >= maxPoolSize) return die.Destroy();
  die.SetActive(false);
  die.Get<DiceInstanceData>()->Forget();
  die.GetInChildren<DiceFaceRenderer>(true)->Forget();
  Body& body = *die.Get<Body>();
  body.SetKinematic(false);
  body.SetFrozen(Freeze::Nothing);
  waiting.push_back(&die);
  ++totalReturned;
}

void DicePool::Clear() {
  for (Object* die : std::exchange(waiting, {})) die->Destroy();
  totalCreated = totalReused = totalReturned = 0;
}

std::string DicePool::GetStatistics() const {
  const int handedOut = std::max(1, totalCreated + totalReused);
  return fmt::format("Pooled: {}, Total: {}, Created: {}, Reused: {}, Returned: {}, Reuse Rate: {:.1f}%", GetPoolSize(),
                     GetTotalCount(), totalCreated, totalReused, totalReturned, 100.0 * totalReused / handedOut);
}

}  // namespace DiceGame
