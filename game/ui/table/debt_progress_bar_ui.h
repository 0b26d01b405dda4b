#pragma once

#include <vector>

#include "engine/time/tween.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/ui/shark/shark_portrait.h"
#include "game/ui/table/arriving_coins.h"

namespace DiceGame {

// How far the coins have come towards the debt, and how many rounds are left for the rest.
class DebtProgressBarUI final : public Engine::Component {
 public:
  // Coins beyond the debt that fill each of the layers over the bar.
  static constexpr int OverfillTiers = 7;
  int overfillAmount = 50;
  // Seconds.
  float fillAnimationDuration = 0.4f;
  float slideAnimationDuration = 0.3f;
  // Canvas units upwards to where the display hides.
  float hideOffset = 160;

  // The debt's end: its coins go to the shark, or there are too few of them.
  void Settle(bool isPaid);

  // For screens that need the room. Hidden, the display listens to nobody.
  void Show();
  void Hide();
  bool IsShowing() const { return isShowing; }

  // Builds the display on this component's widget.
  void Created() override;
  void Activated() override;
  void Deactivated() override;

 private:
  void UpdateProgress();
  void ShowCoins(int coins, int debt);
  void WriteCoins(int written, int debt);
  void ExplainDebt();
  void UpdateTable();
  static std::string WhatIsMissing();
  void UpdateRounds();
  void ShowEarlyPips();
  void FillBar(Engine::Image& bar, float fill);
  void SetLastRound(bool isLast);
  void UpdateShark();

  // The bar itself, and above it the layers of what is earned beyond the debt.
  std::vector<Engine::Image*> bars;
  Engine::Widget* track = nullptr;
  Engine::Label* tableNumberText = nullptr;
  Engine::Label* roundsText = nullptr;
  Engine::Widget* progress = nullptr;
  Engine::Widget* paidSign = nullptr;
  Engine::Label* progressText = nullptr;
  // What the first roll can still win.
  Engine::Label* earlyText = nullptr;
  ArrivingCoins* arriving = nullptr;
  // The bar counts up to the coins.
  int shownCoins = 0;
  SharkPortrait* shark = nullptr;
  Engine::Vec2 restingPlace{0};
  Engine::Tween slide, roundsShake, count;
  bool isShowing = true;
  bool isLastRound = false;
  // The number of the debt that was celebrated last: each is once, also one that started out of this bar's sight.
  int reachedDebt = 0;
};

}  // namespace DiceGame
