#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <iostream>

#include "engine/storage/paths.h"
#include "game/run/run_terms.h"
#include "tests/game/effects/random_turns.h"
#include "tests/game/services/online/playfab_stand_in.h"
#include "tests/log_of_test.h"
#include "tests/player/careless_test.h"
#include "tests/player/scenario_tests.h"

namespace {
// Tests never touch the records of the person who runs them.
class EmptyUserFolder {
 public:
  EmptyUserFolder() {
    folder = std::filesystem::temp_directory_path() / fmt::format("vantelo-tests-{}", getpid());
    std::filesystem::create_directories(folder);
    setenv("VANTELO_USER_FOLDER", folder.c_str(), 1);
  }
  ~EmptyUserFolder() { std::filesystem::remove_all(folder); }

 private:
  std::filesystem::path folder;
};

// How many games are to be played: without any, the tests would pass and have shown nothing.
unsigned NumberOf(const std::string& word) {
  const int number = std::stoi(word);
  if (number < 1) throw std::invalid_argument("There must be at least one game to play.");
  return static_cast<unsigned>(number);
}

// Files named on the command line are played alone; otherwise all scenarios belong to the tests.
void AddScenarios(const std::vector<std::string>& files) {
  for (const std::string& file : files) DiceGame::Scenarios::AddTests(file);
  if (!files.empty()) {
    GTEST_FLAG_SET(filter, "Scenarios.*");
    return;
  }
  std::set<std::filesystem::path> all;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(Engine::AssetPath("../tests/scenarios")))
    if (entry.path().extension() == ".json") all.insert(entry.path().lexically_normal());
  for (const auto& file : all) DiceGame::Scenarios::AddTests(file);
}

// The game beside 200 others, who live on this computer as long as its window is open.
int PlayWithOthers() {
  const DiceGame::PlayFabStandIn others;
  const pid_t game = fork();
  if (game == 0) {
    execl(VANTELO_PROGRAM, "vantelo", nullptr);
    _exit(127);
  }
  int status = 0;
  waitpid(game, &status, 0);
  return status == 0 ? 0 : 1;
}
}  // namespace

int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  const std::vector<std::string> words(arguments + 1, arguments + count);
  const EmptyUserFolder folder;
  DiceGame::RunTerms::readsFile = false;
  if (words == std::vector<std::string>{"--online"}) return PlayWithOthers();
  const bool isCareless = !words.empty() && words[0] == "--careless";
  if (isCareless && words.size() == 2) return DiceGame::Scenarios::PlayCarelessly(std::stoull(words[1]));
  if (isCareless && words.size() == 3) {
    DiceGame::Scenarios::carelessSeeds = {std::stoull(words[1]), NumberOf(words[2])};
    GTEST_FLAG_SET(filter, "Careless.*");
  } else if (words.size() == 2 && words[0] == "--random-runs") {
    DiceGame::randomRuns = static_cast<int>(NumberOf(words[1]));
    GTEST_FLAG_SET(filter, "RandomTurns.*");
  } else {
    AddScenarios(words);
  }
  testing::UnitTest::GetInstance()->listeners().Append(new LogOfTest);
  int result = RUN_ALL_TESTS();
  const auto* tests = testing::UnitTest::GetInstance();
  // Whoever asks for tests that don't exist must not believe that they pass.
  if (tests->test_to_run_count() == 0) result = 1;
  // A line that scripts can count on, whichever framework stands behind it.
  std::cout << fmt::format("{} passed, {} failed\n", tests->successful_test_count(), tests->failed_test_count());
  return result;
}
