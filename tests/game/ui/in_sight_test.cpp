/*
 * Measures how much a strip would cover, with weights for text, controls, pictures and needed
 * widgets. HiddenBetween asks InSight on behalf of one widget and lets Hidden add up what lies in
 * the strip from 500 to 600. Partly covered things count by their covered share.
 */
#include "game/ui/in_sight.h"

#include <gtest/gtest.h>

#include "engine/widgets/build.h"

namespace DiceGame {
namespace {

using namespace Engine;

struct InSightTest : testing::Test {
  World world;
  Canvas& canvas = AddCanvas("Canvas");
  Widget& asking = AddWidget(canvas, "Asking", Place::At({0, 0}, {0, 0}, {10, 10}));

  // Of a strip that is 100 high.
  float HiddenBetween(float left, float right) {
    return Hidden({{left, 500}, {right, 600}},
                  InSight(&asking.GetObject(), {.text = 1, .control = 2, .picture = 0, .needed = 5}));
  }
};

TEST_F(InSightTest, CountsWhatIsReadOrUsedAndNoEmptyBoxes) {
  AddWidget<Label>(canvas, "Text", Place::At({0, 0}, {100, 500}, {800, 100}), "Short");
  AddWidget<Label>(canvas, "Nothing", Place::At({0, 0}, {1000, 500}, {100, 100}), "");
  AddWidget(canvas, "Box", Place::At({0, 0}, {1100, 500}, {100, 100}));
  AddWidget<Image>(canvas, "Panel", Place::At({0, 0}, {1200, 500}, {100, 100}));
  AddButton(canvas, "Button", Place::At({0, 0}, {1400, 500}, {100, 100}), Look::ButtonKind::Plain, "");
  EXPECT_FLOAT_EQ(HiddenBetween(100, 300), 1);
  // The label's box reaches to 900, but its short text ends before 300, so nothing of it counts
  // here. Nor do the empty label, the bare box or the panel with its weight of 0.
  EXPECT_EQ(HiddenBetween(300, 1400), 0);
  EXPECT_FLOAT_EQ(HiddenBetween(1350, 1550), 2);
  // Half of the button is covered, and half of 2 is 1.
  EXPECT_FLOAT_EQ(HiddenBetween(1450, 1550), 1);
  KeepInSight(AddWidget(canvas, "Sum", Place::At({0, 0}, {1700, 500}, {100, 100})));
  EXPECT_FLOAT_EQ(HiddenBetween(1700, 1800), 5);
}

TEST_F(InSightTest, CountsNothingFaintNorBelowAVeilNorAroundWhoAsks) {
  Image& panel = AddWidget<Image>(canvas, "Panel", Place::At({0, 0}, {100, 500}, {200, 100}));
  const Button& button = AddButton(panel, "Button", Place::Fill(), Look::ButtonKind::Plain, "");
  EXPECT_FLOAT_EQ(HiddenBetween(100, 300), 2);
  panel.SetOpacity(0.1f);
  EXPECT_EQ(HiddenBetween(100, 300), 0);
  panel.SetOpacity(1);
  // As a child of the button the asking widget lies inside it, and what surrounds the asker isn't
  // counted.
  asking.GetObject().SetParent(&button.GetObject());
  EXPECT_EQ(HiddenBetween(100, 300), 0);
  asking.GetObject().SetParent(&canvas.GetObject());
  EXPECT_FLOAT_EQ(HiddenBetween(100, 300), 2);
  AddWidget<Image>(canvas, "Veil", Place::Fill(), nullptr, Color{0, 0, 0, 0.8f});
  EXPECT_EQ(HiddenBetween(100, 300), 0);
  // Added last, this button lies above the veil and counts 2, while the one below still counts
  // nothing.
  AddButton(canvas, "Lifted", Place::At({0, 0}, {100, 500}, {200, 100}), Look::ButtonKind::Plain, "");
  EXPECT_FLOAT_EQ(HiddenBetween(100, 300), 2);
}

}  // namespace
}  // namespace DiceGame
