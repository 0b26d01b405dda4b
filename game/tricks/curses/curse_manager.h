#pragma once

#include "game/shop/rewards/skip_rewards.h"
#include "game/tricks/curses/curse.h"

namespace DiceGame {

// A curse, and the faces of which the player may choose one when he takes it on.
struct CurseOffer {
  CurseData curse;
  SkipRewards::Faces rewardFaces;
};

// Offers curses before a table begins, and keeps the one that was accepted until the table is completed.
class CurseManager final : public Engine::Single<CurseManager> {
 public:
  std::vector<CurseData> availableCurses = CursePool::Instance().availableCurses;
  float curseOfferChance = CursePool::Instance().curseOfferChance;

  // Whether there is an offer for this table and, if so, all that can be chosen from: different curses. Ask once a
  // table.
  std::vector<CurseOffer> GenerateCurseOptions(int table);
  // The next table offers just these, whatever its number.
  void SetNextOptions(std::vector<CurseData> curses) { nextOptions = std::move(curses); }

  // The reward then waits in SkipRewards.
  void AcceptCurse(const CurseOffer& offer);
  // Takes the place of one that is in force.
  void ApplyCurse(const CurseData& curse);
  void RemoveCurse();
  // Nothing where the table isn't cursed.
  const Trick* GetActiveCurse() const { return activeCurse.Get(); }

  Engine::Event<const CurseData&> OnCurseAccepted;
  Engine::Event<> OnCurseExpired;

  void Activated() override;

 private:
  std::vector<CurseData> Draw(int table) const;

  std::vector<CurseData> nextOptions;
  Engine::Ref<Trick> activeCurse;
};

}  // namespace DiceGame
