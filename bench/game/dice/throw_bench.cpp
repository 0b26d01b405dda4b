/*
 * Plays throws on a simulated table in steps of 1/60 s and reports the game's time rather than
 * only the computer's. One benchmark follows each throw until its sides are known and gathers
 * times and counts of sides; the other keeps the dice rolling and compares simulated with measured
 * time.
 */
#include <benchmark/benchmark.h>

#include <chrono>

#include "game/dice/dice_reveal_system.h"
#include "tests/game/dice/dice_table.h"

using namespace DiceGame;
using namespace Engine;

namespace {

float Quantile(std::vector<float> values, double part) {
  std::sort(values.begin(), values.end());
  return values[static_cast<size_t>(part * static_cast<double>(values.size() - 1))];
}

// One throw each time, until the results are out.
void Throws(benchmark::State& state) {
  DiceTable table(static_cast<int>(state.range(0)));
  std::vector<float> settled, results;
  std::array<int, DICE_SIDE_COUNT> counts{};
  int carried = 0;
  for (auto _ : state) {
    // The loop below ends once sides are there, so those of the last throw must go first.
    table.sides.clear();
    table.dice->RollAllDice();
    float time = 0, lastSettled = 0;
    bool wasCorrecting = false;
    // A throw without results is given up after 30 s and still enters the figures with that time.
    for (; table.sides.empty() && time < 30; time += 1 / 60.0f) {
      table.world.RunFrame(1 / 60.0f);
      for (DiceInstanceData* die : table.dice->GetAllDiceData())
        if (die->Get<DiceController>()->IsRolling()) lastSettled = time;
      // One correcting frame is enough to count the whole throw as carried.
      wasCorrecting |= table.zone->IsCorrecting();
    }
    settled.push_back(lastSettled);
    results.push_back(time);
    carried += wasCorrecting;
    for (int side : table.sides) ++counts[side];
  }
  auto [rarest, commonest] = std::minmax_element(counts.begin(), counts.end());
  auto throws = static_cast<double>(results.size());
  state.counters["settled_median_s"] = Quantile(settled, 0.5);
  state.counters["settled_p99_s"] = Quantile(settled, 0.99);
  state.counters["results_median_s"] = Quantile(results, 0.5);
  state.counters["results_slowest_s"] = Quantile(results, 1);
  state.counters["carried_share"] = carried / throws;
  // A share of all dice thrown: 500 times in 1000 throws of three dice gives 500 / 1000 / 3 =
  // 0.167.
  state.counters["rarest_side"] = *rarest / throws / static_cast<double>(state.range(0));
  state.counters["commonest_side"] = *commonest / throws / static_cast<double>(state.range(0));
}
BENCHMARK(Throws)->Arg(3)->Arg(6)->Iterations(1000)->Unit(benchmark::kMillisecond);

// How many seconds of the game fit into one second while three dice roll.
void RollingTable(benchmark::State& state) {
  DiceTable table;
  double seconds = 0;
  for (auto _ : state) {
    if (table.dice->AreAllDiceSettled()) table.dice->RollAllDice();
    table.world.RunFrame(1 / 60.0f);
    seconds += 1 / 60.0;
  }
  // The rate divides by the measured time: 2 simulated seconds in 0.1 s show as 20.
  state.counters["times_real_time"] = benchmark::Counter(seconds, benchmark::Counter::kIsRate);
}
BENCHMARK(RollingTable);

}  // namespace
