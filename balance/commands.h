#pragma once

#include <fstream>
#include <sstream>
#include <string>
#include <vector>

namespace DiceGame {

// What a person wants to do, a line of words each, from a file that grows as he plays: the same seed and the same
// commands bring the same run. When none is left, the program ends and shows where the run stands.
class Commands {
 public:
  struct Command {
    std::string name;
    std::vector<int> numbers;

    // -1 where there is none.
    int Number(size_t index) const { return index < numbers.size() ? numbers[index] : -1; }
  };

  explicit Commands(const std::string& fileName) : file(fileName) {}

  Command Ask(const std::string& screen);
  [[noreturn]] void End(const std::string& lastScreen) const;

  // Printed below the last screen.
  std::string summary;

 private:
  std::ifstream file;
  std::string previousScreen;
};

}  // namespace DiceGame
