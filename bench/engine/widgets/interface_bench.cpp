/*
 * Measures what one frame of the interface costs after texts have changed. One benchmark changes
 * some labels of a fixed grid, the other a single row in a long column. Both set the texts, run a
 * world frame of 1/60 s and then may fetch the quads, so that layout and drawing data count as
 * well.
 */
#include <benchmark/benchmark.h>

#include "engine/widgets/build.h"
#include "engine/widgets/interface.h"

namespace Engine {
namespace {

struct Screen {
  // Stands before the canvas because members are built in this order, and the canvas needs a world
  // to exist.
  World world;
  Canvas& canvas = AddCanvas("Canvas");
  std::vector<Label*> labels;

  explicit Screen(int count) {
    Widget& grid = AddWidget(canvas, "Grid", Place::Fill());
    grid.SetLayout({.kind = Layout::Kind::Grid, .columns = 10, .cell = {190, 50}});
    for (int i = 0; i < count; ++i)
      labels.push_back(&AddWidget<Label>(grid, "Label", Place{}, fmt::format("Points {}", i)));
  }
};

void Labels(benchmark::State& state, bool isDrawn) {
  Screen screen(200);
  int number = 0;
  for (auto _ : state) {
    // The number runs on through the frames, so a label gets a new text each time. The argument
    // may not exceed the 200 labels made above.
    for (int i = 0; i < state.range(0); ++i) screen.labels[i]->SetText(fmt::format("${} / $51", ++number));
    screen.world.RunFrame(1 / 60.0f);
    if (isDrawn) benchmark::DoNotOptimize(Interface::Current().Quads().data());
  }
}

// 200 visible labels, of which this many change in each frame.
BENCHMARK_CAPTURE(Labels, drawn, true)->Arg(0)->Arg(60)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Labels, withoutAWindow, false)->Arg(0)->Arg(60)->Unit(benchmark::kMillisecond);

// A list of so many rows, each with a text that may break, of which one changes in each frame.
void List(benchmark::State& state) {
  World world;
  Widget& list = AddWidget(AddCanvas("Canvas"), "List", Place::Fill());
  list.SetLayout({.kind = Layout::Kind::Column});
  std::vector<Label*> labels;
  for (int i = 0; i < state.range(0); ++i) {
    Widget& row = AddWidget(list, "Row", Place{});
    row.SetLayout({.kind = Layout::Kind::Row});
    labels.push_back(&AddWidget<Label>(row, "Label", Place{}, fmt::format("Row {} says a few words", i)));
    labels.back()->SetWraps(true);
  }
  for (int number = 0; auto _ : state) {
    // Needs at least one row.
    labels[0]->SetText(fmt::format("{}", ++number));
    world.RunFrame(1 / 60.0f);
    benchmark::DoNotOptimize(Interface::Current().Quads().data());
  }
}
BENCHMARK(List)->Arg(170)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Engine
