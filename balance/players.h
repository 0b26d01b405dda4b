#pragma once

#include <functional>
#include <set>

#include "balance/quick_run.h"

namespace DiceGame {

struct Player {
  virtual ~Player() = default;
  virtual void PickSides(QuickRun& run) = 0;
  // Once a roll. True where dice were thrown again, for pips: he picks sides anew.
  virtual bool ThrowAgain(QuickRun&) { return false; }
  virtual void VisitShop(QuickRun& run) = 0;
  // Before a new table's first debt is reckoned: curses and the back room.
  virtual void OpenTable(QuickRun&) {}
  // Between two debts.
  virtual void VisitTable(QuickRun& run) = 0;
};

// Plays to the end.
void PlayRun(QuickRun& run, Player& player);

// Does anything that the game allows.
struct CarelessPlayer final : Player {
  void PickSides(QuickRun& run) override;
  void VisitShop(QuickRun& run) override;
  void VisitTable(QuickRun& run) override;
};

// Turns every die to its best side, and buys what helps most over the next rolls.
class SensiblePlayer final : public Player {
 public:
  // There may be a face that he isn't allowed to have.
  explicit SensiblePlayer(const DiceFaceData* banned = nullptr) : banned(banned) {}

  void PickSides(QuickRun& run) override;
  bool ThrowAgain(QuickRun& run) override;
  void VisitShop(QuickRun& run) override;
  void OpenTable(QuickRun& run) override;
  void VisitTable(QuickRun& run) override;

 private:
  // A face that he could have now.
  struct Offer {
    FaceInstancePtr face;
    int price = 0;
    // Pays, and sends the face on its way to the dice.
    std::function<bool()> take;
  };
  // What he could do with an offer, and what he expects of it.
  struct Idea {
    double worth = 0;
    int die = -1;
    int side = -1;
    // He turns the face up each time, although others pay more now: it grows.
    bool isFavourite = false;
    // It pays so well that he turns it up anyway.
    bool isBestAnyway = false;
  };

  void BuyFromShop(QuickRun& run);
  bool IsSureToPay(QuickRun& run);
  void TakeSkipReward(QuickRun& run);
  void BuyBest(QuickRun& run, const std::function<std::vector<Offer>()>& findOffers);
  Idea Foresee(std::uint64_t luck, const std::function<Idea()>& tryOut);
  // All that he could do with it.
  std::vector<Idea> FindIdeas(QuickRun& run, const Offer& offer, std::uint64_t luck);
  double ThinkAhead(QuickRun& run);
  Idea Try(QuickRun& run, const Offer& offer, bool isFavourite);
  Idea FindPlace(QuickRun& run, const FaceInstancePtr& face);
  void Take(QuickRun& run, const Offer& offer, const Idea& idea);

  const DiceFaceData* banned;
  // At most one a die; none once it pays as well as the others.
  std::vector<FaceInstancePtr> favourites;
  std::vector<int> lastSides;
};

}  // namespace DiceGame
