#include "game/ui/placement/dice_net_ui.h"

#include "engine/widgets/build.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Parts of a slot's width: between two slots, and to the panel's edge.
constexpr float Gap = 0.1f;
constexpr float Margin = 0.28f;
constexpr float TitleHeight = 58;

// Columns from the left and rows from the top, by side index. The side that lies up is in the middle of the cross; the
// far one is above it, the near one below, and under that the one that lies on the table.
constexpr std::array<Vec2, DICE_SIDE_COUNT> Cells{{{1, 1}, {1, 3}, {0, 1}, {2, 1}, {1, 0}, {1, 2}}};

constexpr float Width = 3 + 2 * Gap + 2 * Margin;
constexpr float Height = 4 + 3 * Gap + Margin;

}  // namespace

Vec2 DiceNetUI::SizeFor(float slotSize) { return {Width * slotSize, Height * slotSize + TitleHeight}; }

float DiceNetUI::SlotSizeFor(Vec2 room) { return std::min(room.x / Width, (room.y - TitleHeight) / Height); }

void DiceNetUI::Created() {
  const Widget& panel = *Get<Widget>();
  AddWidget<Label>(panel, "Title", Place::Top(6, TitleHeight - 6), fmt::format("Die {}", die.GetDiceId()),
                   TextStyle{.font = Font::Display, .size = 32, .align = Align::Center});
  const int number = die.GetDiceId() - 1;
  for (int side = 0; side < DICE_SIDE_COUNT; ++side) {
    const Place place{{0, 1}, {0, 1}, {0.5f, 0.5f}, CellCenter(Cells[side]), Vec2(slotSize)};
    faceSlots.push_back(
        &AddWidget<FaceSlotUI>(panel, fmt::format("Slot {}.{}", number, side), place, DiceSide{&die, side}));
  }
}

// From the panel's upper left corner.
Vec2 DiceNetUI::CellCenter(Vec2 cell) const {
  const Vec2 way = (Vec2(0.5f) + cell * (1 + Gap)) * slotSize;
  return {Margin * slotSize + way.x, -TitleHeight - way.y};
}

Vec2 DiceNetUI::PlaceOfDie() const {
  const Widget& panel = *Get<Widget>();
  return panel.ToScreen({0, panel.LowerLeft().y - RoomForDie / 2});
}

void DiceNetUI::RefreshDisplay() {
  for (FaceSlotUI* slot : faceSlots) slot->RefreshDisplay();
}

}  // namespace DiceGame
