/*
 * Builds rows of settings in a column, each with a title, a tooltip and a control. Every Add
 * method connects its control to a write and adds a reader that copies the present value back into
 * the widgets. The readers don't run when they are added, so a row shows its value only after
 * Refresh. The callbacks hold this object and the widgets by address, so the object must stay
 * where it is for as long as the controls can be used.
 */
#include "game/ui/settings/setting_rows.h"

#include "engine/base/numbers.h"
#include "engine/sprites/shapes.h"
#include "engine/widgets/build.h"
#include "game/presentation/sound_manager.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units.
constexpr float RowHeight = 68;
constexpr float ColorSize = 52;

// At the right end of a row, and beside what stands there already.
Place AtEnd(Vec2 size, float fromEnd = 0) { return Place::At({1, 0.5f}, {-fromEnd, 0}, size); }

Label& AddState(const Widget& row, float fromEnd) {
  return AddWidget<Label>(row, "State", AtEnd({220, RowHeight}, fromEnd), "",
                          TextStyle{.size = 28, .align = Align::Right}, Look::QuietText);
}

// The sprite is shared under its key, so all that changes the picture must be part of that key:
// here the color and whether it is chosen. The color is inset by 7 to leave room for the rim.
SpriteRef Swatch(Color color, bool isChosen) {
  return SharedSprite(fmt::format("swatch {} {}", KeyOf(color), isChosen), [=] {
    return Sprite([=](cairo_t* cairo, Vec2 size) {
      const Rect rect{0, 0, size.x, size.y};
      FillRounded(cairo, rect.Inset(7), 10, color);
      if (isChosen) StrokeRounded(cairo, rect, 15, 4, Look::Text);
    });
  });
}

}  // namespace

Widget& SettingRows::AddRow(const char* title, const char* tooltip) {
  // A line goes between rows, not above the first. This counts on each Add method adding its
  // reader after its call to AddRow.
  if (!readers.empty())
    AddWidget<Image>(column, "Line", Place{.size = {0, 2}}, Look::Divider()).SetPointerTarget(false);
  Widget& row = AddWidget(column, "Row", Place{.size = {0, RowHeight}});
  AddWidget<Label>(row, "Title", Place::Fill(), title, TextStyle{.size = 30});
  AddTooltip(row, tooltip);
  return row;
}

// Runs after the new value has been written, since Refresh reads it back. All rows are read again,
// because one setting may change what another shows.
void SettingRows::Changed() const {
  Play(&SoundManager::PlayDialogConfirmSound);
  Refresh();
}

void SettingRows::Refresh() const {
  for (const auto& read : readers) read();
}

void SettingRows::AddSwitch(const char* title, const char* tooltip, Preference<bool> preference, const char* onText,
                            const char* offText) {
  Widget& row = AddRow(title, tooltip);
  auto& toggle = AddWidget<Toggle>(row, title, AtEnd(Toggle::UsualSize));
  Label& state = AddState(row, Toggle::UsualSize.x + 24);
  toggle.OnChanged.Subscribe(&toggle, [this, write = preference.write](bool isOn) {
    write(isOn);
    Changed();
  });
  // The widgets are held by reference and the two texts as bare pointers, so those texts must live
  // as long as the rows do. String literals do.
  readers.push_back([=, &toggle, &state, read = preference.read] {
    const bool isOn = read();
    // Leaves a knob that is on its way alone.
    if (toggle.IsOn() != isOn) toggle.SetOn(isOn);
    state.SetText(isOn ? onText : offText);
  });
}

void SettingRows::AddVolume(const char* title, const char* tooltip, Preference<float> preference) {
  Widget& row = AddRow(title, tooltip);
  auto& slider = AddWidget<Slider>(row, title, AtEnd({380, 52}));
  Label& state = AddState(row, 380 + 24);
  // No sound: the change itself is heard.
  slider.OnChanged.Subscribe(&slider, [this, write = preference.write](float value) {
    write(value);
    Refresh();
  });
  // The value is read back instead of taken from the slider, so the label shows what was really
  // stored. A value of 0.35 gives "35%".
  readers.push_back([&slider, &state, read = preference.read] {
    slider.SetValue(read());
    state.SetText(fmt::format("{}%", Round(read() * 100)));
  });
}

void SettingRows::AddCycle(const char* title, const char* tooltip, std::function<std::string()> read,
                           std::function<void()> next) {
  Widget& row = AddRow(title, tooltip);
  Button& button = AddButton(row, title, AtEnd({210, 58}), Look::ButtonKind::Plain, "", 27);
  // The click only moves the value on. The new text comes from the reader, which Changed runs, so
  // next must have stored the value by the time it returns.
  button.OnClick.Subscribe(&button, [this, next = std::move(next)] {
    next();
    Changed();
  });
  readers.push_back([&button, read = std::move(read)] { button.SetText(read()); });
}

void SettingRows::AddColors(const char* title, const char* tooltip, std::span<const ColorChoiceData> colors,
                            Preference<int> preference) {
  Widget& row = AddRow(title, tooltip);
  std::vector<Button*> buttons;
  for (int index = 0; index < static_cast<int>(colors.size()); ++index) {
    // Counted from the right end, so that the first color stands furthest left. With three colors
    // the distances are 132, 66 and 0.
    const float fromEnd = static_cast<float>(colors.size() - 1 - index) * (ColorSize + 14);
    auto& button = AddWidget<Button>(row, colors[index].name, AtEnd(Vec2(ColorSize), fromEnd), nullptr);
    button.OnClick.Subscribe(&button, [this, index, write = preference.write] {
      write(index);
      Changed();
    });
    buttons.push_back(&button);
  }
  // The list of buttons is copied into the reader, as the local one is gone when this method
  // returns. An index outside the list leaves all colors without a rim.
  readers.push_back([=, read = preference.read] {
    for (int index = 0; index < static_cast<int>(buttons.size()); ++index)
      buttons[index]->SetSprite(Swatch(colors[index].highlightColor, index == read()));
  });
}

}  // namespace DiceGame
