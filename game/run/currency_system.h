#pragma once

#include "engine/objects/event.h"
#include "engine/objects/single.h"
#include "engine/time/routine.h"

namespace DiceGame {

// The run's wallet of pips. It never falls below 0.
class CurrencySystem : public Engine::Single<CurrencySystem> {
 public:
  // Reports a frame's gains together at its end, not one by one.
  bool enableBatching = true;

  int GetCurrentPips() const { return currentPips; }
  bool CanAfford(int amount) const { return currentPips >= amount; }

  // How many really come where so many are earned: a rule may change any gain. Whoever promises pips asks here.
  static int GainOf(int amount);

  // Answers how many have come.
  int AwardPips(int amount);
  void AwardRoundCompletionPips(float bonusMultiplier);
  // False, and nothing taken, when there are too few. 0 pips always succeed.
  bool SpendPips(int amount);
  // Gives back what was spent; not earned again.
  void RefundPips(int amount);
  void SetPips(int amount);
  // Reports a frame's gains now.
  void FlushBatchedPipGains();
  void Reset();

  Engine::Event<int> OnPipsChanged;
  Engine::Event<int> OnPipsEarned;
  Engine::Event<int> OnPipsSpent;
  Engine::Event<int> OnPipsRefunded;

  void Deactivated() override;

 private:
  Engine::Routine FlushAtEndOfFrame();

  int currentPips = 0;
  int batchedPipGains = 0;
  bool isBatchingActive = false;
};

}  // namespace DiceGame
