#pragma once

#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/services/online/leaderboard_manager.h"

namespace DiceGame {

// One player's row in the leaderboard.
class LeaderboardEntryUI final : public Engine::Component {
 public:
  static constexpr float Height = 68;

  void Initialize(const LeaderboardEntry& entry, bool isCurrentPlayer);
  // Comes in after so many seconds.
  void Arrive(float delay);

  // Builds the row on this component's image.
  void Created() override;

 private:
  void SetTrophyIcon(int rank);

  Engine::Label* rankText = nullptr;
  Engine::Image* trophyIcon = nullptr;
  Engine::Label* playerNameText = nullptr;
  Engine::Label* moneyText = nullptr;
};

LeaderboardEntryUI& AddLeaderboardEntry(const Engine::Widget& parent, const Engine::Place& place);

}  // namespace DiceGame
