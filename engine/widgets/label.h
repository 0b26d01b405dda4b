#pragma once

#include "engine/sprites/look.h"
#include "engine/text/rich_text.h"
#include "engine/widgets/widget.h"

namespace Engine {

// Rich text in a rectangle.
class Label : public Widget {
 public:
  explicit Label(std::string text = "", const TextStyle& style = {}, Color color = Look::Text);

  const std::string& Text() const { return text; }
  void SetText(std::string newText);

  void SetStyle(const TextStyle& newStyle);
  Color GetColor() const { return color; }
  void SetColor(Color newColor);
  // Lines break at the widget's width.
  void SetWraps(bool newWraps);
  // A text that is wider than the widget breaks into lines, as many as there is room for. Only then do the letters get
  // smaller.
  void SetShrinks(bool newShrinks);
  // The part of their size that the letters have kept.
  float LetterScale() const { return Laid(Size()).scale; }
  // 0: the text hangs from the upper edge, 0.5: it stands in the middle, 1: on the lower edge.
  void SetVerticalAlign(float align);
  // A hard shadow so far below the letters; titles have one.
  void SetShadow(float distance);

  // Shows only the first letters, where they will stand in the end. TypeOut does so one by one.
  void SetShownLetters(int count);
  int LetterCount() const { return Laid().LetterCount(); }
  bool IsTyping() const { return shownLetters < LetterCount(); }

  // The text as the player reads it.
  std::string Shown() const { return Laid().Shown(shownLetters); }
  int LineCount() const { return Laid().LineCount(); }
  // Lower left and upper right of what the letters fill, in the label's own units.
  std::pair<Vec2, Vec2> LettersBox() const;
  // The name of the link under a point of the screen, or nothing.
  std::string LinkAt(Vec2 screen) const;
  bool HasLinks() const { return Laid().HasLinks(); }
  // In the label's own units.
  float DistanceToLink(Vec2 screen) const;
  // Beside its links the pointer means what lies below the text.
  void SetOnlyLinksTakePointer();
  bool Takes(Vec2 screen) const override {
    return Contains(screen) && (!onlyLinksTakePointer || !LinkAt(screen).empty());
  }

 protected:
  void Draw(Painter& painter) const override;
  Vec2 ContentSize(float width) const override;

 private:
  struct LaidText {
    std::unique_ptr<RichText> text;
    // Aligned within this width already; 0: as wide as the text itself.
    float width = 0;
    float scale = 1;
    // The one that it was laid out for; 0: any.
    Vec2 room{0};
  };

  // Laid out when first needed, and again for each new room.
  const LaidText& Laid(Vec2 room) const;
  const RichText& Laid() const { return *Laid(Size()).text; }
  LaidText Lay(float width, float scale = 1) const;
  LaidText Fit(Vec2 room) const;
  Vec2 UpperLeft(const RichText& laid) const;
  void TextChanged();

  std::string text;
  TextStyle style;
  Color color;
  bool wraps = false;
  bool shrinks = false;
  float verticalAlign = 0.5f;
  float shadow = 0;
  bool onlyLinksTakePointer = false;
  int shownLetters = RichText::AllLetters;
  // The latest first. Rows and columns ask for a size without any limit before they give a width.
  mutable std::array<LaidText, 2> laid;
};

}  // namespace Engine
