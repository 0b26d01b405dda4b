/*
 * Stops and resumes the game and runs the menu shown in between. PauseGame and ResumeGame are the
 * two ends: they switch isPaused, the time scale, the resume key and the panel together. Leaving
 * the run passes through IsLeavingMeant, which turns the clicked button into a question until a
 * second click. UpdateTexts brings all labels up to date whenever the menu appears, and forgets an
 * open question.
 */
#include "game/ui/pause/pause_menu_ui.h"

#include "engine/input/gamepad.h"
#include "engine/sprites/icons.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/pointer.h"
#include "engine/widgets/widget_tweens.h"
#include "game/flow/restart_system.h"
#include "game/flow/scene_loader.h"
#include "game/presentation/sound_manager.h"
#include "game/run/loan_shark_system.h"
#include "game/run/turn_state.h"
#include "game/selection/dice_face_selection_system.h"
#include "game/shop/placing/face_layout_viewer.h"
#include "game/ui/main_button.h"
#include "game/ui/pause/restart_ui.h"
#include "game/ui/screen_orders.h"
#include "game/ui/settings/settings_dialog.h"
#include "game/ui/solid_panel.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

void BuildPauseMenu(Widget& canvas) { AddWidget(canvas, "Pause", Place::Fill()).GetObject().Add<PauseMenuUI>(); }

// Building.

void PauseMenuUI::Created() {
  // The handlers are attached once; whether the keys do anything is decided by enabling and
  // disabling the actions later.
  pauseAction.performed.Subscribe(this, &PauseMenuUI::OnPauseClicked);
  resumeAction.performed.Subscribe(this, &PauseMenuUI::OnResumeClicked);
  AddPauseButton();
  AddMenu();
  // The hints name keys, so they have to change when a gamepad comes or goes, even while the menu
  // is open.
  World::Current().Service<Gamepad>().OnConnectionChanged.Subscribe(this, &PauseMenuUI::UpdateShortcuts);
}

void PauseMenuUI::AddPauseButton() {
  Button& button = AddWidget<Button>(*Get<Widget>(), "Pause", Place::At({1, 1}, {-40, -40}, {76, 76}), Look::Panel());
  // Also the shark can be interrupted, whose words take every other click.
  button.SetOrder(ScreenOrder::Speech + 1);
  // The icon lies over the button and would otherwise catch the pointer in its place.
  AddWidget<Image>(button, "Icon", Place::Fill(Insets::All(16)), Icon("pause-button"), Look::Text)
      .SetPointerTarget(false);
  button.OnClick.Subscribe(this, &PauseMenuUI::OnPauseClicked);
  AddTooltip(button, "Pause");
}

void PauseMenuUI::AddMenu() {
  pauseMenuPanel = &AddWidget<Image>(*Get<Widget>(), "Menu", Place::Fill(), nullptr, Look::Veil.WithAlpha(0.9f));
  pauseMenuPanel->SetOrder(ScreenOrder::Pause);
  pauseMenuPanel->SetHidesOthers(true);
  // The height of 0 is only a start: the panel grows with its content, so hiding a hint makes it
  // shorter.
  buttons = &AddWidget<Image>(*pauseMenuPanel, "Panel", Place::At({0.5f, 0.5f}, {0, 0}, {560, 0}), Look::Panel());
  buttons->SetLayout({.kind = Layout::Kind::Column, .spacing = 18, .padding = Insets::All(48), .stretches = true});
  buttons->SetFitsContent(false, true);
  MakeSolid(*buttons);
  currentTableText = &AddWidget<Label>(*buttons, "Table", Place{}, "",
                                       TextStyle{.font = Font::Display, .size = 84, .align = Align::Center});
  currentTableText->SetShadow(7);
  AddMenuButton("Resume", Look::ButtonKind::Brass, &PauseMenuUI::OnResumeClicked).GetObject().Add<MainButton>();
  restartButton = &AddMenuButton("Restart", Look::ButtonKind::Plain, &PauseMenuUI::OnRestartClicked);
  AddMenuButton("Settings", Look::ButtonKind::Plain, &PauseMenuUI::OnSettingsClicked);
  mainMenuButton = &AddMenuButton("Main Menu", Look::ButtonKind::Plain, &PauseMenuUI::OnMainMenuClicked);
  const TextStyle hint{.size = 28, .align = Align::Center};
  viewLayoutShortcutText = &AddWidget<Label>(*buttons, "Layout shortcut", Place{}, "", hint, Look::QuietText);
  viewLayoutShortcutText->SetWraps(true);
  restartShortcutText = &AddWidget<Label>(*buttons, "Shortcut", Place{}, "", hint);
  SetShown(*pauseMenuPanel, false, 0);
}

