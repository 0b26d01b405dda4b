#pragma once

#include "game/run/rotation_tracker.h"
#include "tests/game/flow/paper_run.h"

namespace DiceGame {

// Plays a whole run as someone who presses keys whenever he likes. Now and then he is lucky, or no run would get far.
struct CarelessPlayer {
  explicit CarelessPlayer(std::uint64_t seed) : run(seed), mood(seed) {}

  // False when the run doesn't come to an end.
  bool Play() {
    // Far more game time than 120 rolls take.
    for (double end = run.world.GameClock().now + 3600; !run.IsOver();) {
      if (run.world.GameClock().now > end) return false;
      run.Wait(mood.Range(0.0f, 0.5f));
      for (const Engine::Log::Line& line : Engine::Log::Take())
        if (line.level != Engine::Log::Level::Info) complaints.push_back(line.text);
      if (mood.Value() < 0.7f) run.Press(mood.Value() < 0.3f ? "space" : "enter");
      if (mood.Value() < 0.1f) TurnADie();
      if (mood.Value() < 0.1f) LoseFocus();
      if (mood.Value() < 0.05f) ScoreSystem::Instance().AddPoints(LoanSharkSystem::Instance().GetCurrentLoanAmount());
    }
    return true;
  }

  PaperRun run;
  // Warnings and errors.
  std::vector<std::string> complaints;

 private:
  void TurnADie() {
    auto dice = FaceApplicationSystem::Instance().GetAllDice();
    RotationTracker::Instance().PickSide(dice[mood.Range(0, static_cast<int>(dice.size()))], mood.Range(-1, 6));
  }
  void LoseFocus() {
    run.world.OnFocusChanged.Raise(false);
    run.Wait(mood.Range(0.0f, 0.2f));
    run.world.OnFocusChanged.Raise(true);
  }

  Engine::Random mood;
};

}  // namespace DiceGame
