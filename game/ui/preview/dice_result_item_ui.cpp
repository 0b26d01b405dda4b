/*
 * Fills one row of the preview with a die's icon, the words about its face, its uses and its
 * value. Setup gathers faceName, sentences and uses, and WriteFace joins them into one text and
 * leaves out what doesn't fit. SetValue decides how much width that text has, so it comes before
 * WriteFace. The tracked face and its shown and predicted uses outlast a Setup, so that only a
 * changed prediction is counted up step by step. Created has to run before all of this, since it
 * makes the widgets.
 */
#include "game/ui/preview/dice_result_item_ui.h"

#include "engine/base/numbers.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "game/faces/dice_face_effect.h"
#include "game/faces/face_tile.h"
#include "game/look/look.h"
#include "game/run/run_rule.h"
#include "game/scoring/dice_result_display_helper.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Below this there is no room for a second line.
constexpr float TwoLines = 52;
// A sentence more may make all letters so much smaller.
constexpr float LeastScale = 0.87f;
constexpr float DetailsSize = 0.72f;
// Of the face's own words, where a sentence needs some of their room.
constexpr float SmallNameSize = 0.8f;
constexpr std::string_view BesideTheName = "  ";
// Canvas units at the right end of the row. A large amount takes some of the face's room.
constexpr float LeastValueRoom = 106, MostValueRoom = 200;
constexpr float Gap = 10;

// The size is a share of the normal one: 0.72 becomes "<size=72%>".
std::string Sized(std::string_view text, float size) {
  return fmt::format("<size={}%>{}</size>", Round(100 * size), text);
}

// Starts at a part of its size and comes to rest.
void Settle(Widget& widget, float from, float seconds) {
  Object& object = widget.GetObject();
  KillTweens(&object);
  object.SetLocalScale(Vec3(from));
  ScaleTo(object, Vec3(1), seconds).With(Ease::OutBack);
}

}  // namespace

void DiceResultItemUI::Created() {
  Widget& row = *Get<Widget>();
  face = &AddWidget(row, "Face", Place::Fill());
  faceTooltip = &face->GetObject().Add<SimpleTooltip>();
  iconImage = &AddWidget<Image>(*face, "Icon", Place());
  faceText = &AddWidget<Label>(*face, "Text", Place::Fill(), "", TextStyle{.size = 26});
  faceText->SetShrinks(true);
  const Place right = Place::At({1, 0.5f}, {0, 0}, {0, 44});
  valueText =
      &AddWidget<Label>(row, "Value", right, "", TextStyle{.font = Font::Display, .size = 32, .align = Align::Right});
  valueText->SetShrinks(true);
  AddTooltip(*valueText, "What this face pays, before the multiplier.");
  AddWidget<Image>(row, "Line", Place::Bottom(0, 2), Look::Divider()).SetPointerTarget(false);
}

void DiceResultItemUI::SetHeight(float height) {
  Get<Widget>()->SetPreferredSize({0, height});
  // The icon leaves 8 units of the height free and grows to 60 at most: a row of 52 gets 44, a row
  // of 80 gets 60. The text begins 16 units to the right of it.
  const float tile = std::min(60.0f, height - 8);
  iconImage->SetPlace({{0, 0.5f}, {0, 0.5f}, {0.5f, 0.5f}, {tile / 2, 0}, Vec2(tile)});
  faceText->SetPlace(Place::Fill({.left = tile + 16}));
  isLow = height < TwoLines;
  // A row that crosses TwoLines moves its sentences beside the name or below it, so the text is
  // put together again from the parts kept.
  WriteFace();
}

void DiceResultItemUI::Setup(const DiceRollResult& result, RollResults allResults) {
  // Explain only appends, and a face without uses never writes to uses, so what the last result
  // left must go first.
  uses.clear();
  sentences.clear();
  faceTooltip->SetFaceData(result.landedFace, result.faceInstance);
  if (!result.landedFace || !result.faceInstance) {
    // "Locked" needs a die whose side may not count. A result without a die reads "Empty".
    const bool isLocked = result.dice && !MayCount(*result.dice, result.sideIndex);
    faceName = isLocked ? "Locked" : "Empty";
    ResetPreviewState();
    SetIcon(isLocked ? Look::FaceTile("plain-padlock", Look::PanelEdge, Look::QuietText) : Look::EmptySlot());
    SetValue(0, Money(0));
  } else {
    const DiceFaceInstance& face = *result.faceInstance;
    faceName = result.landedFace->GetDisplayName();
    SetIcon(TileOf(*result.landedFace, &face));
    SetValue(result.points, DiceResultDisplayHelper::FormatValueText(result));
    // What the effect says itself stands in place of the name.
    const std::string own = face.Effect() ? face.Effect()->GetBreakdownText(result, allResults) : "";
    if (!own.empty()) faceName = own;
    // Where a row hasn't room for all, what becomes of the face matters most.
    Explain(DiceResultDisplayHelper::FormatFutureStateWarning(result, allResults), Look::Bad);
    // WriteFace gives up at the first sentence that finds no room, so the order of these calls is
    // their rank. The breakdown is left out where the effect's own words already stand as the
    // name.
    if (own.empty()) Explain(DiceResultDisplayHelper::FormatBreakdownText(result, allResults), Look::Pips);
    Explain(DiceResultDisplayHelper::FormatUsesWarning(result), Look::QuietText);
    SetupUses(result);
  }
  WriteFace();
}

