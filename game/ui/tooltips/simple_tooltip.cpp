#include "game/ui/tooltips/simple_tooltip.h"

#include "engine/widgets/control.h"
#include "engine/widgets/pointer.h"
#include "game/ui/tooltips/tooltip_input_helper.h"
#include "game/ui/tooltips/tooltip_manager.h"

namespace DiceGame {

using namespace Engine;

SimpleTooltip& AddTooltip(const Widget& widget, const std::string& text) {
  auto& tooltip = widget.GetObject().GetOrAdd<SimpleTooltip>();
  tooltip.SetTooltipText(text);
  return tooltip;
}

void SimpleTooltip::Created() {
  Get<Widget>()->SetPointerTarget(true);
  GameSettings::Instance().OnTooltipModeChanged.Subscribe(this, [this](bool) { ListenToPointer(); });
  ListenToPointer();
}

void SimpleTooltip::SetContent(const TooltipContent& newContent) {
  bool isNewType = content.type != newContent.type;
  content = newContent;
  if (isNewType) ListenToPointer();
  if (!IsShowing()) return;
  if (content.fill)
    Show();
  else
    Hide();
}

void SimpleTooltip::ListenToPointer() {
  Widget& widget = *Get<Widget>();
  widget.OnEnter.Unsubscribe(this);
  widget.OnExit.Unsubscribe(this);
  widget.OnClick.Unsubscribe(this);
  if (OpensOnClick()) return void(widget.OnClick.Subscribe(this, &SimpleTooltip::Toggle));
  // Who still rests where he clicked last hasn't asked about what has come there since, until he moves on it.
  widget.OnEnter.Subscribe(this, [this] {
    if (Pointer::Current().IsResting())
      Pointer::Current().OnMoved.SubscribeWhileActive(this, &SimpleTooltip::Show);
    else
      Show();
  });
  widget.OnExit.Subscribe(this, &SimpleTooltip::Leave);
  // Who presses a button knows what it does, and wants to see what it has done.
  if (Get<Control>())
    widget.OnClick.Subscribe(this, [this] {
      if (answersClicks)
        Show();
      else
        Hide();
    });
}

bool SimpleTooltip::OpensOnClick() const {
  return content.type == TooltipType::FaceInfo && TooltipInputHelper::UseClickForFaceTooltips();
}

void SimpleTooltip::Show() {
  Pointer::Current().OnMoved.Unsubscribe(this);
  isWanted = true;
  TooltipManager::Instance().Show(content, &GetObject(), delay);
}

void SimpleTooltip::Hide() {
  Pointer::Current().OnMoved.Unsubscribe(this);
  auto* manager = std::exchange(isWanted, false) ? TooltipManager::Find() : nullptr;
  if (manager) manager->HideTooltipOf(GetObject());
}

// A number in a row may have its own tooltip: beside it, the row's is back.
void SimpleTooltip::Leave() {
  Pointer::Current().OnMoved.Unsubscribe(this);
  for (Widget* around = Get<Widget>()->ParentWidget(); around; around = around->ParentWidget())
    if (auto* outer = around->Get<SimpleTooltip>();
        outer && outer->content.fill && !outer->OpensOnClick() && Pointer::Current().IsOver(*around)) {
      isWanted = false;
      return outer->Show();
    }
  Hide();
}

void SimpleTooltip::Toggle() {
  if (IsShowing())
    Hide();
  else
    Show();
}

// Another one may have taken its place meanwhile.
bool SimpleTooltip::IsShowing() const { return isWanted && TooltipManager::Instance().Explains(GetObject()); }

}  // namespace DiceGame
