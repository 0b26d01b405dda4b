#pragma once

#include "game/tricks/curses/curse_manager.h"
#include "game/ui/deals/deal_screen.h"

namespace DiceGame {

// Offers a table's worth of trouble for a great face.
class CurseSelectionDialog final : public DealScreen {
 public:
  bool Begin(int table) override;

  // Builds the dialog on this component's widget.
  void Created() override;

 private:
  void AddCurse(const CurseOffer& offer);
  void AddReward(const Engine::Widget& row, const FaceInstancePtr& face) const;
  void OnCurseSelected(const CurseOffer& offer);
};

void BuildCurseDialog(const Engine::Widget& canvas);

}  // namespace DiceGame
