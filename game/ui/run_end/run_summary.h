#pragma once

#include <array>

#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

// What came of a run: the coins, whether that was a record, and the faces that landed most.
class RunSummary final : public Engine::Component {
 public:
  // Canvas units.
  static constexpr Engine::Vec2 PanelSize{960, 224};

  void Fill();
  // The parts come into sight one after the other, from so many seconds on.
  void Arrive(float delay, float stagger);

  // Builds the panel on this component's widget.
  void Created() override;

 private:
  struct Slot {
    Engine::Image* tile;
    Engine::Label* count;
    SimpleTooltip* tooltip;
  };

  void AddSlots();
  void FillFaces();

  Engine::Label* totalPaidText = nullptr;
  Engine::Widget* newHighScore = nullptr;
  Engine::Label* mostUsedFacesLabel = nullptr;
  std::array<Slot, 3> slots{};
};

}  // namespace DiceGame
