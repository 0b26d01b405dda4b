#include <benchmark/benchmark.h>

#include "tests/game/flow/careless_player.h"

using namespace DiceGame;

namespace {

// Each run has a seed of its own. One that hangs or complains shows up in the counters.
void CarelessRuns(benchmark::State& state) {
  int hangs = 0, complaints = 0, completed = 0, tables = 0;
  std::uint64_t seed = 0;
  for (auto _ : state) {
    CarelessPlayer player(++seed);
    hangs += !player.Play();
    complaints += static_cast<int>(player.complaints.size());
    completed += player.run.State() == StateKind::RunCompleted;
    tables += LoanSharkSystem::Instance().GetCurrentTable();
  }
  state.counters["hangs"] = hangs;
  state.counters["complaints"] = complaints;
  state.counters["completed"] = completed;
  state.counters["tables"] = benchmark::Counter(tables, benchmark::Counter::kAvgIterations);
}
BENCHMARK(CarelessRuns)->Iterations(200)->Unit(benchmark::kMillisecond);

}  // namespace
