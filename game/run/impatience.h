#pragma once

#include "engine/input/input_action.h"
#include "engine/objects/single.h"

namespace DiceGame {

// Lets the player skip animations: hears that he wants to get on, while a roll is scored and there is only something to
// watch. Whoever shows something then comes to its end.
class Impatience final : public Engine::Single<Impatience> {
 public:
  Engine::Event<> OnClick;

  void Created() override;

 private:
  Engine::InputAction action{Engine::AnyClick({"<Keyboard>/space"})};
};

}  // namespace DiceGame
