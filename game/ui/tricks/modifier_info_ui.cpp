/*
 * Keeps one panel per trick in force, with its description and its penalty. Each late frame
 * decides whether the list is shown and writes the texts anew, while the panels themselves are
 * rebuilt only when the tricks or their order change. A refused selection reaches the same labels
 * through the flash, which colours whatever notices exist at that moment.
 */
#include "game/ui/tricks/modifier_info_ui.h"

#include "engine/objects/destroy_children.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/look/look.h"
#include "game/run/turn_state.h"
#include "game/selection/dice_face_selection_system.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units: no wider, or dice would come to rest below it.
constexpr float TextWidth = 228;
// On both sides of the text this makes 228 + 2 * 16 = 260, the width that BuildTrickDisplays gives
// the list.
constexpr float Padding = 16;

// Notices remember this number instead of the pointer, so comparing them never touches a trick
// that may be gone.
std::uint64_t IdOf(const Trick* trick) { return trick->GetObject().Id(); }

// On other screens it would be in the way.
bool IsShownIn(GameState state) {
  using enum GameState;
  return state == Rolling || state == WaitingForSettle || state == SelectingFace || state == CalculatingResults;
}

}  // namespace

void ModifierInfoUI::Created() {
  list = &AddWidget(*Get<Widget>(), "List", Place::Fill());
  list->SetLayout({.kind = Layout::Kind::Column, .spacing = 14});
  SetShown(*list, false, 0);
}

// Of all refusals only the one for the rotation limit flashes the notices.
void ModifierInfoUI::Activated() {
  DiceFaceSelectionSystem::Instance().OnSelectionRefused.SubscribeWhileActive(
      this, [this](DiceInstanceData&, const SelectionValidationResult& refusal) {
        if (refusal.failureReason == SelectionFailureReason::RotationLimitReached) FlashModifierText();
      });
}

void ModifierInfoUI::LateFrame() {
  const std::vector<const Trick*> tricks = GetTricksInForce();
  const bool hasRoom = IsShownIn(TurnState::Instance().GetCurrentState());
  // Elsewhere the button that shows the dice takes its place at once.
  const bool isShown = hasRoom && !tricks.empty();
  // The list also goes when no trick is left, but then it fades, as long as the state has room for
  // it.
  SetShown(*list, isShown, hasRoom ? fadeDuration : 0);
  // What has gone stays readable while the list fades.
  if (tricks.empty()) return;
  // Compares length, order and identity. After this line notices[i] belongs to tricks[i], on which
  // the loop below relies.
  if (!std::ranges::equal(tricks, notices, {}, IdOf, &Notice::trick)) Rebuild(tricks);
  for (size_t i = 0; i < tricks.size(); ++i) {
    notices[i].text->SetText("• " + tricks[i]->Text().description);
    const std::string penalty = tricks[i]->GetPenaltyText();
    notices[i].state->SetText(penalty);
    notices[i].state->GetObject().SetActive(!penalty.empty());
  }
}

void ModifierInfoUI::Rebuild(const std::vector<const Trick*>& tricks) {
  // A flash still running would go on to colour the new labels.
  flash.Kill();
  DestroyChildren(list->GetObject());
  notices.clear();
  for (const Trick* trick : tricks) notices.push_back(AddNotice(*trick));
}

ModifierInfoUI::Notice ModifierInfoUI::AddNotice(const Trick& trick) {
  const TrickText text = trick.Text();
  auto& panel = AddWidget<Image>(*list, text.name, Place{}, Look::Panel(text.color));
  panel.SetLayout({.kind = Layout::Kind::Column, .spacing = 6, .padding = Insets::All(Padding)});
  const auto addLabel = [&panel](const std::string& words, const TextStyle& style, Color color) {
    auto& label = AddWidget<Label>(panel, "Text", Place{}, words, style, color);
    label.SetWraps(true);
    label.SetPreferredSize({TextWidth, 0});
    return &label;
  };
  Label* description = addLabel("• " + text.description, {.size = 24, .bold = true}, Look::Text);
  Label* state = addLabel(trick.GetPenaltyText(), {.size = 24}, Look::QuietText);
  return {IdOf(&trick), description, state};
}

void ModifierInfoUI::FlashModifierText() {
  // Ends a flash that is still under way, so that two never colour the same labels.
  flash.Complete();
  flash = Travel(this, flashDuration, {}, [this](float way) {
    // The absolute sine has flashCount peaks: with 3, at 1/6, 1/2 and 5/6 of the way. At the end
    // the sine of a rounded multiple of Pi isn't quite 0, so the last step sets the plain colour
    // outright.
    const float light = std::abs(std::sin(way * Pi * static_cast<float>(flashCount)));
    for (const Notice& notice : notices) notice.text->SetColor(Lerp(Look::Text, Look::Bad, way == 1 ? 0 : light));
  });
}

}  // namespace DiceGame
