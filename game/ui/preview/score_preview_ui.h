#pragma once

#include "game/scoring/score_preview_system.h"
#include "game/ui/preview/dice_result_item_ui.h"
#include "game/ui/preview/score_numbers.h"

namespace DiceGame {

// What the roll will earn and why, while faces are chosen.
class ScorePreviewUI final : public Engine::Component {
 public:
  float panelFadeDuration = 0.15f;

  // Builds the panel on this component's widget.
  void Created() override;
  void Activated() override;

 private:
  void Refresh();
  void ShowScore(const ScorePreview& preview);
  void ShowPassives(const std::vector<ActivePassiveEffect>& activePassives);
  void ShowBreakdown(const ScoreBreakdownData& data);
  void FitRows();
  // How high it is then.
  float FitBreakdown(float textSize);

  Engine::Widget* panel = nullptr;
  ScoreNumbers numbers;
  Engine::Widget* rows = nullptr;
  Engine::Widget* passives = nullptr;
  Engine::Widget* breakdown = nullptr;
  Engine::Label* pointsBreakdown = nullptr;
  Engine::Label* multiplierBreakdown = nullptr;
  // One for each die there ever was; those that are too many are switched off.
  std::vector<DiceResultItemUI*> items;
  std::string lastBreakdownText;
  // Empty until this roll's first score is shown.
  std::optional<int> lastScore;
};

}  // namespace DiceGame
