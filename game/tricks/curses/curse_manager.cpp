#include "game/tricks/curses/curse_manager.h"

#include "engine/base/random.h"
#include "game/run/loan_shark_system.h"
#include "game/tricks/curses/higher_debt_curse.h"
#include "game/tricks/curses/reduced_rounds_curse.h"
#include "game/tricks/locked_die.h"

namespace DiceGame {

namespace {

Trick& PrepareRule(const Engine::Component& owner, const CurseData& curse) {
  const TrickText text{curse.GetCurseName(), curse.GetDescription(), "Until this table is done", curse.GetColor()};
  switch (curse.curseType) {
    case CurseType::HigherDebtCurse: return PrepareTrick<HigherDebtCurse>(owner, text, curse.debtIncreasePercent);
    case CurseType::ReducedRoundsCurse: return PrepareTrick<ReducedRoundsCurse>(owner, text, curse.roundsReduction);
    case CurseType::LockedDiceCurse: break;
  }
  return PrepareTrick<LockedDie>(owner, RuleSource::Curse, text);
}

}  // namespace

void CurseManager::Activated() {
  LoanSharkSystem::Instance().OnTableCompleted.SubscribeWhileActive(this, &CurseManager::RemoveCurse);
}

std::vector<CurseOffer> CurseManager::GenerateCurseOptions(int table) {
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
  activeCurse = curse;
  activeRule = &PrepareRule(*this, curse);
  activeRule->SetEnabled(true);
  OnCurseAccepted.Raise(activeCurse);
}

void CurseManager::RemoveCurse() {
  if (!activeRule) return;
  std::exchange(activeRule, {})->End();
  OnCurseExpired.Raise();
}

}  // namespace DiceGame