void DiceResultItemUI::Explain(const std::string& sentence, Color color) {
  if (!sentence.empty()) sentences.push_back(Sized(Colored(sentence, color), DetailsSize));
}

void DiceResultItemUI::SetIcon(SpriteRef sprite) {
  // Only a different picture moves; setting up the same face again leaves the icon still.
  if (iconImage->GetSprite() != sprite) Settle(*iconImage, 0.8f, 0.2f);
  iconImage->SetSprite(std::move(sprite));
}

// A rise grows into place, a fall shrinks into it.
void DiceResultItemUI::SetValue(int points, const std::string& text) {
  valueText->SetText(text);
  // A text 80 wide would need 90 and gets 106, one of 150 gets 160, and one of 230 is held at 200,
  // where the label shrinks its letters to 190. The face's text ends where this room begins.
  const float room = std::clamp(valueText->PreferredSize().x + Gap, LeastValueRoom, MostValueRoom);
  valueText->SetSize({room - Gap, valueText->Size().y});
  face->SetPlace(Place::Fill({.right = room, .bottom = 2}));
  // A negative previous value counts as none, so the first value after the initial -1 doesn't
  // move. Later, 5 to 8 starts at 0.75 of its size and 8 to 5 at 1.25.
  const int previous = std::exchange(previousValue, points);
  if (previous >= 0 && previous != points) Settle(*valueText, points > previous ? 0.75f : 1.25f, 0.2f);
}

void DiceResultItemUI::SetupUses(const DiceRollResult& result) {
  // Steps still waiting from the last Setup would write their old counts over the new ones.
  CancelCalls(this);
  const DiceFaceInstance& face = *result.faceInstance;
  const DiceFaceEffect* effect = face.Effect();
  if (!effect || (!effect->UsesUsesSystem() && !effect->UsesChargeSystem())) return ResetPreviewState();
  // A face without uses counts its charges instead.
  const bool countsUses = effect->UsesUsesSystem();
  const int current = countsUses ? face.CurrentUses() : DiceFaceEffect::GetChargeCount(&face);
  maxUses = countsUses ? face.MaxUses() : effect->GetMaxCharges();
  // Without preview data nothing is expected to change. Charges are held at their maximum: 4 of 5
  // with 2 for each selection predict 5, not 6.
  const int predicted = !result.HasPreviewData() ? current
                        : countsUses             ? result.predictedUsesAfterTurn
                                                 : std::min(current + effect->ChargesPerSelection(face), maxUses);

  // The exchange stores the new ID and hands back the old one, so both are compared in one step.
  // After ResetPreviewState shownUses is -1, and even the same face counts as new.
  const bool isKnown = std::exchange(trackedFaceInstanceID, face.InstanceID()) == face.InstanceID() && shownUses >= 0;
  if (!isKnown) shownUses = current;
  // The same prediction again, perhaps while its steps were still running, goes straight to its
  // end instead of being counted once more.
  if (isKnown && predicted == lastPredictedUses) shownUses = predicted;
  lastPredictedUses = predicted;
  // With 2 shown and 4 predicted, 2 stands at once, 3 comes after 0.3 seconds and 4 after 0.58. A
  // prediction below what is shown becomes first itself, so a fall appears without steps.
  const int first = std::min(shownUses, predicted);
  ShowUses(first);
  for (int step = first + 1; step <= predicted; ++step)
    CallLater(this, usesAnimationDelay + useInterval * static_cast<float>(step - first - 1), [this, step] {
      ShowUses(step);
      WriteFace();
    });
}

void DiceResultItemUI::ShowUses(int count) {
  shownUses = count;
  uses = DiceResultDisplayHelper::FormatUsesText(count, maxUses);
}

void DiceResultItemUI::ResetPreviewState() {
  CancelCalls(this);
  shownUses = -1;
}

void DiceResultItemUI::WriteFace() {
  const std::string dots = uses.empty() ? "" : " " + Sized(Colored(uses, Look::Coins), 0.7f);
  const std::array names{faceName + dots, Sized(faceName, SmallNameSize) + dots};
  size_t chosen = 0;
  std::string details;
  // Each sentence is tried with the name at full size, then at 80%. A name once made small stays
  // small for the sentences after it, and one that fits with neither ends the search, even if a
  // later one is shorter.
  for (const std::string& sentence : sentences) {
    const std::string more = fmt::format("{}{}{}", details, isLow ? BesideTheName : "\n", sentence);
    size_t fitting = chosen;
    while (fitting < names.size() && !Fits(names[fitting] + more)) ++fitting;
    if (fitting == names.size()) break;
    chosen = fitting;
    details = more;
  }
  // The label still holds the last text that was tried, so the chosen one is written again before
  // its lines are counted.
  faceText->SetText(names[chosen] + details);
  // A sentence that breaks there reads better below the name.
  const bool breaks = isLow && !details.empty() && faceText->LineCount() > 1;
  // Swaps the two spaces after the name for a line break. If the letters would get too small that
  // way, the text from before is put back.
  if (breaks && !Fits(names[chosen] + "\n" + details.substr(BesideTheName.size())))
    faceText->SetText(names[chosen] + details);
}

// Measures in the real label, which holds the tried text afterwards whether it fits or not.
bool DiceResultItemUI::Fits(std::string text) {
  faceText->SetText(std::move(text));
  return faceText->LetterScale() >= LeastScale;
}

}  // namespace DiceGame
