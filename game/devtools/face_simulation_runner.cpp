#include "game/devtools/face_simulation_runner.h"

#include "engine/base/numbers.h"
#include "engine/objects/world.h"
#include "game/faces/effect_guard.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

namespace {

// Calls act(effect, result) for each landed face that has a rule.
template <class Act>
void ForEachEffect(const std::vector<DiceRollResult>& results, std::string_view moment, Act act) {
  for (const DiceRollResult& result : results)
    if (const DiceFaceEffect* effect = result.faceInstance->Effect())
      GuardEffect(*result.faceInstance, moment, [&] { act(*effect, result); });
}

}  // namespace

FaceSimulationRunner::FaceSimulationRunner(FaceList faceList) : faces(std::move(faceList)) { AddDice(); }

void FaceSimulationRunner::AddDice() {
  for (const DiceFaceData* face : faces) {
    auto& die = Engine::World::Current().Create("Virtual die").Add<DiceInstanceData>();
    FaceApplicationSystem::Instance().ApplyFaceToDice(*face, die, 0);
    virtualDice.emplace_back(&die);
  }
}

void FaceSimulationRunner::ClearDice() {
  for (const auto& die : virtualDice)
    if (die) die->GetObject().Destroy();
  virtualDice.clear();
}

const SimulationResult& FaceSimulationRunner::RunSimulation() {
  const int earned = roundHistory.empty() ? 0 : roundHistory.back().cumulativeScore;
  SimulationResult& round = roundHistory.emplace_back();
  round.roundNumber = static_cast<int>(roundHistory.size());
  std::vector<DiceRollResult>& results = round.rollResults;
  for (const auto& die : virtualDice) {
    // A rule may have taken its face away.
    const DiceRollResult result(*die, 0);
    if (!result.faceInstance) continue;
    result.faceInstance->IncrementTurns();
    result.faceInstance->RecordLanded();
    results.push_back(result);
  }
  ForEachEffect(results, "OnTurnStart", [](auto& effect, auto& result) { effect.OnTurnStart(*result.faceInstance); });
  round.totals = ScoreRoll(results, {}, Chances::Draw);
  ForEachEffect(results, "OnLanded",
                [&](auto& effect, auto& result) { effect.OnLanded(*result.faceInstance, result, results); });
  ForEachEffect(results, "OnTurnEnd", [](auto& effect, auto& result) { effect.OnTurnEnd(*result.faceInstance); });
  round.cumulativeScore = Engine::SaturatingAdd(earned, round.totals.Score());
  return round;
}

void FaceSimulationRunner::Reset() {
  roundHistory.clear();
  ClearDice();
  AddDice();
}

}  // namespace DiceGame
