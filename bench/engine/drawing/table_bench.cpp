/*
 * Times the drawing of a prepared table scene into a real window, with its things either at rest
 * or turning.
 */
#include <benchmark/benchmark.h>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/drawing/renderer.h"
#include "engine/drawing/window.h"
#include "tests/engine/drawing/table_scene.h"

namespace Engine {
namespace {

// Milliseconds a frame of a table at 1280 x 720; run it with LIBGL_ALWAYS_SOFTWARE=1 under xvfb-run.
void DrawTable(benchmark::State& state, bool isRolling) {
  // Without a display no window can open, so the benchmark is skipped with a message.
  if (!std::getenv("DISPLAY")) {
    state.SkipWithError("needs a display");
    return;
  }
  Window window("Table");
  Renderer renderer;
  Picture picture = TableScene();
  // One frame goes out before the loop, which keeps first-time work out of the measurement.
  renderer.Draw(picture, window.Size());
  window.Show();
  for (auto _ : state) {
    // Thing 0 stays as it is; the others turn 0.01 radians a frame about their own up axis.
    if (isRolling)
      for (size_t i = 1; i < picture.things.size(); ++i)
        picture.things[i].toWorld = glm::rotate(picture.things[i].toWorld, 0.01f, Up);
    renderer.Draw(picture, window.Size());
    window.Show();
  }
}
BENCHMARK_CAPTURE(DrawTable, Resting, false)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();
BENCHMARK_CAPTURE(DrawTable, Rolling, true)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

}  // namespace
}  // namespace Engine
