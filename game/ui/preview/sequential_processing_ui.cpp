#include "game/ui/preview/sequential_processing_ui.h"

#include "engine/base/numbers.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/look/look.h"
#include "game/scoring/show/score_feedback.h"

namespace DiceGame {

using namespace Engine;

namespace {

constexpr float FadeDuration = 0.15f;

// Seconds that a number takes to its new value, and how far it grows meanwhile.
struct Strength {
  float duration, pop;
  Ease ease;
};

// Changes below `subtle` are small, those below `medium` are ordinary, and from three times that on nothing gets
// larger. A small one makes the number dip instead of grow.
Strength StrengthOf(float change, float subtle, float medium) {
  constexpr float LeastDuration = 0.15f, Duration = 0.4f, MostDuration = 0.8f;
  constexpr float LeastPop = 1.02f, Pop = 1.1f, MostPop = 1.25f;
  if (change < subtle) {
    const float part = change / subtle;
    return {Lerp(LeastDuration, 0.6f * Duration, part), Lerp(LeastPop, 0.8f * Pop, part), Ease::OutQuad};
  }
  if (change < medium) {
    const float part = (change - subtle) / (medium - subtle);
    return {Lerp(0.6f * Duration, Duration, part), Lerp(0.8f * Pop, Pop, part), Ease::OutCubic};
  }
  const float part = std::min(1.0f, (change - medium) / (2 * medium));
  return {Lerp(Duration, MostDuration, part), Lerp(Pop, MostPop, part), Ease::OutBack};
}

// Starts at the value that the last count was meant to reach. An ease may shoot past its end; a number must not, or the
// player reads a wrong one.
template <class Show>
Tween Count(Label& label, float from, float to, const Strength& strength, Show show) {
  return Travel(&label, strength.duration, {}, [=](float way) { show(way >= 1 ? to : Lerp(from, to, way)); })
      .With(strength.ease);
}

// Canvas units of the panel's lower part.
constexpr float SumHeight = 160;

}  // namespace

void SequentialProcessingUI::Created() {
  panel = &AddWidget<Image>(*Get<Widget>(), "Tally", Place::Top(0, 216 + SumHeight), Look::Panel());
  Widget& inside =
      AddWidget(*panel, "Inside", Place::Fill({.left = 32, .right = 32, .top = 28, .bottom = 20 + SumHeight}));
  numbers = ScoreNumbers(inside);
  TextStyle style{.font = Font::Display, .size = 36};
  diceScoreText =
      &AddWidget<Label>(inside, "Points gained", Place::At({0, 0}, {0, 0}, {220, 46}), "", style, Look::Coins);
  style.align = Align::Right;
  diceMultiplierText =
      &AddWidget<Label>(inside, "Multiplier gained", Place::At({1, 0}, {0, 0}, {220, 46}), "", style, Look::Pips);
  const Place below{{0.5f, 0}, {0.5f, 0}, {0.5f, 0.5f}, {0, 0.5f * SumHeight + 14}, {460, 200}};
  sumText = &AddWidget<Label>(*panel, "Sum", below, "",
                              TextStyle{.font = Font::Display, .size = 170, .align = Align::Center}, Look::Coins);
  sumText->SetShrinks(true);
  sumText->SetShadow(8);
  SetShown(*panel, false, 0);
}

void SequentialProcessingUI::Activated() {
  auto& processor = SequentialEffectProcessor::Instance();
  processor.OnFaceProcessed.SubscribeWhileActive(this, [this](const DiceRollResult& result, const RollTotals& totals,
                                                              RollResults) { HandleFaceProcessed(result, totals); });
  processor.OnSequentialProcessingComplete.SubscribeWhileActive(this, [this](const RollTotals& totals, int) {
    CountTo(totals);
    if (totals.Score() > 0) CrownSum(totals.Score());
    StartRoutine(this, CloseSoon());
  });
}

void SequentialProcessingUI::HandleFaceProcessed(const DiceRollResult& result, const RollTotals& totals) {
  if (!std::exchange(isOpen, true)) StartFromZero();
  CountTo(totals);
  ShowSum(totals.Score());
  if (result.points > 0) PopUp(*diceScoreText, fmt::format("+{}", result.points));
  if (result.multiplier > 0) PopUp(*diceMultiplierText, fmt::format("+{}", Fixed(result.multiplier, 1)));
}

void SequentialProcessingUI::StartFromZero() {
  scoreCount.Kill();
  multiplierCount.Kill();
  numbers.SetPoints(currentScore = 0);
  numbers.SetMultiplier(currentMultiplier = 1);
  sumText->SetText("");
  SetShown(*panel, true, 0);
}

void SequentialProcessingUI::CountTo(const RollTotals& totals) {
  const float points = static_cast<float>(totals.basePoints);
  const float from = static_cast<float>(std::exchange(currentScore, totals.basePoints));
  if (from != points) {
    const Strength strength = StrengthOf(std::abs(points - from), 5, 20);
    scoreCount.Kill();
    scoreCount =
        Count(*numbers.points, from, points, strength, [this](float value) { numbers.SetPoints(Round(value)); });
    Pulse(*numbers.points, strength.pop, 0.3f * strength.duration, 0.7f * strength.duration);
  }
  const float factor = 1 + totals.multiplierSum;
  const float fromFactor = std::exchange(currentMultiplier, factor);
  if (fromFactor == factor) return;
  multiplierCount.Kill();
  multiplierCount =
      Count(*numbers.multiplier, fromFactor, factor, StrengthOf(std::abs(factor - fromFactor), 0.1f, 0.5f),
            [this](float value) { numbers.SetMultiplier(value); });
}

// At once, so that it can be read until the panel goes, and in the size that it deserves.
void SequentialProcessingUI::ShowSum(int coins) {
  if (coins <= 0) return;
  sumText->SetText(Money(coins));
  CompleteTweens(&sumText->GetObject());
  sumText->GetObject().SetLocalScale(Vec3(Lerp(0.45f, 1, GreatnessOf(coins))));
  PunchScale(sumText->GetObject(), Vec3(0.1f), 0.2f, 5, 0.3f);
}

void SequentialProcessingUI::CrownSum(int coins) {
  ShowSum(coins);
  CompleteTweens(&sumText->GetObject());
  PunchScale(sumText->GetObject(), Vec3(0.15f + 0.35f * GreatnessOf(coins)), 0.4f, 5, 0.4f);
}

Routine SequentialProcessingUI::CloseSoon() {
  co_await Finished(scoreCount);
  co_await Finished(multiplierCount);
  // To be read.
  co_await Seconds(0.3f);
  isOpen = false;
  SetShown(*panel, false, FadeDuration);
}

}  // namespace DiceGame
