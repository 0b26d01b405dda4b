#pragma once

#include <optional>

#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/devtools/face_simulation_runner.h"

namespace DiceGame {

// The designer's bench: lays out faces as cards, lets them land together round by round, simulated or in a real run,
// and tells what came of it.
class FaceDisplayTester final : public Engine::Component {
 public:
  void Created() override;

 private:
  void AddBoard();
  void AddResults();
  // All faces, or those of one rarity. What was chosen stays.
  void Populate(const FaceList& found);
  void AddCard(const DiceFaceData& face);
  std::string Describe(const DiceFaceData& face) const;
  void AddCopy(const DiceFaceData& face);

  void RunTest();
  void RunNextRound();
  void ResetSimulation(std::string_view news = "");
  void Show(const TestResult& round);
  void Tell(const std::string& text, const std::string& more = "");
  void SetIsRunning(bool isRunning);

  // With as many of each as shall land together.
  FaceList facesToTest;
  std::optional<FaceSimulationRunner> simulation;
  bool isReal = true;
  std::vector<TestResult> history;
  Engine::Widget* cards = nullptr;
  Engine::Label* results = nullptr;
  Engine::Label* details = nullptr;
  Engine::Button* nextRound = nullptr;
  Engine::Button* reset = nullptr;
};

// `vantelo --bench` shows it.
void BuildFaceBench();

}  // namespace DiceGame
