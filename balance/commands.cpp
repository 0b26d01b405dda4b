#include "balance/commands.h"

#include <unistd.h>

#include <iostream>

namespace DiceGame {

Commands::Command Commands::Ask(const std::string& screen) {
  std::string line;
  while (line.find_first_not_of(' ') == std::string::npos)
    if (!std::getline(file, line)) End(screen);
  previousScreen = screen + "> " + line + "\n\n";
  std::istringstream words(line);
  Command command;
  words >> command.name;
  for (int number = 0; words >> number;) command.numbers.push_back(number);
  return command;
}

// The run stops in the middle of its life: nothing of it can be taken down in order.
void Commands::End(const std::string& lastScreen) const {
  std::cout << previousScreen << lastScreen << "\n" << summary << std::endl;
  _exit(0);
}

}  // namespace DiceGame
