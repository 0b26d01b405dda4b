#pragma once

#include <functional>

#include "engine/objects/single.h"
#include "engine/widgets/button.h"

namespace DiceGame {

// Where the program begins. A screen that opens takes its place, and brings it back when it closes.
class MainMenuUI final : public Engine::Single<MainMenuUI> {
 public:
  void HideMainMenu();
  void ShowMenu();

  // Builds the menu on this component's widget.
  void Created() override;

 private:
  void AddTitle();
  void AddButtons();
  void AddLinks();
  // Below the last one.
  void AddMenuButton(const char* text, Engine::Look::ButtonKind kind, const char* tooltip,
                     std::function<void()> handler);
  // To a screen that takes the menu's place.
  template <class Opened>
  void AddPageButton(const char* text, const char* tooltip);
  template <class Opened>
  void Open();
  // Nothing without an address.
  Engine::Button* AddLink(const char* name, const char* icon, const char* tooltip, const std::string& address);
  Engine::Button& AddIconButton(const char* name, const char* icon, const char* tooltip, std::function<void()> handler);
  void Arrive();

  Engine::Widget* mainMenuPanel = nullptr;
  Engine::Widget* buttons = nullptr;
  Engine::Widget* links = nullptr;
};

void BuildMainMenu(const Engine::Widget& canvas);

}  // namespace DiceGame
