#pragma once

#include "engine/time/routine.h"
#include "engine/widgets/label.h"

namespace DiceGame {

// Tells in the main menu where the player stands in the leaderboard. Out of sight as long as that isn't known.
class RankDisplayUI final : public Engine::Component {
 public:
  // Builds the display on this component's widget.
  void Created() override;

 private:
  void RefreshSoon();
  void UpdateRank();

  Engine::Label* rankText = nullptr;
  Engine::Call refreshing = 0;
  bool isUpdatingRank = false;
};

void AddRankDisplay(const Engine::Widget& menu, const Engine::Place& place);

}  // namespace DiceGame
