#pragma once

#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/flow/table_opening.h"
#include "game/run/turn_state.h"

namespace DiceGame {

// What the curses and the back room share: a dark room with a few cards, of which the player may take one before the
// table begins, or none.
class DealScreen : public TableOpening {
 public:
  // Seconds in which it grows in, and shrinks away.
  float growDuration = 0.3f;
  float shrinkDuration = 0.2f;

  // A face that was bought here is placed meanwhile; when that is cancelled, the screen shows again.
  bool IsOver() const override { return !isShowing; }

 protected:
  // Builds the screen on this component's widget. The last button leaves all as it is.
  void Build(const std::string& title, const std::string& intro, const std::string& refusal);

  void Open();
  void Close();
  void ClearCards();
  // A column of widgets.
  Engine::Image& AddCard(const std::string& name, Engine::Color edge);
  Engine::Label& AddCardText(const Engine::Widget& card, const std::string& text, Engine::TextStyle style,
                             Engine::Color color = Engine::Look::Text);
  // At the card's lower edge, and named like the card. It alone makes the deal, which nobody can take back.
  void AddCardButton(Engine::Image& card, const std::string& text, Engine::Look::ButtonKind kind,
                     std::function<void()> choose);

 private:
  void SetOpen(bool isOpen);
  void Refuse();

  Engine::Widget* panel = nullptr;
  // All but the dark room itself.
  Engine::Widget* content = nullptr;
  Engine::Widget* cards = nullptr;
  InputBlock inputBlock;
  bool isShowing = false;
};

}  // namespace DiceGame
