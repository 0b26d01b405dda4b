#include "game/ui/tooltips/tooltip_view.h"

#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/ui/solid_panel.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units.
constexpr float GapToSubject = 10;
constexpr float GapToEdge = 10;
constexpr float MostDistance = 400;
// A tooltip rather goes so far away than that it hides something of weight 1.
constexpr float WayWorthHiding = 200;
// Beside its subject, a tooltip moves along so many units rather than one away from it.
constexpr float WayAlong = 8;
constexpr float SlideDistance = 12;
constexpr float ArrivalSeconds = 0.15f;
constexpr float FadeSeconds = 0.1f;
constexpr float FirstScale = 0.93f;

}  // namespace

TooltipPlace PlaceBeside(const Area& subject, Vec2 size, const Area& room, const std::vector<Neighbour>& others) {
  Vec2 half = size / 2.0f;
  Area allowed{room.min + half + GapToEdge, room.max - half - GapToEdge};
  // In a window that is too small, the upper left corner stays in sight.
  auto inside = [&](Vec2 center) {
    return Vec2(std::max(std::min(center.x, allowed.max.x), allowed.min.x),
                std::min(std::max(center.y, allowed.min.y), allowed.max.y));
  };
  Vec2 middle = (subject.min + subject.max) / 2.0f;
  Vec2 touching = (subject.max - subject.min) / 2.0f + half;
  Vec2 reach = touching + GapToSubject;
  constexpr Vec2 Above{0, 1};
  TooltipPlace best{inside(middle + Above * reach), Above};
  float least = std::numeric_limits<float>::infinity();
  // In the middle of a side, along it and past its corners, and further away where there is more room.
  for (float distance = 0; distance <= MostDistance; distance += MostDistance / 16)
    for (float shift = -2; shift <= 2; shift += 0.125f)
      for (Vec2 direction : {Above, Vec2(0, -1), Vec2(1, 0), Vec2(-1, 0)}) {
        const Vec2 along = Vec2(1) - glm::abs(direction);
        const Vec2 nearby = middle + direction * reach;
        const Vec2 wanted = nearby + direction * distance + shift * along * reach;
        const Vec2 center = inside(wanted);
        // Moving along the subject's side is fine, moving onto it isn't.
        if (glm::dot(center - wanted, direction) != 0) continue;
        const float gap = glm::length(glm::max(Vec2(0), glm::abs(center - middle) - touching));
        float cost = (gap + glm::distance(center, inside(nearby)) / WayAlong) / WayWorthHiding;
        if (cost >= least) continue;
        cost += Hidden({center - half, center + half}, others);
        if (cost < least) best = {center, direction};
        least = std::min(least, cost);
      }
  return best;
}

Widget& OpenTooltip(const Widget& canvas, const TooltipContent& content, const Area& subject,
                    const std::vector<Neighbour>& others, bool isAnimated) {
  Image& panel = AddWidget<Image>(canvas, "Tooltip", Place{}, Look::Panel(content.edge));
  panel.SetTakesPointer(false);
  panel.SetLayout({.kind = Layout::Kind::Column, .spacing = 12, .padding = {24, 24, 18, 20}});
  panel.SetFitsContent(true, true);
  MakeSolid(panel, content.edge);
  content.fill(panel);
  // Only what explains itself, such as a name of a face, takes the pointer: everything else lets it through to what
  // lies below.
  for (Image* image : panel.GetObject().GetAllInChildren<Image>())
    image->SetPointerTarget(image->Get<SimpleTooltip>() != nullptr);

  auto onCanvas = [&](const Area& area) { return Area{canvas.FromScreen(area.min), canvas.FromScreen(area.max)}; };
  std::vector<Neighbour> othersOnCanvas;
  for (const auto& [other, weight] : others) othersOnCanvas.push_back({onCanvas(other), weight});
  Area room{canvas.LowerLeft(), canvas.UpperRight()};
  TooltipPlace place = PlaceBeside(onCanvas(subject), panel.Size(), room, othersOnCanvas);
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
  tooltip.SetTakesPointer(false);
  FadeTo(tooltip, 0, FadeSeconds).With(Ease::InQuad).InRealTime().OnComplete([&tooltip] {
    tooltip.GetObject().Destroy();
  });
}

}  // namespace DiceGame
