/*
 * Builds the panel of choices below a slot or a net and keeps it within the screen. OpenSlotMenu
 * fills the panel first and places it afterwards, since the place depends on the finished size,
 * and places it again whenever the interface is resized. A button only runs its choice's act;
 * closing the panel is left to whoever opened it.
 */
#include "game/ui/placement/slot_menu.h"

#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/widget_tweens.h"
#include "game/ui/in_sight.h"
#include "game/ui/main_button.h"
#include "game/ui/price_text.h"
#include "game/ui/screen_orders.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units from what the menu is about, and above the buttons at the lower edge.
constexpr float Gap = 5;
constexpr float Footer = 140;

// Reckons the panel's centre, hence the half sizes. With the screen's left edge at -960, a panel
// 400 wide can't have its centre left of -960 + 200 + 5 = -755, so one for a slot at -900 moves
// there. The panel must be narrower than the screen less both gaps, as std::clamp needs its limits
// in order.
Vec2 PlaceBelow(const Widget& subject, const Widget& screen, Vec2 size) {
  const Area area = OnScreen(subject.GetObject());
  const Vec2 left = screen.FromScreen(area.min), right = screen.FromScreen(area.max);
  const Vec2 half = size / 2.0f;
  const Vec2 least = screen.LowerLeft() + half + Vec2(Gap, Footer), most = screen.UpperRight() - half - Vec2(Gap);
  // Downwards the footer wins over the subject: a panel that would reach into it is raised, even
  // if it then covers part of the slot.
  return {std::clamp((left.x + right.x) / 2, least.x, most.x), std::max(left.y - Gap - half.y, least.y)};
}

}  // namespace

Widget& OpenSlotMenu(const Widget& screen, const Widget& subject, const std::string& message,
                     const std::vector<SlotChoice>& choices) {
  Image& panel = AddWidget<Image>(screen, "Slot menu", Place{}, Look::Panel(Look::QuietText));
  panel.SetLayout({.kind = Layout::Kind::Column, .spacing = 14, .padding = Insets::All(22), .align = {0.5f, 1}});
  panel.SetFitsContent(true, true);
  // Through a single panel the faces behind it could be seen.
  AddWidget<Image>(panel, "Ground", Place::Fill(), Look::Panel(Look::QuietText)).SetIgnoresLayout(true);
  // Beside its buttons it leads nowhere.
  panel.OnClick.Subscribe(&panel, [] {});
  // Also above slots that a tutorial points at.
  panel.SetOrder(ScreenOrder::Tutorial + 1);
  if (!message.empty())
    KeepInSight(AddWidget<Label>(panel, "Message", Place{}, message, TextStyle{.size = 28, .align = Align::Center}));
  Widget& row = AddWidget(panel, "Choices", Place{});
  row.SetLayout({.kind = Layout::Kind::Row, .spacing = 14});
  for (const SlotChoice& choice : choices) {
    Button& button = AddButton(row, choice.text, Place{.size = {0, 70}}, choice.kind, choice.text, 30);
    ShowWhetherAffordable(button, choice.kind, choice.isAffordable);
    // What can't be paid stays in the row with its tooltip, but doesn't react.
    button.SetReacts(choice.isAffordable);
    button.OnClick.Subscribe(&button, choice.act);
    KeepInSight(button);
    if (choice.kind == Look::ButtonKind::Brass) button.GetObject().Add<MainButton>();
    if (!choice.tooltip.empty()) AddTooltip(button, choice.tooltip);
  }
  // The subject is held as a Ref because a resize can come after it is gone. The panel then stays
  // where it is.
  const auto findPlace = [&panel, &screen, subject = Ref<const Widget>(&subject)] {
    if (subject) panel.SetAnchoredPosition(PlaceBelow(*subject, screen, panel.Size()));
  };
  findPlace();
  Interface::Current().OnResized.Subscribe(&panel, findPlace);
  // From here the panel only appears: it starts unseen at 85% of its size and is complete after
  // 0.15 seconds.
  panel.SetOpacity(0);
  panel.GetObject().SetLocalScale(Vec3(0.85f));
  FadeTo(panel, 1, 0.12f).InRealTime();
  ScaleTo(panel.GetObject(), Vec3(1), 0.15f).With(Ease::OutBack).InRealTime();
  return panel;
}

}  // namespace DiceGame