Button& PauseMenuUI::AddMenuButton(const char* text, Look::ButtonKind kind, void (PauseMenuUI::*handler)()) {
  // 464 is the panel's width of 560 less its padding of 48 on both sides. The text serves as name
  // and caption alike, and StopAsking relies on that to restore the caption.
  Button& button = AddButton(*buttons, text, Place::At({0, 0}, {0, 0}, {464, 92}), kind, text);
  button.OnClick.Subscribe(this, handler);
  return button;
}

// Time.

void PauseMenuUI::PauseGame() {
  // Only the first call counts; a second one while paused would start the menu's entrance again.
  if (std::exchange(isPaused, true)) return;
  World::Current().SetTimeScale(0);
  // The resume key listens only while the game is paused.
  resumeAction.Enable();
  ShowMenu();
}

void PauseMenuUI::ResumeGame() {
  if (!std::exchange(isPaused, false)) return;
  World::Current().SetTimeScale(1);
  resumeAction.Disable();
  SetShown(*pauseMenuPanel, false, fadeOutDuration);
}

void PauseMenuUI::Activated() {
  pauseAction.Enable();
  // From the first submitted roll on there is a run to lose, and leaving asks first. Nothing here
  // sets the flag back.
  DiceFaceSelectionSystem::Instance().OnSubmitStarted.SubscribeWhileActive(this, [this] { hasRunBegun = true; });
}

void PauseMenuUI::Deactivated() {
  pauseAction.Disable();
  // Also the resume key, since this can happen while the game is paused.
  resumeAction.Disable();
}

// Buttons and keys.

void PauseMenuUI::OnPauseClicked() {
  if (isPaused) return;
  Play(&SoundManager::PlayMenuButtonClickSound);
  PauseGame();
}

void PauseMenuUI::OnResumeClicked() {
  if (!isPaused) return;
  Play(&SoundManager::PlayMenuButtonClickSound);
  ResumeGame();
}

void PauseMenuUI::OnRestartClicked() {
  auto& restarting = RestartSystem::Instance();
  // A restart under way swallows further clicks, without a sound or a message.
  if (RestartSystem::IsRestarting()) return;
  // Refused before anything is asked, so the player isn't made to confirm what can't be done.
  if (!restarting.CanRestart()) return SayThatRestartIsRefused();
  if (!IsLeavingMeant(*restartButton)) return;
  Play(&SoundManager::PlayMenuButtonClickSound);
  restarting.TriggerRestart();
}

void PauseMenuUI::OnSettingsClicked() {
  Play(&SoundManager::PlayMenuButtonClickSound);
  // They cover this menu.
  SettingsDialog::Instance().Show([this] { ShowPauseMenuOnly(); });
}

void PauseMenuUI::OnMainMenuClicked() {
  if (!IsLeavingMeant(*mainMenuButton)) return;
  Play(&SoundManager::PlayMenuButtonClickSound);
  SceneLoader::LoadMenuScene();
}

