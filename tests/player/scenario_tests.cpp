/*
 * Turns a file of scenarios into GoogleTest tests while the program runs, so AddTests has to be
 * called before the tests are started. A file that can't be read or parsed becomes a failing test
 * that tells why.
 */
#include "tests/player/scenario_tests.h"

#include <gtest/gtest.h>

#include <fstream>

#include "tests/player/words.h"

namespace DiceGame::Scenarios {

namespace {

void AddTest(const std::filesystem::path& file, const std::string& about, std::function<void()> play) {
  class Scenario : public testing::Test {
   public:
    Scenario(std::string file, std::function<void()> play) : file(std::move(file)), play(std::move(play)) {}
    void TestBody() override {
      try {
        play();
      } catch (const std::exception& failure) {
        FAIL() << file << ": " << failure.what();
      }
    }

   private:
    std::string file;
    std::function<void()> play;
  };
  const std::string name = fmt::format("{}: {}", file.stem().string(), about);
  // The two nulls say that the test has neither a type nor a value parameter.
  testing::RegisterTest("Scenarios", name.c_str(), nullptr, nullptr, file.c_str(), 1,
                        [file, play]() -> testing::Test* { return new Scenario(file.string(), play); });
}

}  // namespace

void AddTests(const std::filesystem::path& file) {
  try {
    std::ifstream stream(file);
    if (!stream) throw Failure("can't be read");
    Json scenarios = Json::parse(stream);
    // Looping over a lone object would visit its values, so it becomes a list of one.
    if (scenarios.is_object()) scenarios = Json::array({scenarios});
    // The test plays long after this loop has ended, so it holds its own copy of the scenario.
    for (const Json& scenario : scenarios) AddTest(file, scenario.at("about"), [scenario] { Player().Play(scenario); });
  } catch (const std::exception& failure) {
    AddTest(file, "is a list of scenarios", [text = std::string(failure.what())] { throw Failure(text); });
  }
}

}  // namespace DiceGame::Scenarios
