#pragma once

#include <set>

#include "balance/quick_run.h"

namespace DiceGame {

struct Player {
  virtual ~Player() = default;
  virtual void PickSides(QuickRun& run) = 0;
  virtual void VisitShop(QuickRun& run) = 0;
  virtual void VisitTable(QuickRun& run) = 0;
};

// Does anything that the game allows.
struct CarelessPlayer final : Player {
  void PickSides(QuickRun& run) override;
  void VisitShop(QuickRun& run) override;
  void VisitTable(QuickRun& run) override;
};

// Turns every die to its best side, and buys what helps most over the next rolls.
class SensiblePlayer final : public Player {
 public:
  // May not have this face.
  explicit SensiblePlayer(const DiceFaceData* banned = nullptr) : banned(banned) {}

  void PickSides(QuickRun& run) override;
  void VisitShop(QuickRun& run) override;
  void VisitTable(QuickRun& run) override;

 private:
  // One thing that he could do in the shop, and what he expects of it.
  struct Idea {
    double worth = 0;
    int die = -1;
    int side = -1;
    bool isFavourite = false;
    // It pays so well that he turns it up each time.
    bool isUsed = false;
  };
  double ThinkAhead(QuickRun& run);
  Idea TryFace(QuickRun& run, size_t slot, bool isFavourite);
  void Buy(QuickRun& run, size_t slot, const Idea& idea);

  const DiceFaceData* banned;
  // Faces that he turns up although others pay more now: they grow.
  std::set<FaceInstancePtr> favourites;
  std::vector<int> lastSides;
};

// An extra die, where it can be had.
bool BuyDie(QuickRun& run);

// Plays to the end.
void PlayRun(QuickRun& run, Player& player);

}  // namespace DiceGame