// True if the run may be left now. The first click on a button asks and answers false, the second
// click on the same one answers true. A click on Restart and then on Main Menu only moves the
// question, so each needs its own two clicks.
bool PauseMenuUI::IsLeavingMeant(Button& button) {
  const GameState state = TurnState::Instance().GetCurrentState();
  const bool isOver = state == GameState::GameOver || state == GameState::RunCompleted;
  // A run that is over or hasn't begun has nothing to give up, so one click is enough.
  if (isOver || !hasRunBegun || askingButton == &button) return true;
  // Takes the question back from the other button before this one asks, so at most one is red.
  StopAsking();
  askingButton = &button;
  button.SetKind(Look::ButtonKind::Danger);
  button.SetText("Give up this run?");
  Pointer::Current().RenewFooting();
  Play(&SoundManager::PlayMenuButtonClickSound);
  return false;
}

void PauseMenuUI::StopAsking() {
  askingButton = nullptr;
  // Only these two ever ask, and both were built as plain buttons, so this is their normal look.
  for (Button* button : {restartButton, mainMenuButton}) {
    button->SetKind(Look::ButtonKind::Plain);
    button->SetText(button->GetObject().name);
  }
}

// The menu.

void PauseMenuUI::ShowPauseMenuOnly() {
  // The settings call this when they close. If the game has been resumed by then, the menu must
  // stay away.
  if (!isPaused) return;
  UpdateTexts();
  // Without a fade or a change of scale: the player is coming back to a menu he has already seen
  // arrive.
  SetShown(*pauseMenuPanel, true, 0);
}

void PauseMenuUI::ShowMenu() {
  UpdateTexts();
  SetShown(*pauseMenuPanel, true, fadeInDuration);
  // A scaling still running from the last opening would fight with the new one.
  CompleteTweens(&buttons->GetObject());
  buttons->GetObject().SetLocalScale(Vec3(0.85f));
  // In real time, since the time scale is 0 by now.
  ScaleTo(buttons->GetObject(), Vec3(1), fadeInDuration).With(Ease::OutBack).InRealTime();
}

void PauseMenuUI::UpdateTexts() {
  // Resets the captions, so a question left open when the menu was closed can't be confirmed by a
  // single click later.
  StopAsking();
  currentTableText->SetText(fmt::format("Table {}", LoanSharkSystem::Instance().GetCurrentTable()));
  UpdateShortcuts();
}

void PauseMenuUI::UpdateShortcuts() {
  const auto& layout = FaceLayoutViewer::Instance();
  // While the dice can't be viewed, the hint adds when they can: "Press ... to show all equipped
  // dice faces between two rolls".
  viewLayoutShortcutText->SetText(fmt::format("Press {} to show all equipped dice faces{}",
                                              layout.GetViewLayoutAction().DisplayName(),
                                              layout.CanView() ? "" : " between two rolls"));
  // Text and colour are both set anew, because SayThatRestartIsRefused may have put its red
  // message into this label.
  restartShortcutText->SetText(RestartHint());
  restartShortcutText->SetColor(Look::QuietText);
  // A gamepad has none of these keys.
  const bool hasKeys = !World::Current().Service<Gamepad>().IsConnected();
  // They are on the screen already.
  const bool isPlacing = TurnState::Instance().GetCurrentState() == GameState::FacePlacement;
  viewLayoutShortcutText->GetObject().SetActive(hasKeys && !isPlacing && !layout.IsViewingLayout());
  // Where the key shows the dice, it does nothing else.
  restartShortcutText->GetObject().SetActive(hasKeys && RestartSystem::Instance().CanRestart() && !layout.CanView());
}

void PauseMenuUI::SayThatRestartIsRefused() {
  Play(&SoundManager::PlayErrorSound);
  restartShortcutText->SetText("You can't restart right now");
  restartShortcutText->SetColor(Look::Bad);
  // The hint may be hidden, for instance with a gamepad, but the refusal has to be seen. It stays
  // until the next UpdateShortcuts.
  restartShortcutText->GetObject().SetActive(true);
}

}  // namespace DiceGame
