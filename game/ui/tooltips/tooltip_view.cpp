#include "game/ui/tooltips/tooltip_view.h"

#include "engine/drawing/camera.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units.
constexpr float GapToSubject = 10;
constexpr float GapToEdge = 10;
constexpr float SlideDistance = 12;
constexpr float ArrivalSeconds = 0.15f;
constexpr float FadeSeconds = 0.1f;
constexpr float FirstScale = 0.93f;

Area Around(const std::vector<Vec2>& points) {
  Area area{points[0], points[0]};
  for (Vec2 point : points) area = {glm::min(area.min, point), glm::max(area.max, point)};
  return area;
}

}  // namespace

Area OnScreen(const Object& thing) {
  if (auto* widget = thing.Get<Widget>())
    return Around({widget->ToScreen(widget->LowerLeft()), widget->ToScreen(widget->UpperRight())});
  auto* camera = World::Current().Find<Camera>();
  if (!camera) return {};
  std::vector<Vec2> corners;
  for (float x : {-0.5f, 0.5f})
    for (float y : {-0.5f, 0.5f})
      for (float z : {-0.5f, 0.5f}) corners.emplace_back(camera->WorldToScreen(thing.PointToWorld({x, y, z})));
  return Around(corners);
}

TooltipPlace PlaceBeside(const Area& subject, Vec2 size, const Area& room) {
  Vec2 half = size / 2.0f;
  Area allowed{room.min + half + GapToEdge, room.max - half - GapToEdge};
  // In a window that is too small, the upper left corner stays in sight.
  auto inside = [&](Vec2 center) {
    return Vec2(std::max(std::min(center.x, allowed.max.x), allowed.min.x),
                std::min(std::max(center.y, allowed.min.y), allowed.max.y));
  };
  Vec2 middle = (subject.min + subject.max) / 2.0f;
  Vec2 reach = (subject.max - subject.min) / 2.0f + half + GapToSubject;
  constexpr Vec2 Above{0, 1};
  for (Vec2 direction : {Above, Vec2(0, -1), Vec2(1, 0), Vec2(-1, 0)}) {
    Vec2 wanted = middle + direction * reach;
    Vec2 center = inside(wanted);
    // Moving along the subject's side is fine, moving onto it isn't.
    if (glm::dot(center - wanted, direction) == 0) return {center, direction};
  }
  return {inside(middle + Above * reach), Above};
}

Widget& OpenTooltip(const Widget& canvas, const TooltipContent& content, const Area& subject, bool isAnimated) {
  Image& panel = AddWidget<Image>(canvas, "Tooltip", Place{}, Look::Panel(content.edge));
  panel.SetTakesPointer(false);
  panel.SetLayout({.kind = Layout::Kind::Column, .spacing = 12, .padding = {24, 24, 18, 20}});
  panel.SetFitsContent(true, true);
  content.fill(panel);

  Area onCanvas{canvas.FromScreen(subject.min), canvas.FromScreen(subject.max)};
  TooltipPlace place = PlaceBeside(onCanvas, panel.Size(), {canvas.LowerLeft(), canvas.UpperRight()});
  panel.SetAnchoredPosition(place.center);
  if (!isAnimated) return panel;

  panel.SetOpacity(0);
  panel.SetAnchoredPosition(place.center - place.direction * SlideDistance);
  panel.GetObject().SetLocalScale(Vec3(FirstScale));
  FadeTo(panel, 1, ArrivalSeconds).InRealTime();
  SlideTo(panel, place.center, ArrivalSeconds).InRealTime();
  ScaleTo(panel.GetObject(), Vec3(1), ArrivalSeconds).With(Ease::OutBack).InRealTime();
  return panel;
}

void FadeAway(Widget& tooltip) {
  KillTweens(&tooltip);
  FadeTo(tooltip, 0, FadeSeconds).With(Ease::InQuad).InRealTime().OnComplete([&tooltip] {
    tooltip.GetObject().Destroy();
  });
}

}  // namespace DiceGame
