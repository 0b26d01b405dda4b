/*
 * Deals curse offers and keeps at most one accepted curse in force. An offer pairs each drawn
 * curse with reward faces; accepting it applies the curse first and then passes the faces to
 * SkipRewards. The curse ends when the loan shark system reports the table completed.
 */
#include "game/tricks/curses/curse_manager.h"

#include "engine/base/random.h"
#include "game/run/loan_shark_system.h"

namespace DiceGame {

void CurseManager::Activated() {
  LoanSharkSystem::Instance().OnTableCompleted.SubscribeWhileActive(this, &CurseManager::RemoveCurse);
}

std::vector<CurseOffer> CurseManager::GenerateCurseOptions(int table) {
  // Taking the planned list also empties it, so a plan serves one call and later ones draw again.
  std::vector<CurseData> curses = std::exchange(nextOptions, {});
  if (curses.empty()) curses = Draw(table);
  std::vector<CurseOffer> options;
  for (const CurseData& curse : curses) options.push_back({curse, SkipRewards::Instance().DrawFacesForCurse()});
  return options;
}

std::vector<CurseData> CurseManager::Draw(int table) const {
  const CursePool& pool = CursePool::Instance();
  std::vector<CurseData> curses = availableCurses;
  const auto count = static_cast<size_t>(pool.cursesPerOffer);
  // Too few curses for a full offer means no offer at all, not a smaller one.
  if (table < pool.minTableForCurses || curses.size() < count) return {};
  if (Engine::RulesRandom().Value() >= curseOfferChance) return {};
  Engine::RulesRandom().Shuffle(curses);
  curses.resize(count);
  return curses;
}

void CurseManager::AcceptCurse(const CurseOffer& offer) {
  ApplyCurse(offer.curse);
  SkipRewards::Instance().OfferForCurse(offer.rewardFaces);
}

void CurseManager::ApplyCurse(const CurseData& curse) {
  RemoveCurse();
  activeCurse = &curse->Prepare(*this);
  activeCurse->SetEnabled(true);
  OnCurseAccepted.Raise(curse);
}

void CurseManager::RemoveCurse() {
  if (!activeCurse) return;
  // The reference is cleared before End runs, so a nested call would return at once.
  std::exchange(activeCurse, {})->End();
  OnCurseExpired.Raise();
}

}  // namespace DiceGame
