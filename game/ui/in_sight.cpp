/*
 * Lists what can be seen on the screen, with a weight for how much it matters, and measures how
 * much of it an area would hide. InSight gathers the dice first and then the widgets from the
 * lowest order up, and forgets what a dense veil covers. Hidden adds up the overlaps of one area
 * with such a list, so that several places can be compared. A mark from KeepInSight replaces the
 * weight that a widget would have by its kind.
 */
#include "game/ui/in_sight.h"

#include "engine/drawing/camera.h"
#include "engine/widgets/control.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/label.h"
#include "game/dice/dice_roll_system.h"
#include "game/ui/screen_orders.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Fainter ones are on their way, or below a screen that stands before them.
constexpr float FaintestOpacity = 0.2f;
// From here on nobody reads what lies below a veil. The one around what the shark explains is thinner.
constexpr float ThinnestVeil = 0.6f;

// Needs at least one point. The points may come in any order, so a turned or mirrored thing still
// gets a proper box.
Area Around(const std::vector<Vec2>& points) {
  Area area{points[0], points[0]};
  for (Vec2 point : points) area = {glm::min(area.min, point), glm::max(area.max, point)};
  return area;
}

float Measure(const Area& area) {
  // Areas that don't meet have a common part with negative sides. Unless these are cut to 0, sides
  // of -2 and -3 would make an area of 6.
  const Vec2 size = glm::max(area.max - area.min, Vec2(0));
  return size.x * size.y;
}

Area Common(const Area& a, const Area& b) { return {glm::max(a.min, b.min), glm::min(a.max, b.max)}; }

bool IsPartOf(const Object* part, const Object* whole) {
  while (part && part != whole) part = part->Parent();
  // A thing counts as part of itself. If either of the two is null, the answer is no.
  return part;
}

std::vector<Neighbour> Dice(const Object* asking, float weight) {
  std::vector<Neighbour> dice;
  if (weight == 0 || !DiceRollSystem::Find()) return dice;
  for (const DiceInstanceData* die : DiceRollSystem::Instance().GetAllDiceData())
    if (const Object& object = die->GetObject(); object.IsActive() && &object != asking)
      dice.push_back({OnScreen(object), weight});
  return dice;
}

struct KeptInSight final : Component {
  Need need = Need::Now;
};

// 0 for what isn't seen, such as an empty box.
float WeightOf(const Interface::Item& item, const SightWeights& weights) {
  // The mark is asked first, so it counts even for an empty label or a faint picture.
  if (const auto* kept = item.widget->GetObject().Get<KeptInSight>())
    return kept->need == Need::Now ? weights.needed : weights.useful;
  if (const auto* label = dynamic_cast<const Label*>(item.widget)) return label->Text().empty() ? 0 : weights.text;
  const auto* image = dynamic_cast<const Image*>(item.widget);
  // Tint and opacity work together: 0.5 * 0.3 = 0.15 is too faint. A widget that is neither label
  // nor image, such as a mere container, weighs nothing.
  if (!image || image->Tint().a * item.opacity < FaintestOpacity) return 0;
  return dynamic_cast<const Control*>(image) ? weights.control : weights.picture;
}

// Letters rarely fill the whole width of their widget.
Area SeenPart(const Interface::Item& item) {
  const Widget& widget = *item.widget;
  const auto* label = dynamic_cast<const Label*>(&widget);
  const auto [lower, upper] = label ? label->LettersBox() : std::pair(widget.LowerLeft(), widget.UpperRight());
  const Area area = Around({widget.ToScreen(lower), widget.ToScreen(upper)});
  if (!item.clip) return area;
  // The clip holds a corner and a size, not two corners.
  const Vec2 corner(item.clip->x, item.clip->y);
  return Common(area, {corner, corner + Vec2(item.clip->z, item.clip->w)});
}

}  // namespace

// Marking a widget again changes its need and adds no second mark.
void KeepInSight(const Widget& widget, Need need) { widget.GetObject().GetOrAdd<KeptInSight>().need = need; }

Area OnScreen(const Object& thing) {
  if (auto* widget = thing.Get<Widget>())
    return Around({widget->ToScreen(widget->LowerLeft()), widget->ToScreen(widget->UpperRight())});
  // A thing in the world is taken as a cube of size 1 in its own space. Its eight corners are
  // projected, and the box around them is its area.
  auto* camera = World::Current().Find<Camera>();
  if (!camera) return {};
  std::vector<Vec2> corners;
  for (float x : {-0.5f, 0.5f})
    for (float y : {-0.5f, 0.5f})
      for (float z : {-0.5f, 0.5f}) corners.emplace_back(camera->WorldToScreen(thing.PointToWorld({x, y, z})));
  return Around(corners);
}

std::vector<Neighbour> InSight(const Object* asking, const SightWeights& weights) {
  const Area screen{Vec2(0), Interface::Current().ScreenSize()};
  std::vector<Neighbour> seen = Dice(asking, weights.die);
  for (const Interface::Item& item : Interface::Current().Items()) {
    // Relies on the items being sorted by order, as does the veil below: what was gathered before
    // it lies behind it.
    if (item.order >= ScreenOrder::Tooltips) break;
    if (item.opacity < FaintestOpacity) continue;
    const Area area = SeenPart(item);
    const auto* image = dynamic_cast<const Image*>(item.widget);
    // An image over 95% of the screen is a background and no neighbour. With a tint of 0.8 and an
    // opacity of 0.5 it comes to 0.4, less than 0.6, so what lies behind it still counts.
    if (image && Measure(Common(area, screen)) >= 0.95f * Measure(screen)) {
      if (image->Tint().a * item.opacity >= ThinnestVeil) seen.clear();
      continue;
    }
    const float weight = WeightOf(item, weights);
    const Object& thing = item.widget->GetObject();
    // Neither the asking thing's own parts nor what contains it may count, or it would be in its
    // own way.
    if (weight > 0 && Measure(area) > 0 && !IsPartOf(&thing, asking) && !IsPartOf(asking, &thing))
      seen.push_back({area, weight});
  }
  return seen;
}

float Hidden(const Area& area, const std::vector<Neighbour>& others) {
  float hidden = 0;
  // The smaller of the two areas is the measure, so a small thing that is fully covered counts
  // with its full weight. If 1000 of its 2000 units are covered by an area of 20000 and it weighs
  // 2, it adds 2 * 1000 / 2000 = 1. A common part above 0 also means that neither area is 0, so
  // the division holds.
  for (const auto& [other, weight] : others)
    if (const float common = Measure(Common(area, other)); common > 0)
      hidden += weight * common / std::min(Measure(area), Measure(other));
  return hidden;
}

}  // namespace DiceGame
