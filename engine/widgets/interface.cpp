#include "engine/widgets/interface.h"

#include "engine/objects/world.h"
#include "engine/sprites/new_pictures.h"
#include "engine/widgets/canvas.h"
#include "engine/widgets/image.h"
#include "engine/widgets/painter.h"
#include "engine/widgets/pointer.h"

namespace Engine {
namespace {

// Pixels that shadows and long words may reach out of their widget.
constexpr float Overhang = 100;
// Seconds of a frame that may go into pictures seen for the first time.
constexpr double PictureTime = 0.003;
// Until all are there, the interface stands still, so that nobody sees half a page: for so many frames at most.
constexpr int Patience = 3;
// A window that becomes so many times larger or smaller at once isn't being dragged by its edge.
constexpr float LargeStep = 1.25f;
// Seconds without a new size until the window's edge has been let go.
constexpr double Rest = 0.15;

// A long list costs no more than what is seen of it.
bool IsScrolledAway(const Interface::Item& item) {
  if (!item.clip) return false;
  Vec4 place = VisiblePart(item.map, item.widget->LowerLeft(), item.widget->Size(), {});
  return place.y > item.clip->y + item.clip->w + Overhang || place.y + place.w < item.clip->y - Overhang;
}

// What one widget leaves of all below it. Its own ground dims them already: so a dark screen that makes way for another
// stays dark, and every picture on the way lies between the two.
float LightBelow(const Widget& widget, float opacity) {
  const auto* image = dynamic_cast<const Image*>(&widget);
  const float covered = image ? opacity * image->Tint().a : 0;
  return opacity < 1 ? (1 - opacity) / (1 - covered) : 0;
}

}  // namespace

Interface::Interface(World& world) {
  auto& pointer = world.Service<Pointer>();
  world.On(Phase::Layout, [this, &pointer] {
    SharpenAtRest();
    Layout();
    pointer.Refresh();
  });
}

Interface& Interface::Current() { return World::Current().Service<Interface>(); }

void Interface::SetScreenSize(Vec2 pixels) {
  if (pixels == screenSize || pixels.x <= 0 || pixels.y <= 0) return;
  const float before = Scale();
  screenSize = pixels;
  resizedAt = World::Current().SeenClock().now;
  const float step = Scale() / before;
  if (quads.empty() || std::max(step, 1 / step) > LargeStep) pictureScale = Scale();
  // What is still missing in the new shape is drawn at once.
  patience = 0;
  for (const Ref<Canvas>& canvas : canvases)
    if (canvas) canvas->LayoutChanged();
  Layout();
  OnResized.Raise();
}

float Interface::Scale() const { return std::min(screenSize.x / Canvas::Units.x, screenSize.y / Canvas::Units.y); }

void Interface::SharpenAtRest() {
  if (pictureScale == Scale() || World::Current().SeenClock().now < resizedAt + Rest) return;
  pictureScale = Scale();
  ++version;
}

void Interface::Layout() {
  // Rows and columns ask their children for sizes while they are laid out.
  if (isLayingOut) return;
  isLayingOut = true;
  while (!changed.empty()) {
    std::vector<std::pair<int, Widget*>> tops;
    for (const Ref<Widget>& widget : std::exchange(changed, {}))
      if (widget) tops.push_back(FindTop(*widget));
    // From the root down: a widget's place depends on its parent's size.
    std::stable_sort(tops.begin(), tops.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
    for (auto& [depth, widget] : tops)
      if (widget->isLayoutChanged) Place(*widget);
  }
  isLayingOut = false;
}

// A change can reach upwards: a longer text widens its button, which moves its neighbours in the row.
std::pair<int, Widget*> Interface::FindTop(Widget& changed) {
  Widget* top = &changed;
  top->isWaiting = false;
  top->isLayoutChanged = true;
  for (Widget* parent = top->ParentWidget(); parent; parent = top->ParentWidget()) {
    if (!top->IsArranged() && !parent->fitsWidth && !parent->fitsHeight) break;
    top = parent;
    top->isLayoutChanged = true;
  }
  int depth = 0;
  for (const Object* above = top->GetObject().Parent(); above; above = above->Parent()) ++depth;
  return {depth, top};
}

void Interface::Place(Widget& widget) {
  if (const Widget* parent = widget.ParentWidget()) return widget.PlaceIn(*parent);
  const float scale = Scale();
  widget.GetObject().SetLocalScale(Vec3(scale));
  widget.PlaceAt(Vec2(0), screenSize / scale);
  widget.MoveObject(screenSize / 2.0f);
}

const std::vector<Interface::Item>& Interface::Items() {
  Layout();
  if (itemsVersion == version) return items;
  itemsVersion = version;
  items.clear();
  std::erase_if(canvases, [](const Ref<Canvas>& canvas) { return !canvas; });
  for (const Ref<Canvas>& canvas : canvases)
    if (canvas->GetObject().IsActive()) Collect(*canvas, {nullptr, {}, 1, true, 0, {}});
  std::stable_sort(items.begin(), items.end(), [](const Item& a, const Item& b) { return a.order < b.order; });
  float light = 1;
  for (auto item = items.rbegin(); item != items.rend(); ++item) {
    const float own = item->opacity;
    item->opacity = own * light;
    if (item->widget->hidesOthers) light *= LightBelow(*item->widget, own);
  }
  return items;
}

void Interface::Collect(Widget& widget, Item above) {
  const Object& object = widget.GetObject();
  if (!object.IsSwitchedOn()) return;
  Item item = above;
  item.widget = &widget;
  item.map.toScreen = above.map.toScreen * object.ToParent();
  if (!above.widget) item.map.pixelsPerUnit = pictureScale;
  item.opacity *= widget.opacity * widget.StateOpacity();
  item.takesPointer &= widget.takesPointer;
  item.order = widget.order.value_or(above.order);
  if (widget.order) item.clip.reset();
  if (widget.IsEnabled()) items.push_back(item);

  if (widget.clips) item.clip = VisiblePart(item.map, widget.LowerLeft(), widget.Size(), item.clip);
  item.map.toScreen = glm::translate(item.map.toScreen, Vec3(widget.ContentOffset(), 0));
  for (const Object* child : object.Children())
    if (Widget* childWidget = child->Get<Widget>()) Collect(*childWidget, item);
}

const std::vector<Quad>& Interface::Quads() {
  const std::vector<Item>& shown = Items();
  if (quadsVersion == version) return quads;
  BeginNewPictures();
  std::vector<Quad> next;
  next.reserve(quads.size());
  for (const Item& item : shown) {
    Painter painter(next, item.map, item.opacity, item.clip);
    if (item.opacity > 0 && !IsScrolledAway(item)) item.widget->Draw(painter);
  }
  if (!FinishNewPictures(patience > 0 ? PictureTime : std::numeric_limits<double>::infinity())) {
    --patience;
    return quads;
  }
  patience = Patience;
  quadsVersion = version;
  quads = std::move(next);
  return quads;
}

bool Interface::Item::Shows(Vec2 screen) const {
  return !clip ||
         (screen.x >= clip->x && screen.y >= clip->y && screen.x < clip->x + clip->z && screen.y < clip->y + clip->w);
}

Widget* Interface::TargetAt(Vec2 screen) {
  const std::vector<Item>& shown = Items();
  for (auto item = shown.rbegin(); item != shown.rend(); ++item)
    if (item->takesPointer && item->widget->IsAlive() && item->widget->IsPointerTarget() && item->Shows(screen) &&
        item->widget->Takes(screen))
      return item->widget->isGlass ? nullptr : item->widget;
  return nullptr;
}

}  // namespace Engine
