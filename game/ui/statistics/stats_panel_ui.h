#pragma once

#include "engine/objects/single.h"
#include "engine/widgets/label.h"
#include "game/persistence/game_stats_save_data.h"
#include "game/ui/pages/page.h"

namespace DiceGame {

// What the player has reached in all his runs, with which dice, and the faces that served him most.
class StatsPanelUI final : public Engine::Single<StatsPanelUI, Page> {
 public:
  void Created() override;

 private:
  struct UsedFace {
    Engine::Image* tile;
    Engine::Label* usage;
  };

  void Refresh() override;
  void AddFigures(const Engine::Widget& board);
  void AddMostUsedFaces(const Engine::Widget& board);
  void AddDice(const Engine::Widget& board);
  void UpdateGlobalStats(const GameStatsSaveData& stats);
  void UpdateMostUsedFaces(const GameStatsSaveData& stats);
  void UpdateDiceStats(const GameStatsSaveData& stats);

  Engine::Label* highestMoneyAllTimeText = nullptr;
  std::vector<Engine::Label*> figures;
  Engine::Label* mostUsedFacesLabel = nullptr;
  // Most used first.
  std::vector<UsedFace> mostUsedFaces;
  Engine::Image* dicePanel = nullptr;
  Engine::Widget* diceStatsContainer = nullptr;
};

}  // namespace DiceGame
