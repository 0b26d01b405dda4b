#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/input/input_action.h"
#include "engine/widgets/label.h"

namespace DiceGame {

// A key that shows something about the running game, again and again while it is on the screen.
struct DebugAid {
  std::string key;
  std::string name;
  std::function<std::string()> report;
  // Done once, when the key is pressed.
  std::function<void()> act = {};
};

// Best roll and best runs go back to 0; everything else that was counted stays.
void ResetHighScores();

// Shows one aid at a time above any screen, from the start of the program to its end. The key of the one that is shown
// hides it again, unless it does something.
class DebugAids final : public Engine::Component {
 public:
  // Seconds of real time.
  float uiUpdateInterval = 1;

  void Created() override;
  void Frame() override;

 private:
  void AddPanel();
  void AddKey(const DebugAid& aid);
  void Use(const DebugAid& aid);
  void Show(const DebugAid* aid);

  std::vector<DebugAid> aids;
  std::vector<std::unique_ptr<Engine::InputAction>> keys;
  const DebugAid* shown = nullptr;
  double nextUpdate = 0;
  Engine::Widget* panel = nullptr;
  Engine::Label* text = nullptr;
};

// `vantelo --tools` has them.
void AddDebugAids();

}  // namespace DiceGame
