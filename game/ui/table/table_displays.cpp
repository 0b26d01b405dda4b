/*
 * Creates the widgets of a run's table and gives each the component that fills it. The pips
 * display is built apart from the rest, so a canvas can have it alone.
 */
#include "game/ui/table/table_displays.h"

#include "engine/widgets/build.h"
#include "game/ui/preview/score_preview_ui.h"
#include "game/ui/preview/sequential_processing_ui.h"
#include "game/ui/table/debt_progress_bar_ui.h"
#include "game/ui/table/debt_verdict_ui.h"
#include "game/ui/table/pips_display_ui.h"
#include "game/ui/table/view_shift.h"

namespace DiceGame {

using namespace Engine;

void BuildPipsDisplay(const Widget& canvas) {
  AddWidget<Image>(canvas, "Pips", Place::At({0, 1}, {40, -40}, {210, 92}), Look::Panel())
      .GetObject()
      .Add<PipsDisplayUI>();
}

void BuildTableDisplays(const Widget& canvas) {
  AddWidget(canvas, "Debt", Place::At({0.5f, 1}, {0, -34}, {860, 108})).GetObject().Add<DebtProgressBarUI>();
  AddWidget(canvas, "Verdict", Place::At(Vec2(0.5f), {0, 0}, {720, 260})).GetObject().Add<DebtVerdictUI>();
  canvas.GetObject().Add<ViewShift>();
  // The right column, from below the pause button to the lower edge.
  const Place column{{1, 0}, {1, 1}, {1, 0.5f}, {-40, -70}, {520, -220}};
  // Both scores share this column. It is 220 units shorter than the canvas and its middle lies 70
  // lower, which leaves 180 free above and 40 below.
  AddWidget(canvas, "Score preview", column).GetObject().Add<ScorePreviewUI>();
  AddWidget(canvas, "Score", column).GetObject().Add<SequentialProcessingUI>();
}

}  // namespace DiceGame
