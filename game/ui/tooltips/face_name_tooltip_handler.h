#pragma once

#include "engine/time/routine.h"
#include "engine/widgets/widget.h"

namespace DiceGame {

// On a label whose text names other faces in links: pointing at a name shows that face, beside the panel around the
// label. What covers the label covers its names too.
class FaceNameTooltipHandler final : public Engine::Component {
 public:
  void Created() override;
  void Frame() override;
  void Deactivated() override { PointAt(""); }

 private:
  void PointAt(const std::string& name);

  std::string pointed;
  Engine::Call opening = 0;
  Engine::Ref<Engine::Widget> tooltip;
};

}  // namespace DiceGame
