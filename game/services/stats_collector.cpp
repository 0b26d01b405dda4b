/*
 * Follows a run through the events of score, pips, dice, faces and rounds, and writes what happens
 * into the saved statistics, checking achievements along the way. Created subscribes to the
 * events; Started opens a new session and notes the earlier bests. Handlers gather what they need
 * from the other systems first and hand it to Update as captured copies. Bests are raised during
 * the run, so the notes from the start are what tells at the end whether a record was broken.
 */
#include "game/services/stats_collector.h"

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "game/dice/dice_roll_system.h"
#include "game/faces/dice_face_effect.h"
#include "game/faces/face_application_system.h"
#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/rotation_tracker.h"
#include "game/run/score_system.h"
#include "game/run/turn_state.h"
#include "game/scoring/effect_processor.h"
#include "game/scoring/face_evolution_system.h"
#include "game/services/recording.h"

namespace DiceGame {

using namespace Recording;

namespace {

// A face without an effect isn't etched; one with an effect is only if that effect is passive.
bool IsEtched(const DiceFaceInstance& face) {
  return face.Effect() && face.Effect()->GetCategory() == EffectCategory::Passive;
}

Count MoneyOfThisRun() { return ScoreSystem::Instance().GetTotalMoneyEarnedThisRun(); }

// Whether the effect has added anything to what the face is worth by itself.
bool HasPaid(const DiceFaceEffect& effect, const DiceRollResult& result, RollResults allResults) {
  // The points include the face's own value, so only a surplus counts: a face worth 3 has paid
  // with 5 points, but with 3 only if it also adds to the multiplier.
  return effect.CalculatePoints(result, allResults) >
             result.landedFace->GetEffectiveCoinValue(result.faceInstance.get()) ||
         effect.CalculateMultiplierBonus(result, allResults) > 0;
}

}  // namespace

void StatsCollector::Created() {
  FollowScore();
  FollowPips();
  FollowFaces();
  LoanSharkSystem::Instance().OnRoundChanged.Subscribe(this, &StatsCollector::HandleRoundChanged);
  // A new table can be a best even when the money hasn't changed.
  LoanSharkSystem::Instance().OnTableChanged.Subscribe(this, [this](int, int) { CountBests(); });
  DiceRollSystem::Instance().OnAllDiceSettled.Subscribe(this, &StatsCollector::HandleDiceSettled);
  TurnState::Instance().OnTurnComplete.Subscribe(this, &StatsCollector::HandleTurnComplete);
}

void StatsCollector::Started() {
  // The SaveSystem outlives a run, so the counts of the run before would otherwise be carried into
  // this one.
  SaveSystem::Instance().sessionFaceUsage.clear();
  // Noted before the run earns anything, because CountBests raises the saved bests as it goes.
  // Compared with those, a new record would only ever equal itself.
  bestBefore = Now().highestMoneyEarnedAllTime;
  seasonsBestBefore = Now().highestMoneyEarnedThisSeason;
  Update([profile = diceProfileID](Stats& stats) {
    stats.run.session = {};
    ++stats.totalGameSessions;
    stats.UpdateProfile(profile, [](DiceProfileStats& own) { ++own.gamesPlayed; });
  });
}

void StatsCollector::FollowScore() {
  ScoreSystem& score = ScoreSystem::Instance();
  score.OnScoreChanged.Subscribe(this, [this](int coins) {
    Achievements().CheckAchievements(ReachScore, coins);
    Update([coins](Stats& stats) { stats.run.score = coins; });
    // Comes with each change of score, so the bests are up to date whenever the run is left.
    CountBests();
  });
  score.OnRollScoreCalculated.Subscribe(this, [this](int coins) {
    Achievements().CheckAchievements(HighestRollScore, coins);
    Update([coins, profile = diceProfileID](Stats& stats) {
      RaiseTo(stats.highestRollScoreEver, coins);
      stats.totalScoreAllTime += coins;
      stats.UpdateProfile(profile, [coins](DiceProfileStats& own) { RaiseTo(own.bestRollScore, coins); });
    });
  });
}

// With every roll and table: a run that is left has no end of its own.
void StatsCollector::CountBests() {
  // Table and money are read here and carried into the change by value; the profile's own bests
  // are raised along with the overall ones.
  const Count table = LoanSharkSystem::Instance().GetCurrentTable();
  Update([table, money = MoneyOfThisRun(), profile = diceProfileID](Stats& stats) {
    RaiseTo(stats.highestMoneyEarnedAllTime, money);
    RaiseTo(stats.highestMoneyEarnedThisSeason, money);
    stats.UpdateProfile(profile, [=](DiceProfileStats& own) {
      RaiseTo(own.bestScore, money);
      RaiseTo(own.bestTableReached, table);
    });
  });
}

void StatsCollector::FollowPips() {
  CurrencySystem& purse = CurrencySystem::Instance();
  purse.OnPipsEarned.Subscribe(this, [](int pips) {
    Update([pips](Stats& stats) { stats.totalPipsEarned += pips; });
    Achievements().CheckAchievements(AccumulatePips, Now().totalPipsEarned);
  });
  // What is given back was never spent.
  const auto spend = [](int pips) {
    // Each tally is held at zero by itself, because they cover different spans. If 5 pips are
    // refunded after a visit with only 3 spent, the visit goes to 0, while an all-time total of 40
    // goes to 35.
    Update([pips](Stats& stats) {
      for (Count* spent : {&stats.totalPipsSpent, &stats.run.debt.pipsSpent, &stats.run.table.pipsSpent,
                           &stats.run.shopVisit.pipsSpent})
        *spent = std::max<Count>(0, *spent + pips);
    });
  };
  purse.OnPipsSpent.Subscribe(this, [spend](int pips) {
    spend(pips);
    Achievements().CheckAchievements(SpendPips, Now().totalPipsSpent);
  });
  // A refund is spending with the sign turned round. It checks no achievement, since the total
  // can't grow by it.
  purse.OnPipsRefunded.Subscribe(this, [spend](int pips) { spend(-pips); });
}

void StatsCollector::FollowFaces() {
  EffectProcessor::Instance().OnFaceLanded.Subscribe(
      this, [this](const FaceInstancePtr&, const DiceRollResult& result, RollResults allResults) {
        HandleFaceLanded(result, allResults);
      });
  FaceApplicationSystem::Instance().OnFaceApplied.Subscribe(
      this, [](const FaceInstancePtr&, DiceInstanceData& die, int) { CountFaces(die); });
  FaceEvolutionSystem::Instance().OnFaceBroke.Subscribe(this, [](DiceInstanceData&, int, const DiceFaceData&) {
    Update([](Stats& stats) { ++stats.totalShatterDestructions; });
  });
}

void StatsCollector::HandleRoundChanged(int round) {
  Achievements().CheckAchievements(ReachRound, round);
  const int pips = CurrencySystem::Instance().GetCurrentPips();
  // Takes the pips noted by HandleFaceLanded and empties the note for the next round. With 10
  // noted and 14 now, the gain is 4. Without a note, value_or gives the present pips and the gain
  // is 0; a loss isn't counted either.
  if (const int gain = pips - std::exchange(pipsBeforeFaces, {}).value_or(pips); gain > 0)
    Update([gain](Stats& stats) {
      stats.totalPipsFromPipGain += gain;
      stats.run.session.pipsFromPipGain += gain;
    });
}

void StatsCollector::HandleDiceSettled(RollResults results) {
  // There is one result for each die, so their number is the number of dice.
  const auto dice = static_cast<Count>(results.size());
  Update([dice](Stats& stats) {
    ++stats.totalRolls;
    // The present number may fall again; the two maxima below only rise.
    stats.run.session.diceCount = dice;
    RaiseTo(stats.run.session.maxDiceCount, dice);
    RaiseTo(stats.maxDiceOwned, dice);
  });
  Achievements().TriggerCustom("rolling_thunder", Now().totalRolls);
  Achievements().CheckAchievements(OwnDice, dice);

  // An empty side has no landed face. It must be ruled out here, because the loop below reads each
  // face's value.
  const bool hasEmptySide = std::ranges::any_of(results, [](const auto& result) { return !result.landedFace; });
  // A single die would count as all the same and all different at once.
  if (dice < 2 || hasEmptySide) return;
  // As they are printed: gold and what they have gained count for nothing.
  std::set<int> values;
  // The set keeps each value once: 4, 4, 4 leaves one value, so all are the same; 1, 2, 5 leaves
  // three for three dice, so all differ; 4, 4, 5 leaves two and is neither.
  for (const DiceRollResult& result : results) values.insert(result.landedFace->coinValue);
  if (values.size() == 1) Achievements().CheckAchievements(RollAllSameValue, 1);
  if (values.size() == results.size()) Achievements().CheckAchievements(RollAllDifferent, 1);
}

void StatsCollector::HandleTurnComplete() {
  // The tracker's total is read once, and the same number is added to all time, session and table.
  Update([turned = RotationTracker::Instance().GetTotalRotationCount()](Stats& stats) {
    stats.totalRotations += turned;
    stats.run.session.rotations += turned;
    stats.run.table.rotations += turned;
  });
}

void StatsCollector::HandleFaceLanded(const DiceRollResult& result, RollResults allResults) {
  const std::string& faceID = result.landedFace->GetFaceID();
  // Only the first face since the last change of round takes this note. Later faces leave it
  // alone, so that HandleRoundChanged measures the gain over all of them.
  if (!pipsBeforeFaces) pipsBeforeFaces = CurrencySystem::Instance().GetCurrentPips();
  ++EntryOf(SaveSystem::Instance().sessionFaceUsage, faceID).count;
  Update([faceID, profile = diceProfileID](Stats& stats) {
    ++EntryOf(stats.globalFaceUsageCounts, faceID).count;
    // Without a profile, only the count for all dice goes up.
    if (!profile.empty()) ++EntryOf(EntryOf(stats.diceFaceUsageCounts, profile).faceUsageCounts, faceID).count;
  });
  // The search isn't checked against the end: it relies on the update above having already put
  // this face into the list.
  const auto total = std::ranges::find(Now().globalFaceUsageCounts, faceID, &FaceUsageCountEntry::faceID);
  Achievements().TriggerCustom("face_fanatic", total->count);
  if (result.faceInstance && result.faceInstance->Effect()) CountEffect(result, allResults);
}

void StatsCollector::CountEffect(const DiceRollResult& result, RollResults allResults) {
  const DiceFaceEffect& effect = *result.faceInstance->Effect();
  const CountedRule rule = effect.GetCountedRule();
  // Counted for the landing alone, so it has to come before the check on whether the effect has
  // paid.
  if (rule == CountedRule::YinYang)
    Update([](Stats& stats) {
      ++stats.totalYinYangLandings;
      ++stats.run.session.yinYangLandings;
    });
  // From here on, pairs, matches and comebacks count only if the effect was worth something in
  // this roll.
  if (!HasPaid(effect, result, allResults)) return;
  if (rule == CountedRule::Pair) Update([](Stats& stats) { ++stats.totalPairTriggers; });
  if (rule == CountedRule::Match) {
    Update([](Stats& stats) { ++stats.totalMatchTriggers; });
    Achievements().TriggerCustom("matchmaker", Now().totalMatchTriggers);
  }
  if (rule == CountedRule::Comeback)
    Update([](Stats& stats) {
      ++stats.totalComebackActivations;
      ++stats.run.session.comebackActivations;
      stats.run.debt.hadComebackOnFinalRound = true;
    });
}

void StatsCollector::CountFaces(const DiceInstanceData& die) {
  Count etched = 0;
  // Etched faces are counted afresh over all dice, whereas the number of faces concerns only the
  // die that was just changed.
  ForEachPlacedFace(FaceApplicationSystem::Instance().GetAllDice(),
                    [&](const FaceInstancePtr& placed, DiceInstanceData&, int) { etched += IsEtched(*placed); });
  Update([etched, faces = DICE_SIDE_COUNT - die.CountEmptySides()](Stats& stats) {
    // Holds the present number, which can drop when a face is replaced; the maxima keep the
    // highest one reached.
    stats.run.session.etchedFaces = etched;
    RaiseTo(stats.run.session.maxEtchedFaces, etched);
    RaiseTo(stats.totalEtchedFacesActive, etched);
    RaiseTo(stats.run.session.maxFacesOnDie, faces);
    RaiseTo(stats.maxFacesOnDie, faces);
  });
}

// Beating the lower of the two bests is enough. With 500 of all time and 200 this season, a run of
// 300 is a new high score; equalling a best isn't.
bool StatsCollector::IsNewHighScore() const { return MoneyOfThisRun() > std::min(bestBefore, seasonsBestBefore); }

// Only writes to the log, as the bests themselves are saved during the run. The two records are
// judged apart: the run of 300 above would report the season's alone.
void StatsCollector::OnGameSessionEnd() const {
  const std::string money = Engine::WithThousands(MoneyOfThisRun());
  if (MoneyOfThisRun() > bestBefore)
    Engine::Log::Info("[StatsCollector] 🏆 NEW ALL-TIME RECORD! ${} (previous: ${})", money,
                      Engine::WithThousands(bestBefore));
  if (MoneyOfThisRun() > seasonsBestBefore)
    Engine::Log::Info("[StatsCollector] 🎯 NEW SEASON {} RECORD! ${} (previous: ${})", Now().currentLeaderboardVersion,
                      money, Engine::WithThousands(seasonsBestBefore));
}

}  // namespace DiceGame
