#pragma once

#include <vector>

#include "engine/time/tween.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/tricks/trick.h"

namespace DiceGame {

// Tells beside the table what bends the run now.
class ModifierInfoUI final : public Engine::Component {
 public:
  // Seconds.
  float fadeDuration = 0.3f;
  float flashDuration = 0.3f;
  int flashCount = 3;

  // When one of them has just refused something.
  void FlashModifierText();

  // Builds the list on this component's widget.
  void Created() override;
  void Activated() override;
  void LateFrame() override;

 private:
  struct Notice {
    // The number of its object.
    std::uint64_t trick;
    Engine::Label* text;
    Engine::Label* state;
  };

  void Rebuild(const std::vector<const Trick*>& tricks);
  Notice AddNotice(const Trick& trick);

  Engine::Widget* list = nullptr;
  std::vector<Notice> notices;
  Engine::Tween flash;
};

}  // namespace DiceGame
