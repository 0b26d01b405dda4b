#pragma once

#include "balance/commands.h"
#include "balance/players.h"

namespace DiceGame {

// A person at a terminal, who sees what the window would show him.
class HandPlayer final : public Player {
 public:
  explicit HandPlayer(const std::string& commandFile);

  void PickSides(QuickRun& run) override;
  bool ThrowAgain(QuickRun& run) override;
  void VisitShop(QuickRun& run) override;
  void OpenTable(QuickRun& run) override;
  void VisitTable(QuickRun& run) override;
  [[noreturn]] void TellEnd(const QuickRun& run);

 private:
  using Command = Commands::Command;

  // Shows the purse, the rules in force, the screen and what the last command came to.
  Command Ask(const std::string& screen);
  // What can be done on every screen.
  void DoAnywhere(QuickRun& run, const Command& command);
  void Move(QuickRun& run, const Command& command);
  bool Place(QuickRun& run, int die, int side);
  void Buy(QuickRun& run, const Command& command);
  void ChooseCurse(QuickRun& run);
  void VisitBackRoom(QuickRun& run);
  void ChooseReward(QuickRun& run);
  void SkipDebt(QuickRun& run);

  Commands commands;
  std::string note;
  // Dice to be thrown again.
  std::optional<Command> rerollWish;
};

}  // namespace DiceGame
