#include "game/ui/tooltips/tooltip_manager.h"

#include "engine/input/input.h"
#include "engine/widgets/canvas.h"
#include "engine/widgets/control.h"
#include "engine/widgets/label.h"
#include "game/presentation/sound_manager.h"
#include "game/ui/screen_orders.h"
#include "game/ui/tooltips/simple_tooltip.h"
#include "game/ui/tooltips/tooltip_view.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Seconds.
constexpr float HIDE_DELAY_TOLERANCE = 0.05f;
// For the way from a die to the names in its tooltip.
constexpr float TimeToEnter = 0.3f;
constexpr float HOVER_POLL_INTERVAL = 0.1f;
constexpr double MIN_VISIBLE_DURATION = 0.3;

// What the player may want to compare with the subject: the other dice, and the controls beside it and its parents.
std::vector<Area> Around(const Object* subject) {
  std::vector<Area> areas;
  for (auto* dice : World::Current().FindAll<DiceInstanceData>())
    if (&dice->GetObject() != subject) areas.push_back(OnScreen(dice->GetObject()));
  // On the way from a die to a button no tooltip should be in the way, and what explains itself, like the debt, is
  // worth more than a glimpse of another die.
  if (subject && !subject->Get<Widget>()) {
    for (auto* control : World::Current().FindAll<Control>()) areas.push_back(OnScreen(control->GetObject()));
    for (auto* explained : World::Current().FindAll<SimpleTooltip>())
      areas.insert(areas.end(), 2, OnScreen(explained->GetObject()));
  }
  for (; subject && subject->Parent() && subject->Get<Widget>(); subject = subject->Parent())
    for (const Object* other : subject->Parent()->Children())
      // A hidden button is worse than a hidden text or two: the way to it may lead over the tooltip's links.
      if (other != subject && other->IsActive() && other->Get<Widget>())
        areas.insert(areas.end(), other->Get<Control>() ? 3 : 1, OnScreen(*other));
  return areas;
}

}  // namespace

TooltipManager& TooltipManager::Instance() {
  World& world = World::Current();
  if (!Find() && !world.IsQuitting())
    world.Create("Tooltips", nullptr, [](Object& object) {
      object.Add<Canvas>(ScreenOrder::Tooltips);
      object.Add<TooltipManager>();
      object.Survive();
    });
  return Single::Instance();
}

void TooltipManager::Show(const TooltipContent& newContent, Object* newSubject, float delay) {
  if (!newContent.fill) return;
  next.Stop();
  isLeaving = false;
  bool isSameSubject = tooltip && newSubject && subject == newSubject;
  bool isSameKind = tooltip && content.type == newContent.type;
  if (isSameSubject && isSameKind && content.identifier == newContent.identifier) return;

  if (isSameKind)
    tooltip->GetObject().Destroy();
  else if (tooltip)
    FadeAway(*tooltip);
  tooltip = nullptr;
  content = newContent;
  subject = newSubject;
  hasSubject = newSubject;
  if (delay < 0) delay = tooltipDelay;
  if (isSameKind || delay == 0)
    Open(!isSameSubject);
  else
    next = StartRoutine(this, OpenAfter(delay));
}

Routine TooltipManager::OpenAfter(float seconds) {
  co_await RealSeconds(seconds);
  Open(true);
}

void TooltipManager::Open(bool isAnimated) {
  Vec2 pointer = Input::Current().PointerPosition();
  Area area = subject ? OnScreen(*subject) : Area{pointer, pointer};
  tooltip = &OpenTooltip(*Get<Canvas>(), content, area, Around(subject.Get()), isAnimated);
  tooltip->SetTakesPointer(std::ranges::any_of(tooltip->GetObject().GetAllInChildren<Label>(),
                                               [](const Label* label) { return label->HasLinks(); }));
  shownAt = World::Current().RealClock().now;
  if (auto* sounds = SoundManager::Find(); sounds && isAnimated) sounds->PlayTooltipOpenSound();
}

void TooltipManager::HideNewTooltip() {
  if (!tooltip) return HideNewTooltipImmediate();
  if (!std::exchange(isLeaving, true)) next = StartRoutine(this, Leave());
}

Routine TooltipManager::Leave() {
  if (!IsPointerOver()) co_await RealSeconds(CanBeEntered() ? TimeToEnter : HIDE_DELAY_TOLERANCE);
  bool isYoung = World::Current().RealClock().now - shownAt < MIN_VISIBLE_DURATION;
  if (isYoung) co_await RealSeconds(HOVER_POLL_INTERVAL);
  while (IsPointerOver()) co_await RealSeconds(HOVER_POLL_INTERVAL);
  HideNewTooltipImmediate();
}

void TooltipManager::HideNewTooltipImmediate() {
  next.Stop();
  isLeaving = false;
  if (tooltip) tooltip->GetObject().Destroy();
  tooltip = nullptr;
  subject = nullptr;
  hasSubject = false;
}

bool TooltipManager::IsPointerOver() const { return tooltip && tooltip->Contains(Input::Current().PointerPosition()); }

void TooltipManager::LateFrame() {
  if (hasSubject && !(subject && subject->IsActive())) HideNewTooltipImmediate();
}

}  // namespace DiceGame
