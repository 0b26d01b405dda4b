#include "tests/player/careless_test.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <deque>
#include <filesystem>
#include <fstream>
#include <thread>

#include "tests/player/careless_player.h"

namespace DiceGame::Scenarios {

SeedRange carelessSeeds;

namespace {

constexpr int HastySteps = 300;
constexpr int ThoughtfulSteps = 50;
constexpr size_t LinesToTell = 25;

void PlayTwice(std::uint64_t seed) {
  const auto first = CarelessPlayer(seed).PlayWithThought(ThoughtfulSteps, 1);
  fmt::print("the same again, with other thoughts\n");
  const auto second = CarelessPlayer(seed).PlayWithThought(ThoughtfulSteps, 2);
  for (size_t step = 0; step < first.size(); ++step)
    if (first[step] != second[step])
      throw Failure(fmt::format("step {} of the same run differs:\n{}\n{}", step + 1, first[step], second[step]));
}

// In a program of its own, so that a crash or an endless loop ends this game alone.
class Game {
 public:
  explicit Game(std::uint64_t seed)
      : seed(seed),
        story(std::filesystem::temp_directory_path() / fmt::format("vantelo-careless-{}-{}", getpid(), seed)) {
    process = fork();
    if (process == 0) Start();
  }

  // What went wrong, or nothing.
  std::string End() {
    int status = 0;
    waitpid(process, &status, 0);
    std::string end = LastLines();
    std::filesystem::remove(story);
    if (status == 0) return "";
    if (WIFSIGNALED(status))
      end += WTERMSIG(status) == SIGPROF ? "it hangs" : fmt::format("it crashes: {}", strsignal(WTERMSIG(status)));
    return fmt::format("./test --careless {} tells the whole story, which ends so:\n{}", seed, end);
  }

 private:
  [[noreturn]] void Start() {
    const int file = open(story.c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600);
    dup2(file, STDOUT_FILENO);
    dup2(file, STDERR_FILENO);
    execl("/proc/self/exe", "vantelo_tests", "--careless", std::to_string(seed).c_str(), nullptr);
    _exit(127);
  }

  std::string LastLines() const {
    std::deque<std::string> lines;
    std::ifstream file(story);
    for (std::string line; std::getline(file, line);) {
      lines.push_back(line + "\n");
      if (lines.size() > LinesToTell) lines.pop_front();
    }
    std::string text;
    for (const std::string& line : lines) text += line;
    return text;
  }

  std::uint64_t seed;
  std::filesystem::path story;
  pid_t process;
};

TEST(Careless, APlayerWhoPressesEverythingBreaksNothing) {
  std::deque<Game> games;
  auto endFirst = [&games] {
    if (const std::string fault = games.front().End(); !fault.empty()) ADD_FAILURE() << fault;
    games.pop_front();
  };
  for (std::uint64_t played = 0; played < carelessSeeds.count; ++played) {
    if (games.size() >= std::thread::hardware_concurrency() && !games.empty()) endFirst();
    games.emplace_back(carelessSeeds.first + played);
  }
  while (!games.empty()) endFirst();
}

}  // namespace

int PlayCarelessly(std::uint64_t seed) {
  // Whoever clicks a link here must not open a browser: no other program can be found.
  setenv("PATH", "/dev/null", 1);
  try {
    CarelessPlayer(seed).PlayHastily(HastySteps);
    PlayTwice(seed);
    return 0;
  } catch (const std::exception& failure) {
    fmt::print("{}\n", failure.what());
    return 1;
  }
}

}  // namespace DiceGame::Scenarios
