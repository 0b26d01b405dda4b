/*
 * Puts a small key sign on a button and keeps its words in step with the input device. Created
 * first makes room by moving the button's own label, and must look for that label before it adds
 * the sign's, or the search could find the wrong one. Frame asks for the gamepad anew each time,
 * so plugging one in or out needs no event.
 */
#include "game/ui/selection/controller_button_prompt_ui.h"

#include "engine/input/gamepad.h"
#include "engine/widgets/build.h"
#include "engine/widgets/pointer.h"

namespace DiceGame {

using namespace Engine;

void ControllerButtonPromptUI::Created() {
  // The button's own words end before it.
  if (Label* words = GetObject().GetInChildren<Label>(true))
    words->SetPlace(Place::Fill({.right = 120, .bottom = Look::ButtonHeight}));
  Place right = Place::At({1, 0.5f}, {-20, Look::ButtonHeight / 2}, {0, 40});
  cap = &AddWidget<Image>(*Get<Widget>(), "Key", right, Look::BarFill(), Color{0, 0, 0, 0.16f});
  cap->SetPointerTarget(false);
  cap->SetLayout({.kind = Layout::Kind::Row, .padding = {.left = 14, .right = 14}, .stretches = true});
  // The width grows from 0 to fit the key's name and its padding, while the height stays at 40.
  cap->SetFitsContent(true, false);
  promptText = &AddWidget<Label>(*cap, "Name", Place::Fill(), keyboardPromptText,
                                 TextStyle{.size = 24, .bold = true, .align = Align::Center}, Look::TextOnBrass);
}

void ControllerButtonPromptUI::Frame() {
  const auto& gamepad = World::Current().Service<Gamepad>();
  promptText->SetText(gamepad.IsConnected() ? gamepad.southSign : keyboardPromptText);
  // A gamepad presses what its cursor points at: before it is there, the sign waits.
  const bool isReady = !gamepad.IsConnected() || Pointer::Current().IsOver(*Get<Widget>());
  cap->SetOpacity(isReady ? 1 : 0.35f);
}

}  // namespace DiceGame
