#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/sprites/look.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/run/turn_state.h"
#include "game/ui/run_end/run_summary.h"
#include "game/ui/shark/shark_portrait.h"

namespace DiceGame {

// What all ends of a run share: the shark comes up, the news appear beside him one after the other, and two buttons
// lead on.
class EndScreen : public Engine::Component {
 public:
  // Canvas units from the middle to where everything beside the shark begins.
  static constexpr float TextLeft = -60;

  // Seconds.
  float fadeInDuration = 0.5f;
  float sharkEntranceDuration = 0.5f;
  float panelScaleDuration = 0.4f;
  // Between two texts that appear.
  float elementStaggerDelay = 0.1f;
  // Canvas units that the shark rises by.
  float sharkSlideDistance = 300;
  // Parts of its size that the screen begins with.
  float panelScaleBounce = 1.1f;

  bool IsShowing() const { return isShowing; }

 protected:
  // Builds the screen on this component's widget.
  void Build(const std::string& title, Engine::Color titleColor, SharkPose pose);
  // Coins that pile up before the shark once the screen is there.
  void AddCoinStack(float right, float height);
  // All stand below the title, in the order in which they are added; the buttons come last, in a row.
  Engine::Label& AddText(float height, Engine::TextStyle style, Engine::Color color = Engine::Look::Text);
  void AddSummary();
  Engine::Button& AddButton(const std::string& text, Engine::Look::ButtonKind kind, std::function<void()> handler);

  // Shows the screen and stops the run's keys. False while it is there already.
  bool Show();
  // Gives the table back at once, and fades meanwhile.
  void Hide();
  // While the player looks at something else.
  void StepAside(bool isAside);

  Engine::Widget* content = nullptr;
  SharkPortrait* loanSharkSprite = nullptr;
  std::vector<Engine::Image*> coinStacks;

 private:
  void Arrive();

  Engine::Widget* panel = nullptr;
  std::vector<Engine::Label*> texts;
  RunSummary* summary = nullptr;
  // Canvas units, from the middle up to the next text and to the right to the next button.
  float nextText = 100;
  float nextButton = 0;
  bool isShowing = false;
  InputBlock inputBlock;
};

}  // namespace DiceGame
