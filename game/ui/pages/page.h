#pragma once

#include <functional>

#include "engine/input/input_action.h"
#include "engine/widgets/build.h"

namespace DiceGame {

// A screen around the run, such as the settings: it comes over whatever it was opened from, and goes back there with
// its button or Escape. All of them move in real time, since the game may be paused.
class Page : public Engine::Component {
 public:
  // Seconds.
  float fadeInDuration = 0.3f;
  float fadeOutDuration = 0.2f;

  // Whoever opens it says what to show again once it is closed.
  void Show(std::function<void()> goBack);
  void Hide();
  bool IsShowing() const { return isShowing; }

  // Everything on a page keeps this distance from its sides, in canvas units.
  static constexpr float Margin = 110;

 protected:
  // Builds an empty page on this component's widget. Answers where its content belongs: 1920 x 1080 units in the middle
  // of any screen, with the title on top. The ground hides what lies behind, or lets the table shine through.
  enum class Ground { Room, Veil };
  Engine::Widget& BuildPage(const char* title, Ground ground);
  // Reads everything anew, at each opening.
  virtual void Refresh() = 0;
  // False while the player should wait for an answer.
  virtual bool MayClose() const { return true; }
  virtual void PlayCloseSound() const;

  Engine::Button* closeButton = nullptr;

 private:
  void AddHeader(const char* title);

  Engine::Image* panel = nullptr;
  Engine::Widget* content = nullptr;
  Engine::InputAction closeAction{{"<Keyboard>/escape"}};
  std::function<void()> goBack;
  bool isShowing = false;
};

// Out of sight until it is shown.
template <class T>
T& AddPage(const Engine::Widget& canvas, std::string name) {
  return Engine::AddWidget(canvas, std::move(name), Engine::Place::Fill()).GetObject().template Add<T>();
}

}  // namespace DiceGame
