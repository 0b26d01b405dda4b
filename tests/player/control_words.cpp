#include "engine/input/gamepad.h"
#include "engine/input/input.h"
#include "engine/widgets/canvas.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/label.h"
#include "engine/widgets/slider.h"
#include "engine/widgets/text_field.h"
#include "tests/engine/widgets/screen_texts.h"
#include "tests/player/words.h"

// Controls that take more than a click: what the hand does at the mouse and on the keys.
namespace DiceGame::Scenarios {

using namespace Engine;

namespace {

constexpr const char* Button = "<Mouse>/leftButton";

void Feed(Player& player, Engine::Feed feed) {
  Input::Current().Add(std::move(feed));
  player.Frame();
}

void DragFrom(Player& player, Vec2 from, Vec2 to) {
  Feed(player, {.position = from});
  Feed(player, {Feed::Kind::Press, Button, from});
  Feed(player, {.position = (from + to) / 2.0f});
  Feed(player, {.position = to});
  Feed(player, {Feed::Kind::Release, Button, to});
}

Vec2 CenterOf(const Widget& widget) { return widget.ToScreen((widget.LowerLeft() + widget.UpperRight()) / 2.0f); }

// A name within a longer text.
std::optional<Vec2> FindLink(const std::string& name) {
  for (const Interface::Item& item : Interface::Current().Items())
    if (auto* label = dynamic_cast<const Label*>(item.widget))
      if (const auto links = LinksOf(*label); links.contains(name)) return links.at(name);
  return std::nullopt;
}

const Setting setGamepad("gamepad", [](Player& player, const Json& isConnected) {
  player.World().Service<Gamepad>().SetConnected(isConnected.get<bool>());
});

const Step hover("hover", [](Player& player, const Json& named) -> std::string {
  const std::string text = named.get<std::string>();
  const Widget* widget = FindOnScreen(text);
  std::optional<Vec2> point = widget ? CenterOf(*widget) : FindLink(text);
  if (!point) return fmt::format("there is no \"{}\" on the screen", text);
  Feed(player, {.position = *point});
  return "";
});

// For each widget that the step names: finds it where the pointer can reach it.
using Use = std::function<std::string(Widget& widget, const Json& value)>;
std::string ForEach(const Json& named, const Use& use) {
  for (const auto& [name, value] : named.items()) {
    Widget* widget = FindOnScreen(name);
    if (!widget) return fmt::format("there is no \"{}\" on the screen", name);
    Widget* target = Interface::Current().TargetAt(CenterOf(*widget));
    for (Widget* above = target; above != widget; above = above->ParentWidget())
      if (!above) return fmt::format("\"{}\" is covered by {}", name, target ? target->GetObject().name : "nothing");
    if (std::string problem = use(*widget, value); !problem.empty()) return problem;
  }
  return "";
}

const Step slide("slide", [](Player& player, const Json& sliders) {
  return ForEach(sliders, [&player](Widget& widget, const Json& value) -> std::string {
    auto* slider = dynamic_cast<Slider*>(&widget);
    if (!slider || !slider->CanClick()) return widget.GetObject().name + " is no slider that can be moved";
    DragFrom(player, slider->PointFor(slider->Value()), slider->PointFor(value.get<float>()));
    return "";
  });
});

const Step drag("drag", [](Player& player, const Json& things) {
  return ForEach(things, [&player](Widget& widget, const Json& way) -> std::string {
    float scale = Interface::Current().ScreenSize().y / Canvas::Units.y;
    Vec2 from = CenterOf(widget);
    DragFrom(player, from, from + Vec2(way.at(0).get<float>(), way.at(1).get<float>()) * scale);
    return "";
  });
});

void TurnWheel(Player& player, const Widget& widget, float notches) {
  Feed(player, {.kind = Feed::Kind::Wheel, .position = CenterOf(widget), .notches = notches});
  // The rows glide to their new places.
  for (int frame = 0; frame < 12; ++frame) player.Frame();
}

const Step wheel("wheel", [](Player& player, const Json& things) {
  return ForEach(things, [&player](Widget& widget, const Json& notches) -> std::string {
    TurnWheel(player, widget, notches.get<float>());
    return "";
  });
});

const Step type("type", [](Player& player, const Json& text) -> std::string {
  if (!TextField::Focused()) return "no text field has the focus";
  Feed(player, {.kind = Feed::Kind::Text, .text = text.get<std::string>()});
  return "";
});

// Looks through the list as a player does, from the top.
const Step choose("choose", [](Player& player, const Json& lists) {
  return ForEach(lists, [&player](Widget& widget, const Json& option) -> std::string {
    if (std::string problem = ClickControl(widget.GetObject().name); !problem.empty()) return problem;
    player.Frame();
    Widget* rows = FindOnScreen("Rows of options");
    if (!rows) return "no list opens";
    std::string problem;
    for (float notches = 100; notches > -100; notches = std::min(notches, 0.0f) - 1) {
      TurnWheel(player, *rows, notches > 0 ? notches : -1);
      problem = ClickControl(option.get<std::string>());
      if (problem.empty()) return "";
    }
    return problem;
  });
});

}  // namespace

}  // namespace DiceGame::Scenarios
