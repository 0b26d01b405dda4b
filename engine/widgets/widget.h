#pragma once

#include <optional>

#include "engine/objects/event.h"
#include "engine/objects/object.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/place.h"

namespace Engine {

class Interface;
class Painter;
class Pointer;

// What a held pointer does, in pixels of the screen. It goes on outside the widget, until the pointer is let go. To
// drop a widget onto others, let it follow the pointer with SetTakesPointer(false): Pointer::IsOver then tells what is
// below.
struct Drag {
  enum class Moment { Start, Move, End };
  Moment moment;
  Vec2 from;
  Vec2 at;
};
// When a widget is dragged: a slider at once, others after a few pixels, so that a click stays a click.
enum class Grip { None, AfterSomeWay, AtOnce };

// A rectangle of the interface. Its object's children lie in it, later ones above earlier ones. Every widget is also a
// group: its opacity and its switches hold for all that is below it.
//
// Changes of place and size take effect when somebody asks for a size or a point, at the latest before the next frame
// is drawn. Whoever reads the object's own position calls Interface::Layout() first.
class Widget : public Component {
 public:
  Widget();

  // Place and size.
  const Place& GetPlace() const { return place; }
  void SetPlace(const Place& newPlace);
  // From the anchors to the pivot. The object's local position counts from the parent's pivot instead.
  Vec2 AnchoredPosition() const;
  void SetAnchoredPosition(Vec2 position);
  Vec2 Size() const;
  void SetSize(Vec2 newSize);
  // Corners in the widget's own units, counted from its pivot.
  Vec2 LowerLeft() const { return -place.pivot * Size(); }
  Vec2 UpperRight() const { return (Vec2(1) - place.pivot) * Size(); }

  // Children in rows, columns or grids.
  void SetLayout(const Layout& newLayout);
  const Layout& GetLayout() const { return layout; }
  // The widget takes the size that its text or its children need.
  void SetFitsContent(bool width, bool height);
  // What a row, column or grid around it should give; 0 leaves it to the content.
  void SetPreferredSize(Vec2 preferred);
  Vec2 PreferredSize(float width = 0) const;
  // Stands where its place says, although its neighbours are arranged.
  void SetIgnoresLayout(bool ignores);
  bool IgnoresLayout() const { return ignoresLayout; }
  // Takes the room that its neighbours in a row or column leave.
  void SetIsFlexible(bool flexible);
  bool IsFlexible() const { return isFlexible; }

  // The group.
  float Opacity() const { return opacity; }
  void SetOpacity(float newOpacity);
  // Whether buttons here and below react.
  bool Reacts() const { return reacts; }
  void SetReacts(bool newReacts);
  bool ReactsWithParents() const;
  // Whether anything here and below takes the pointer.
  bool TakesPointer() const { return takesPointer; }
  void SetTakesPointer(bool takes);
  // Widgets of a higher order are drawn above all of a lower one, wherever they are in the tree.
  void SetOrder(std::optional<int> newOrder);
  std::optional<int> Order() const { return order; }
  // Whether what lies below is seen and pointed at only within this rectangle. What has an order of its own isn't cut.
  void SetClips(bool newClips);
  // All that is drawn below it fades as it comes, and returns as it goes.
  void SetHidesOthers(bool hides);

  // The pointer. Enter and exit also reach the parents; a click goes to the nearest widget upwards that handles it.
  Event<> OnEnter;
  Event<> OnExit;
  Event<> OnClick;
  bool IsPointerTarget() const { return isPointerTarget; }
  void SetPointerTarget(bool target) { isPointerTarget = target; }
  // A pane of glass keeps the pointer from the widgets below it, but not from what lies behind the interface.
  void SetIsGlass(bool glass) { isGlass = glass; }
  virtual bool HandlesClick() const { return OnClick.HasHandlers(); }
  virtual void Click() { OnClick.Raise(); }
  // The nearest widget upwards that has a grip is dragged; then there is no click.
  virtual Grip GripAt(Vec2) const { return Grip::None; }
  virtual void DragTo(const Drag&) {}
  // The wheel goes upwards until a widget takes it.
  virtual bool TurnWheel(float) { return false; }

  // Points of the screen are pixels from its lower left corner, and so is the world of the interface.
  Vec2 ToScreen(Vec2 local) const;
  Vec2 FromScreen(Vec2 screen) const;
  // Puts the pivot there.
  void MoveToScreen(Vec2 screen);
  bool Contains(Vec2 screen) const;
  // Where a pointer target is pointed at.
  virtual bool Takes(Vec2 screen) const { return Contains(screen); }

  Widget* ParentWidget() const;
  // The canvas on which it lies, or itself.
  const Widget& TopWidget() const;

  void Activated() override;
  void Deactivated() override;
  void Moved() override;

 protected:
  virtual void Draw(Painter&) const {}
  // The size that the widget's own picture or text needs in a given width.
  virtual Vec2 ContentSize(float width) const;
  // What its state adds for it and its children.
  virtual float StateOpacity() const { return 1; }
  virtual Vec2 ContentOffset() const { return Vec2(0); }
  // How its children stand now, which may change without a new layout.
  virtual Layout PresentLayout() const { return layout; }

  void LayoutChanged();
  void PictureChanged();

 private:
  friend class Interface;
  friend class Pointer;

  void PlaceIn(const Widget& parent);
  // The lower left corner of the rectangle in the parent's units.
  void PlaceAt(Vec2 lowerLeft, Vec2 newSize);
  void MoveObject(Vec2 position);
  void ArrangeChildren();
  Vec2 AnchorIn(const Widget& parent) const;
  bool IsArranged() const;

  Interface& interface;
  Place place;
  Layout layout;
  Vec2 size{100};
  Vec2 preferredSize{0};
  // Where the layout put the object last: at any other place somebody moved it.
  Vec2 placed{0};
  const Object* placedIn = nullptr;
  bool isPlacedByHand = false;
  // The row, column or grid that it stands in, and its turn there.
  Ref<Widget> arrangedBy;
  int siblingIndex = 0;
  bool fitsWidth = false;
  bool fitsHeight = false;
  bool ignoresLayout = false;
  bool isFlexible = false;
  bool isLayoutChanged = true;
  bool isWaiting = false;

  float opacity = 1;
  bool reacts = true;
  bool takesPointer = true;
  bool isPointerTarget = false;
  bool isGlass = false;
  bool clips = false;
  bool hidesOthers = false;
  std::optional<int> order;
};

}  // namespace Engine
