#pragma once

#include "engine/widgets/widget.h"

namespace DiceGame {

// On a label whose text names other faces in links: pointing at a name shows that face, beside the panel around the
// label, or clicking it where faces open on a click. What covers the label covers its names too.
class FaceNameTooltipHandler final : public Engine::Component {
 public:
  void Created() override;
  void Frame() override;
  void Deactivated() override { Show(""); }

 private:
  void TakeClicksOn(const std::string& name);
  void Show(const std::string& name);

  // Below the pointer while clicks are wanted.
  std::string clickable;
  std::string shown;
};

}  // namespace DiceGame
