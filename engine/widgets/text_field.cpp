/*
 * Lets the player edit UTF-8 text with keys, clipboard and pointer, and draws it with caret and
 * selection. TakeKey sorts what comes in: drafts are only shown, finished text goes through Write,
 * and keys go to Press or PressWithControl. Edits by the player end in Replace, which raises
 * OnChanged. Each change of text, draft or caret calls Changed, which drops the cached layout that
 * Laid builds again when it is next needed. LateFrame then scrolls the focused field so that the
 * caret stays in sight.
 */
#include "engine/widgets/text_field.h"

#include <glib.h>

#include "engine/input/clipboard.h"
#include "engine/input/input.h"
#include "engine/objects/world.h"
#include "engine/sprites/control_look.h"
#include "engine/text/plain.h"
#include "engine/widgets/painter.h"

namespace Engine {
namespace {

// Canvas units.
constexpr float Margin = 18;
constexpr float CaretWidth = 3;
constexpr double BlinkSeconds = 0.53;

// The field that has the focus, kept as a service of the world so that all fields share it.
struct Writing {
  explicit Writing(World&) {}
  Ref<TextField> field;
};

// How far a text is moved so that a place in it lies in its room, with no room left empty behind its end.
float Follow(float scrolled, float place, float room, float length) {
  // With a room of 100 and a text of 200, a caret at 130 moves an unscrolled text by 30. If the
  // text then shrinks to 110, the second line lets only 10 remain.
  scrolled = std::clamp(scrolled, std::max(0.0f, place - room), place);
  return std::min(scrolled, std::max(0.0f, length - room));
}

bool IsHeld(std::string_view key) {
  const Input& input = Input::Current();
  return input.IsHeld(fmt::format("<Keyboard>/left{}", key)) || input.IsHeld(fmt::format("<Keyboard>/right{}", key));
}

int CountLetters(std::string_view text) { return static_cast<int>(g_utf8_strlen(text.data(), text.size())); }

}  // namespace

TextField::TextField(std::string hint, Lines lines, float textSize)
    : hint(std::move(hint)), lines(lines), textSize(textSize) {}

// Focus.

TextField* TextField::Focused() {
  TextField* field = World::Current().Service<Writing>().field.Get();
  // A field that is inactive or can't be clicked doesn't count as focused, even while it is still
  // noted here.
  return field && field->IsActive() && field->CanClick() ? field : nullptr;
}

void TextField::Focus() {
  if (IsFocused()) return;
  // The other field has to leave before this one is noted: Leave does nothing for a field that
  // isn't the noted one, and its draft and selection would remain.
  if (TextField* other = Focused()) other->Leave();
  World::Current().Service<Writing>().field = this;
  Changed();
}

void TextField::Leave() {
  // Compares with the noted field instead of asking IsFocused, so that a field which is no longer
  // active or clickable can still give up the focus.
  if (World::Current().Service<Writing>().field != this) return;
  World::Current().Service<Writing>().field = nullptr;
  draft.clear();
  anchor = caret;
  scrolled = Vec2(0);
  Changed();
}

void TextField::Deactivated() {
  Leave();
  Control::Deactivated();
}

// Editing.

void TextField::SetText(std::string newText) {
  // Neither raises OnChanged nor heeds mostLetters; both concern only what the player writes.
  text = Printable(newText, lines == Lines::Many);
  draft.clear();
  caret = anchor = text.size();
  Changed();
}

void TextField::Changed() {
  laid.reset();
  // Blinking starts anew, so the caret is seen right after every edit or move.
  editedAt = World::Current().RealClock().now;
  PictureChanged();
}

void TextField::Replace(Range range, std::string_view with) {
  text.replace(range.first, range.second - range.first, with);
  caret = anchor = range.first + with.size();
  Changed();
  // Comes last, so that handlers find text and caret already in their new state.
  OnChanged.Raise(text);
}

void TextField::Write(std::string written) {
  written = Printable(written, lines == Lines::Many);
  // Selected letters will be replaced, so they count as room: with at most 10, 9 written and 3 of
  // them selected, 4 may come.
  int room = mostLetters - CountLetters(text) + CountLetters(SelectedText());
  // The limit counts letters but the string counts bytes; converting the offset keeps the cut from
  // splitting a letter. Room is negative when SetText has put in more than the limit.
  if (CountLetters(written) > room)
    written.resize(g_utf8_offset_to_pointer(written.data(), std::max(0, room)) - written.data());
  if (!written.empty()) Replace(Selected(), written);
}

void TextField::Erase(bool isForwards) {
  // Without a selection one step from the caret is erased. Range copies the values at once,
  // because std::minmax returns references and one of them is to a temporary.
  Range range = HasSelection() ? Selected() : Range(std::minmax(caret, Laid().Step(caret, isForwards)));
  if (range.first != range.second) Replace(range, "");
}

std::string TextField::SelectedText() const {
  auto [first, last] = Selected();
  return text.substr(first, last - first);
}

void TextField::MoveTo(size_t place) {
  caret = place;
  // With Shift the anchor stays behind, and what lies between it and the caret is selected.
  if (!IsHeld("Shift")) anchor = caret;
  Changed();
}

// By this many lines down, and as far to the side as it goes.
void TextField::MoveBy(Vec2 way) {
  // CaretAt gives the upper end of the caret and y grows upwards, so the extra half aims at the
  // middle of a line: one line down at a height of 40 is 60 below.
  Vec2 place = Laid().CaretAt(caret) - Vec2(0, (way.y + 0.5f) * Laid().LineHeight());
  MoveTo(Laid().IndexAt(place + Vec2(way.x * 1e5f, 0)));
}

// Returns whether the key was used up here; false leaves it to others.
bool TextField::TakeKey(const Feed& feed) {
  if (feed.kind == Feed::Kind::Draft) {
    draft = feed.text;
    Changed();
  } else if (feed.kind == Feed::Kind::Text) {
    // The finished text takes the place of the draft, which would otherwise be shown beside it.
    draft.clear();
    Write(feed.text);
  }
  // While letters are put together, keys belong to whatever does that.
  if (feed.kind != Feed::Kind::Press && feed.kind != Feed::Kind::Repeat) return true;
  if (!draft.empty()) return true;
  // "<Keyboard>/home" becomes "home". Without a slash npos + 1 is 0, and the whole name stays.
  std::string_view key = std::string_view(feed.control).substr(feed.control.find('/') + 1);
  if (key == "escape" || IsHeld("Alt")) return false;
  if (IsHeld("Ctrl"))
    PressWithControl(key);
  else
    Press(key);
  return true;
}

void TextField::Press(std::string_view key) {
  auto [first, last] = Selected();
  // An arrow without Shift first goes to the selection's edge: with bytes 2 to 5 selected, left
  // leads to 2 and right to 5.
  bool collapses = HasSelection() && !IsHeld("Shift");
  if (key == "left") MoveTo(collapses ? first : Laid().Step(caret, false));
  if (key == "right") MoveTo(collapses ? last : Laid().Step(caret, true));
  if (key == "up") MoveBy({0, -1});
  if (key == "down") MoveBy({0, 1});
  if (key == "home") MoveBy({-1, 0});
  if (key == "end") MoveBy({1, 0});
  if (key == "backspace") Erase(false);
  if (key == "delete") Erase(true);
  if (key != "enter" && key != "keypadEnter") return;
  if (lines == Lines::Many)
    Write("\n");
  else
    OnEntered.Raise();
}

void TextField::PressWithControl(std::string_view key) {
  auto& clipboard = World::Current().Service<Clipboard>();
  // Cutting copies here, before the next line removes the selection.
  if ((key == "c" || key == "x") && HasSelection()) clipboard.set(SelectedText());
  if (key == "x" && HasSelection()) Replace(Selected(), "");
  if (key == "v") Write(clipboard.get());
  if (key == "home") MoveTo(0);
  if (key == "end") MoveTo(text.size());
  if (key != "a") return;
  // Set directly, since MoveTo would move the anchor along and select nothing.
  anchor = 0;
  caret = text.size();
  Changed();
}

void TextField::DragTo(const Drag& drag) {
  Focus();
  // Moving the caret would move the draft with it.
  if (!draft.empty()) return;
  caret = Laid().IndexAt(FromScreen(drag.at) - UpperLeft());
  // The start of a drag sets both ends, later moves only the caret, so the selection grows from
  // where it began. With Shift it grows from the old anchor.
  if (drag.moment == Drag::Moment::Start && !IsHeld("Shift")) anchor = caret;
  Changed();
}

// Showing.

const RichText& TextField::Laid() const {
  float width = lines == Lines::Many ? Room().x : 0;
  if (!laid || laidWidth != width) {
    std::string shown = text;
    // Behind the caret, places in the laid text are shifted by the draft's length. They match
    // those in the text only while there is no draft, which is why dragging, keys and the
    // selection wait for it to end.
    shown.insert(caret, draft);
    laid = std::make_unique<RichText>(shown, TextStyle{.size = textSize, .width = width, .isLiteral = true});
    laidWidth = width;
  }
  return *laid;
}

Vec2 TextField::Room() const { return glm::max(Vec2(1), Size() - Vec2(2 * Margin)); }

Vec2 TextField::UpperLeft() const {
  // A single line stands in the middle.
  float above = lines == Lines::Many ? Margin : (Size().y - Laid().LineHeight()) / 2;
  return Vec2(LowerLeft().x + Margin, UpperRight().y - above) + Vec2(-scrolled.x, scrolled.y);
}

Vec2 TextField::CaretOnScreen() const {
  return ToScreen(UpperLeft() + Laid().CaretAt(ShownCaret()) - Vec2(0, Laid().LineHeight()));
}

bool TextField::IsBlinkedAway() const {
  // Seen for the first 0.53 seconds after a change, hidden for the next 0.53, and so on.
  return std::fmod(World::Current().RealClock().now - editedAt, 2 * BlinkSeconds) > BlinkSeconds;
}

void TextField::LateFrame() {
  if (!IsFocused()) return;
  Vec2 place = Laid().CaretAt(ShownCaret());
  Vec2 before = scrolled;
  // The caret's own width is kept free, so that it fits behind the last letter too.
  scrolled.x = Follow(scrolled.x, place.x, Room().x - CaretWidth, Laid().Size().x);
  // The caret's lower end is what has to be seen.
  float height = lines == Lines::Many ? Laid().LineHeight() : Room().y;
  // The line's height is taken off both room and length: in a room of 200 with lines of 40, a line
  // that begins 180 down moves the text by 20.
  scrolled.y = Follow(scrolled.y, -place.y, Room().y - height, Laid().Size().y - height);
  if (std::exchange(wasBlinkedAway, IsBlinkedAway()) != IsBlinkedAway() || scrolled != before) PictureChanged();
}

void TextField::Draw(Painter& painter) const {
  painter.DrawSprite(*Look::Well(IsFocused()), LowerLeft(), Size(), Tint());
  painter.ClipTo(LowerLeft() + Vec2(Margin / 2), Size() - Vec2(Margin));
  if (text.empty() && draft.empty()) {
    TextStyle style{.size = textSize, .width = lines == Lines::Many ? Room().x : 0};
    painter.DrawText(RichText(hint, style), UpperLeft(), Look::QuietText);
  }
  DrawSelection(painter);
  painter.DrawText(Laid(), UpperLeft(), Look::Text);
  if (!IsFocused() || IsBlinkedAway()) return;
  float height = Laid().LineHeight();
  painter.DrawRect(UpperLeft() + Laid().CaretAt(ShownCaret()) - Vec2(0, height), {CaretWidth, height}, Look::Text);
}

// A rectangle for each line.
void TextField::DrawSelection(Painter& painter) const {
  if (!HasSelection() || !draft.empty()) return;
  auto [place, last] = Selected();
  float height = Laid().LineHeight();
  Vec2 start = Laid().CaretAt(place);
  for (Vec2 end = start; place < last;) {
    // Goes letter by letter until the caret's height changes or the selection ends, then draws
    // what the line has gathered. The next rectangle starts at the new line's first place.
    place = Laid().Step(place, true);
    Vec2 next = Laid().CaretAt(place);
    bool isNewLine = next.y != start.y;
    if (!isNewLine) end = next;
    if (!isNewLine && place < last) continue;
    painter.DrawRect(UpperLeft() + start - Vec2(0, height), {end.x - start.x, height}, Look::Selection);
    start = end = next;
  }
}

}  // namespace Engine
