#pragma once

#include "engine/input/feed.h"
#include "engine/text/rich_text.h"
#include "engine/widgets/control.h"

namespace Engine {

// Where the player writes. One field at a time has the focus: it gets keys before everything else, until the player
// clicks elsewhere. Escape goes on to the screen around it.
class TextField : public Control {
 public:
  enum class Lines { One, Many };
  // The hint stands in the empty field.
  explicit TextField(std::string hint = "", Lines lines = Lines::One, float textSize = 30);

  const std::string& Text() const { return text; }
  void SetText(std::string newText);
  // What is written beyond this isn't taken.
  void SetMostLetters(int most) { mostLetters = most; }
  // With every edit.
  Event<const std::string&> OnChanged;
  // Enter, where there is only one line.
  Event<> OnEntered;

  static TextField* Focused();
  bool IsFocused() const { return Focused() == this; }
  void Focus();
  void Leave();
  bool TakeKey(const Feed& feed);
  // The lower end of the caret, for what the system shows beside it.
  Vec2 CaretOnScreen() const;

  bool HandlesClick() const override { return true; }
  Grip GripAt(Vec2) const override { return CanClick() ? Grip::AtOnce : Grip::None; }
  void DragTo(const Drag& drag) override;
  void LateFrame() override;
  void Deactivated() override;

 protected:
  void Draw(Painter& painter) const override;

 private:
  // Places in the text are counted in bytes.
  using Range = std::pair<size_t, size_t>;
  Range Selected() const { return std::minmax(caret, anchor); }
  bool HasSelection() const { return caret != anchor; }

  void Press(std::string_view key);
  void PressWithControl(std::string_view key);
  void Write(std::string written);
  void Erase(bool isForwards);
  void Replace(Range range, std::string_view with);
  void MoveTo(size_t place);
  void MoveBy(Vec2 lines);
  std::string SelectedText() const;
  void Changed();
  bool IsBlinkedAway() const;

  // The text with the draft in its place.
  const RichText& Laid() const;
  size_t ShownCaret() const { return caret + draft.size(); }
  Vec2 Room() const;
  Vec2 UpperLeft() const;
  void DrawSelection(Painter& painter) const;

  std::string text;
  std::string hint;
  // What is still being put together from several keys.
  std::string draft;
  Lines lines;
  float textSize;
  int mostLetters = 10000;
  size_t caret = 0;
  // The other end of the selection.
  size_t anchor = 0;
  // How far the text is moved to keep the caret in sight.
  Vec2 scrolled{0};
  double editedAt = 0;
  bool wasBlinkedAway = false;
  mutable std::unique_ptr<RichText> laid;
  mutable float laidWidth = 0;
};

}  // namespace Engine
