#pragma once

#include <vector>

#include "engine/drawing/quad.h"
#include "engine/sprites/screen_map.h"
#include "engine/widgets/widget.h"

namespace Engine {

class Canvas;
class World;

// All widgets on the screen: lays them out, draws them and knows which one lies on top. While nothing changes it does
// nothing, and without a window nothing is ever drawn.
class Interface : public Living {
 public:
  explicit Interface(World& world);
  static Interface& Current();

  // In pixels. Canvases grow and shrink with it.
  void SetScreenSize(Vec2 pixels);
  Vec2 ScreenSize() const { return screenSize; }
  // All widgets stand in their new places. For whoever has put something beside them.
  Event<> OnResized;

  // Puts all widgets into place at once.
  void Layout();

  // The whole interface, lowest first.
  const std::vector<Quad>& Quads();

  // A widget as it is seen: with what its parents add.
  struct Item {
    Widget* widget;
    ScreenMap map;
    float opacity;
    bool takesPointer;
    int order;
    // What the widgets around it leave of the screen: x, y, width, height.
    std::optional<Vec4> clip;

    bool Shows(Vec2 screen) const;
  };
  // In drawing order.
  const std::vector<Item>& Items();
  // The topmost widget that takes the pointer there, or nothing.
  Widget* TargetAt(Vec2 screen);

  // Rises with every visible change.
  unsigned Version() const { return version; }

 private:
  friend class Widget;
  friend class Canvas;

  // Pixels for each unit of a canvas.
  float Scale() const;
  void SharpenAtRest();
  std::pair<int, Widget*> FindTop(Widget& changed);
  void Place(Widget& widget);
  void Collect(Widget& widget, Item above);

  Vec2 screenSize{1920, 1080};
  // The scale that pictures are drawn for. While the window's edge is dragged they are only stretched.
  float pictureScale = 1;
  // When the window last changed its size, on the seen clock.
  double resizedAt = 0;
  std::vector<Ref<Canvas>> canvases;
  std::vector<Ref<Widget>> changed;
  bool isLayingOut = false;
  // For how many frames it may wait for new pictures. Where everything is new, they come at once.
  int patience = 0;
  unsigned version = 1;
  unsigned itemsVersion = 0;
  unsigned quadsVersion = 0;
  std::vector<Item> items;
  std::vector<Quad> quads;
};

}  // namespace Engine
