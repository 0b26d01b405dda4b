/*
 * Plays rounds with virtual dice, one for each chosen face, without a throw. RunSimulation lands
 * them, calls the rules of the faces in the order of a turn, scores the roll and appends the
 * outcome to roundHistory. The dice stay from round to round, so whatever their faces have counted
 * carries over until Reset makes new ones.
 */
#include "game/devtools/face_simulation_runner.h"

#include "engine/base/numbers.h"
#include "engine/objects/world.h"
#include "game/faces/dice_face_effect.h"
#include "game/faces/effect_guard.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

namespace {

// Calls act(effect, face) for each landed face that has a rule.
template <class Act>
void ForEachEffect(const std::vector<DiceRollResult>& results, std::string_view moment, Act act) {
  for (const DiceRollResult& result : results)
    if (const DiceFaceEffect* effect = result.faceInstance->Effect())
      GuardEffect(*result.faceInstance, moment, [&] { act(*effect, *result.faceInstance); });
}

std::string DescribeEffect(const DiceRollResult& result) {
  // Needs a face with a rule, which ApplyLanding has checked.
  const std::string& type = result.faceInstance->Effect()->TypeName();
  // Cuts the name at the last "Effect": "DoubleEffect" becomes "Double". Without that word rfind
  // gives npos, and substr keeps the whole name.
  const std::string name = type.substr(0, type.rfind("Effect"));
  if (result.multiplier <= 0) return fmt::format("{}: {} points", name, result.points);
  return fmt::format("{}: {} points + {:.2f}x multiplier", name, result.points, result.multiplier);
}

void ApplyLanding(const DiceRollResult& result, TestResult& round) {
  if (!result.faceInstance->Effect()) return;
  const std::string& title = result.faceInstance->Title();
  // Has its own catch, so that a failure also appears in the log of the round. The activation is
  // added only after OnLanded has returned, and after an exception the next face still gets its
  // turn.
  try {
    result.faceInstance->Effect()->OnLanded(*result.faceInstance, result, round.rollResults);
    const std::string description = DescribeEffect(result);
    round.activations.push_back({title, description, result.multiplier});
    round.effectLog.push_back(
        fmt::format("[{}] {} (Points: {}, Mult: +{:.2f}x)", title, description, result.points, result.multiplier));
  } catch (const std::exception& failure) {
    Engine::Log::Error("[FaceSimulationRunner] Error processing effect on {}: {}", title, failure.what());
    round.effectLog.push_back(fmt::format("[ERROR] {}: {}", title, failure.what()));
  }
}

}  // namespace

// Keeps the faces, as Reset needs them to make the dice again.
FaceSimulationRunner::FaceSimulationRunner(FaceList faceList) : faces(std::move(faceList)) { AddDice(); }

void FaceSimulationRunner::AddDice() {
  for (const DiceFaceData* face : faces) {
    auto& die = Engine::World::Current().Create("Virtual die").Add<DiceInstanceData>();
    // The face goes on side 0, the one Land reads. A face listed three times gets three dice.
    FaceApplicationSystem::Instance().ApplyFaceToDice(*face, die, 0);
    virtualDice.emplace_back(&die);
  }
}

void FaceSimulationRunner::ClearDice() {
  // A die that is already gone is skipped.
  for (const auto& die : virtualDice)
    if (die) die->GetObject().Destroy();
  virtualDice.clear();
}

std::vector<DiceRollResult> FaceSimulationRunner::Land() const {
  std::vector<DiceRollResult> results;
  for (const auto& die : virtualDice) {
    // A rule may have taken its face away.
    const DiceRollResult result(*die, 0);
    if (!result.faceInstance) continue;
    // Counted before any rule of this round runs, so the rules find this landing included.
    result.faceInstance->IncrementTurns();
    result.faceInstance->RecordLanded();
    results.push_back(result);
  }
  return results;
}

const TestResult& FaceSimulationRunner::RunSimulation() {
  // Read before the new round is added, which would otherwise be the last one with a score not yet
  // worked out.
  const int earned = roundHistory.empty() ? 0 : roundHistory.back().cumulativeScore;
  TestResult& round = roundHistory.emplace_back();
  // The new entry is already counted, so the first round is 1.
  round.roundNumber = static_cast<int>(roundHistory.size());
  round.rollResults = Land();
  ForEachEffect(round.rollResults, "OnTurnStart", [](auto& effect, auto& face) { effect.OnTurnStart(face); });
  // The totals are fixed before OnLanded runs, so what a rule changes there can't alter them for
  // this round.
  round.totals = ScoreRoll(round.rollResults, {});
  for (const DiceRollResult& result : round.rollResults) ApplyLanding(result, round);
  ForEachEffect(round.rollResults, "OnTurnEnd", [](auto& effect, auto& face) { effect.OnTurnEnd(face); });
  round.cumulativeScore = Engine::SaturatingAdd(earned, round.totals.Score());
  Engine::Log::Info("{}", round.ToString());
  // Refers into roundHistory; a caller should copy it before the next round or a Reset, as
  // FaceDisplayTester does.
  return round;
}

void FaceSimulationRunner::Reset() {
  roundHistory.clear();
  // Before AddDice, or the new dice would be destroyed with the old.
  ClearDice();
  AddDice();
}

}  // namespace DiceGame
