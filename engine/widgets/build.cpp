/*
 * Creates ready-made widgets and returns references for further changes. The callback given to
 * World::Create adds the component, places it and hangs a label below it. A local pointer carries
 * the result out, so the callback must have run before Create returns. Buttons and drop-downs
 * later find that label through their children.
 */
#include "engine/widgets/build.h"

#include "engine/widgets/drop_down.h"

namespace Engine {

Canvas& AddCanvas(std::string name, int order) {
  Canvas* canvas = nullptr;
  World::Current().Create(std::move(name), nullptr, [&](Object& object) { canvas = &object.Add<Canvas>(order); });
  return *canvas;
}

Button& AddButton(const Widget& parent, std::string name, const Place& place, Look::ButtonKind kind, std::string text,
                  float textSize) {
  Button* button = nullptr;
  World::Current().Create(std::move(name), &parent.GetObject(), [&](Object& object) {
    button = &object.Add<Button>(kind);
    button->SetPlace(place);
    // A width of 0 means "fit the text" only where both anchors share one x. With anchors at 0 and
    // 1, it means as wide as the parent.
    button->SetFitsContent(place.size.x == 0 && place.anchorMin.x == place.anchorMax.x, false);
    TextStyle style{.font = Font::Display, .size = textSize, .align = Align::Center};
    AddWidget<Label>(*button, "Text", Place::Fill({.bottom = Look::ButtonHeight}), std::move(text), style,
                     Look::TextOn(kind));
  });
  return *button;
}

Button& AddArrowButton(const Widget& parent, std::string name, const Place& place, std::string arrow, float arrowSize) {
  Button& button = AddButton(parent, std::move(name), place, Look::ButtonKind::Plain, std::move(arrow), arrowSize);
  // The label's area ends ButtonHeight above the lower edge, so its middle lies half of that
  // higher. An arrow of size 50 rises another 4.5 units.
  button.GetObject().GetInChildren<Label>(true)->SetAnchoredPosition({0, Look::ButtonHeight / 2 + 0.09f * arrowSize});
  return button;
}

// Darker, it would hide where the bar ends; lighter, nobody could read the figures on a full one.
constexpr Color BarTextShade{0, 0, 0, 0.42f};

Label& AddBarText(const Widget& track, std::string text, float textSize) {
  Image& ground = AddWidget<Image>(track, "Ground", Place::At({0.5f, 0.5f}, {0, 0}, {0, 1.3f * textSize}),
                                   Look::BarFill(), BarTextShade);
  ground.SetLayout(
      {.kind = Layout::Kind::Row, .spacing = 10, .padding = {.left = 16, .right = 16}, .align = {0, 0.5f}});
  // The place gives a width of 0; the row supplies it. Text 100 units wide makes a ground of 132
  // with the padding, and it follows when the text changes.
  ground.SetFitsContent(true, false);
  auto& label = AddWidget<Label>(ground, "Progress", Place::Fill(), std::move(text),
                                 TextStyle{.font = Font::Display, .size = textSize, .align = Align::Center});
  label.SetShadow(0.08f * textSize);
  return label;
}

DropDown& AddDropDown(const Widget& parent, std::string name, const Place& place, std::vector<std::string> options) {
  DropDown* dropDown = nullptr;
  World::Current().Create(std::move(name), &parent.GetObject(), [&](Object& object) {
    dropDown = &object.Add<DropDown>(std::move(options));
    dropDown->SetPlace(place);
    // The arrow takes up 26 + 22 = 48 units at the right edge, so 60 leaves 12 between it and the
    // text.
    Insets margin{.left = 24, .right = 60, .bottom = Look::ButtonHeight};
    AddWidget<Label>(*dropDown, "Text", Place::Fill(margin), "", TextStyle{.size = 30}).SetShrinks(true);
  });
  // Must come after the label is added: Choose writes through SetText, which does nothing without
  // one. With no options this leaves -1 and an empty text.
  dropDown->Choose(0);
  return *dropDown;
}

}  // namespace Engine
