#include "game/ui/tooltips/tooltip_manager.h"

#include "engine/input/input.h"
#include "engine/widgets/canvas.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/label.h"
#include "engine/widgets/pointer.h"
#include "game/presentation/sound_manager.h"
#include "game/ui/screen_orders.h"
#include "game/ui/tooltips/tooltip_view.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Seconds.
constexpr float HIDE_DELAY_TOLERANCE = 0.05f;
// For the way from a die to the names in its tooltip.
constexpr float TimeToEnter = 0.3f;
// Who comes no closer to a name for so long isn't on the way to it.
constexpr double TimeToTurn = 0.15;
constexpr float LINK_POLL_INTERVAL = 0.03f;
constexpr float HOVER_POLL_INTERVAL = 0.1f;
constexpr double MIN_VISIBLE_DURATION = 0.3;

// Whoever reads what a side of a die does is about to click one.
constexpr SightWeights ForDice{.text = 0.5f, .control = 6, .picture = 1, .die = 64, .useful = 1.4f, .needed = 14};
// The way to a hidden button may lead over the tooltip's links. A button's panel may be hidden.
constexpr SightWeights ForWidgets{.text = 0.6f, .control = 7, .picture = 0, .die = 18, .useful = 1.4f, .needed = 14};

std::vector<Neighbour> Around(const Object* subject) {
  return InSight(subject, subject && !subject->Get<Widget>() ? ForDice : ForWidgets);
}

}  // namespace

void TooltipManager::Created() {
  Interface::Current().OnResized.Subscribe(this, [this] {
    HideNewTooltipImmediate();
    HideSecond();
  });
}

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

void TooltipManager::Show(const TooltipContent& content, Object* subject, float delay) {
  if (!content.fill) return;
  if (tooltip && subject && subject->GetInParents<TooltipManager>())
    return ShowSecond(content, *subject, tooltip->GetObject());
  next.Stop();
  isLeaving = false;
  wanted = {content, subject, subject != nullptr};
  const bool isSameSubject = tooltip && subject && shown.subject == subject;
  if (isSameSubject && shown.content.type == content.type && shown.content.identifier == content.identifier) return;
  if (IsOnTheWayToName())
    next = StartRoutine(this, ReplaceOnceFree());
  else
    Replace(delay < 0 ? tooltipDelay : delay);
}

Routine TooltipManager::ReplaceOnceFree() {
  while (IsOnTheWayToName()) co_await RealSeconds(LINK_POLL_INTERVAL);
  Replace(0);
}

void TooltipManager::Replace(float delay) {
  const bool isSameSubject = tooltip && wanted.subject && shown.subject == wanted.subject;
  const bool isSameKind = tooltip && shown.content.type == wanted.content.type;
  if (isSameKind)
    tooltip->GetObject().Destroy();
  else if (tooltip)
    FadeAway(*tooltip);
  tooltip = nullptr;
  shown = {};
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
  shown = wanted;
  Vec2 pointer = Input::Current().PointerPosition();
  Area area = shown.subject ? OnScreen(*shown.subject) : Area{pointer, pointer};
  tooltip = &OpenTooltip(*Get<Canvas>(), shown.content, area, Around(shown.subject.Get()), isAnimated);
  tooltip->SetTakesPointer(std::ranges::any_of(tooltip->GetObject().GetAllInChildren<Label>(),
                                               [](const Label* label) { return label->HasLinks(); }));
  shownAt = World::Current().RealClock().now;
  nearest = 0;
  approachedAt = -1;
  if (isAnimated) Play(&SoundManager::PlayTooltipOpenSound);
}

void TooltipManager::ShowSecond(const TooltipContent& content, const Object& part, const Object& panel) {
  // From one name to the next there is nothing to wait for.
  const float delay = second ? 0 : tooltipDelay;
  HideSecond();
  explainedPart = &part;
  openingSecond = CallLaterInRealTime(this, delay, [this, content, beside = Ref<const Object>(&panel)] {
    if (!beside || !explainedPart) return;
    second = &OpenTooltip(*Get<Canvas>(), content, OnScreen(*beside), Around(beside.Get()), true);
    Play(&SoundManager::PlayTooltipOpenSound);
  });
}

void TooltipManager::HideSecond() {
  CancelCall(openingSecond);
  if (second) second->GetObject().Destroy();
  second = nullptr;
  explainedPart = nullptr;
}

void TooltipManager::HideTooltipOf(const Object& thing) {
  if (explainedPart == &thing) return HideSecond();
  if (Explains(thing)) HideNewTooltip();
}

void TooltipManager::HideNewTooltip() {
  if (!tooltip) return HideNewTooltipImmediate();
  if (std::exchange(isLeaving, true)) return;
  next.Stop();
  next = StartRoutine(this, Leave());
}

Routine TooltipManager::Leave() {
  if (!IsPointerOver()) co_await RealSeconds(CanBeEntered() ? TimeToEnter : HIDE_DELAY_TOLERANCE);
  bool isYoung = World::Current().RealClock().now - shownAt < MIN_VISIBLE_DURATION;
  if (isYoung) co_await RealSeconds(HOVER_POLL_INTERVAL);
  while (CanBeEntered() && (IsPointerOver() || IsOnTheWayToName())) co_await RealSeconds(HOVER_POLL_INTERVAL);
  HideNewTooltipImmediate();
}

void TooltipManager::HideNewTooltipImmediate() {
  next.Stop();
  isLeaving = false;
  if (tooltip) tooltip->GetObject().Destroy();
  tooltip = nullptr;
  wanted = shown = {};
}

bool TooltipManager::IsPointerOver() const { return tooltip && tooltip->Contains(Input::Current().PointerPosition()); }

// On a name, or coming closer to one until a moment ago. Who turns away or stops means what lies below.
bool TooltipManager::IsOnTheWayToName() {
  if (!CanBeEntered()) return false;
  float distance = std::numeric_limits<float>::infinity();
  for (const Label* label : tooltip->GetObject().GetAllInChildren<Label>())
    distance = std::min(distance, label->DistanceToLink(Input::Current().PointerPosition()));
  const double now = World::Current().RealClock().now;
  if (distance < nearest) approachedAt = now;
  const bool isOnTheWay = Pointer::Current().IsOver(*tooltip) || now < approachedAt + TimeToTurn;
  nearest = isOnTheWay ? std::min(nearest, distance) : distance;
  return isOnTheWay;
}

void TooltipManager::LateFrame() {
  // The panel around the part may have been destroyed, and nothing destroyed can ask for anything.
  if (second && !(explainedPart && explainedPart->IsActive())) HideSecond();
  if (wanted.IsOver() || shown.IsOver()) return HideNewTooltipImmediate();
  // Remembers how the pointer moves.
  IsOnTheWayToName();
}

}  // namespace DiceGame
