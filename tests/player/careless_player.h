#pragma once

#include "engine/base/random.h"
#include "tests/player/offers.h"
#include "tests/player/player.h"

namespace DiceGame::Scenarios {

// Plays the whole program from its start on, as someone who presses whatever the screen offers. Knows no screen by
// name, so that new ones are in reach by themselves. Throws a Failure when something is wrong, and prints each step.
class CarelessPlayer : public Engine::Living {
 public:
  // The same seed makes the same choices and brings the same luck.
  explicit CarelessPlayer(std::uint64_t seed);

  // Acts at any moment, whatever the game is doing.
  void PlayHastily(int steps);
  // Lets everything come to rest before each step, and then thinks. Answers what there was to see each time: the same
  // for a seed, however long the thoughts were.
  std::vector<std::string> PlayWithThought(int steps, std::uint64_t thoughts);

 private:
  void Act();
  void TakeAnOffer();
  void ClickADie();
  void PressAKey();
  void BeCurious();
  void LookAround();
  void LeaveTheRun();
  void LeaveByTheMenu();
  void Fumble();
  void LoseFocus();
  void Stutter();
  void ResizeWindow();
  void HaveLuck();

  void TakeHandAway();
  void Hold(const std::string& key, float seconds);
  void PointAround(double seconds);
  void PointAtSomething();
  std::string PointAtADie(Engine::Random& choice);
  void Click(Engine::Vec2 place);
  void Drag(Engine::Vec2 from, Engine::Vec2 to);
  Engine::Vec2 Anywhere();
  void Do(const std::string& word, const nlohmann::json& value);
  void Wait(double seconds);
  void WaitForRest();

  void Tell(const std::string& what);
  void LookForLeftovers();
  void LookForFaults();
  bool IsInRun();
  std::string Figure(const std::string& word);
  std::string Figures();
  std::string Sight();

  template <class T>
  const T& OneOf(const std::vector<T>& list) {
    return list[mood.Range(0, static_cast<int>(list.size()))];
  }

  Player player;
  Engine::Random mood;
  // Where he only points. It must not matter, and so it may differ when he plays the same again.
  Engine::Random curiosity;
  std::map<std::string, int> looks;
  // How often each control was used: what is new is tried first.
  std::map<std::string, int> uses;
  // The controls that ended a run.
  std::set<std::string> regrets;
  bool hasSceneChanged = false;
  std::string lastFigures;
  int stepsWithoutChange = 0;
  double lastOffer = 0;
};

}  // namespace DiceGame::Scenarios
