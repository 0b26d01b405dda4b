#pragma once

#include "engine/input/input_action.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/flow/application_focus_handler.h"

namespace DiceGame {

// The pause button, and the menu that stops the game's time.
class PauseMenuUI final : public Engine::Component, public IPauseMenu {
 public:
  // Seconds of real time.
  float fadeInDuration = 0.3f;
  float fadeOutDuration = 0.3f;

  bool IsPaused() const override { return isPaused; }
  void PauseGame() override;
  void ResumeGame();
  // The menu of a paused game, at once and as things stand now.
  void ShowPauseMenuOnly();

  // Builds everything on this component's widget.
  void Created() override;
  void Activated() override;
  void Deactivated() override;

 private:
  void AddPauseButton();
  void AddMenu();
  Engine::Button& AddMenuButton(const char* text, Engine::Look::ButtonKind kind, void (PauseMenuUI::*handler)());

  void OnPauseClicked();
  void OnResumeClicked();
  void OnRestartClicked();
  void OnSettingsClicked();
  void OnMainMenuClicked();
  // A run that is left is lost. Once it has begun, the first click on a button that does so only asks.
  bool IsLeavingMeant(Engine::Button& button);
  void StopAsking();
  void ShowMenu();
  void UpdateTexts();
  void UpdateShortcuts();
  void SayThatRestartIsRefused();

  bool isPaused = false;
  // A roll has been handed in.
  bool hasRunBegun = false;
  // Each is the topmost user of its key in its time.
  Engine::InputAction pauseAction{{"<Keyboard>/escape"}};
  Engine::InputAction resumeAction{{"<Keyboard>/escape"}};
  Engine::Widget* pauseMenuPanel = nullptr;
  Engine::Widget* buttons = nullptr;
  Engine::Button* restartButton = nullptr;
  Engine::Button* mainMenuButton = nullptr;
  const Engine::Button* askingButton = nullptr;
  Engine::Label* currentTableText = nullptr;
  Engine::Label* viewLayoutShortcutText = nullptr;
  Engine::Label* restartShortcutText = nullptr;
};

void BuildPauseMenu(Engine::Widget& canvas);

}  // namespace DiceGame
