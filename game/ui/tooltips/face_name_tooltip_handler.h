#pragma once

#include "engine/time/routine.h"
#include "engine/widgets/widget.h"

namespace DiceGame {

// On a label whose text names other faces in links: pointing at a name shows that face, beside the panel around the
// label. It needs no pointer events, so a tooltip can have live names and still let every click through.
class FaceNameTooltipHandler final : public Engine::Component {
 public:
  void Frame() override;
  void Deactivated() override { PointAt(""); }

 private:
  void PointAt(const std::string& name);

  std::string pointed;
  Engine::Call opening = 0;
  Engine::Ref<Engine::Widget> tooltip;
};

}  // namespace DiceGame
