/*
 * Splits the coins in sight into those that have arrived and those still on their way, so that a
 * display can follow the flight instead of the score. Each processed face sends off what is new,
 * and a timer as long as the flight books it as arrived. Every recount raises OnCounted, from
 * which a listener can read Count and call Ring.
 */
#include "game/ui/table/arriving_coins.h"

#include "engine/base/numbers.h"
#include "engine/drawing/camera.h"
#include "engine/time/routine.h"
#include "engine/widgets/widget_tweens.h"
#include "game/presentation/sound_manager.h"
#include "game/run/score_system.h"
#include "game/scoring/sequential_effect_processor.h"
#include "game/scoring/show/score_feedback.h"
#include "game/ui/preview/sequential_processing_ui.h"
#include "game/ui/table/coin_flight.h"

namespace DiceGame {

using namespace Engine;

void ArrivingCoins::Activated() {
  ScoreSystem::Instance().OnScoreChanged.SubscribeWhileActive(this, [this](int) { Recount(); });
  auto& scoring = SequentialEffectProcessor::Instance();
  scoring.OnFaceProcessed.SubscribeWhileActive(
      this, [this](const DiceRollResult& result, auto&&...) { ShowFlight(result, SendOff()); });
  scoring.OnSequentialProcessingComplete.SubscribeWhileActive(this, [this](auto&&...) { SendOff(); });
  Recount();
}

int ArrivingCoins::InSight() {
  return SaturatingAdd(ScoreSystem::Instance().GetCurrentScore(),
                       SequentialEffectProcessor::Instance().GetCoinsInSight());
}

int ArrivingCoins::SendOff() {
  // What is in sight but neither flying nor arrived is new: with 120 in sight, 15 flying and 100
  // arrived, 5 set off.
  const int coming = InSight() - inFlight - arrived;
  inFlight += coming;
  ++flights;
  CallLater(this, CoinFlightSeconds, [this, coming] {
    inFlight -= coming;
    // This has to drop before Recount, whose listeners may call Ring, and Ring is silent while a
    // flight is open.
    --flights;
    Recount();
    if (coming > 0) Pulse(goal, 1.15f, 0.08f, 0.15f);
  });
  return coming;
}

// From the die, or from the roll's sum where a face pays without having landed.
void ArrivingCoins::ShowFlight(const DiceRollResult& from, int coming) const {
  // Small sums get no more pieces than they have coins.
  const int pieces = std::min(coming, Round(Lerp(3, MostCoinsInFlight, GreatnessOf(coming))));
  const auto* camera = World::Current().Find<Camera>();
  const auto* tally = World::Current().Find<SequentialProcessingUI>();
  if (from.dice && camera)
    FlyCoins(Vec2(camera->WorldToScreen(from.dice->GetObject().Position())), goal, pieces);
  else if (tally)
    FlyCoins(tally->Sum(), goal, pieces);
}

void ArrivingCoins::Recount() {
  // What turned dice cost may go before the last coins have come.
  arrived = std::max(0, InSight() - inFlight);
  OnCounted.Raise();
}

void ArrivingCoins::Ring(int mostToSee) {
  if (flights > 0 || SequentialEffectProcessor::Instance().IsProcessing()) return;
  const int visible = std::min(arrived, mostToSee);
  // The mark also falls when coins are spent, so that later gains are heard again.
  if (visible > std::exchange(heard, visible)) Play(&SoundManager::PlayScoreIncreaseSound);
}

}  // namespace DiceGame
