#include <fmt/format.h>
#include <unistd.h>

#include <cstdlib>
#include <iostream>
#include <string_view>

#include "balance/hand_player.h"
#include "balance/report.h"
#include "game/faces/dice_face_database.h"
#include "game/profiles/dice_profile.h"

using namespace DiceGame;

namespace {

// Simulated players think less far than people. With these debts they win often enough to compare things.
constexpr float Mercy = 0.8f;

// Copies that players make of the game can't look for functions any more: all have to be found at the start.
void FindFunctionsAtStart(char** arguments) {
  if (std::getenv("LD_BIND_NOW")) return;
  setenv("LD_BIND_NOW", "1", 1);
  execv("/proc/self/exe", arguments);
}

int Number(int count, char** arguments, int index, int otherwise) {
  return count > index ? std::atoi(arguments[index]) : otherwise;
}

[[noreturn]] void PlayByHand(const std::string& commandFile, std::uint64_t seed, const Terms& terms) {
  QuickRun run(seed, terms);
  HandPlayer player(commandFile);
  PlayRun(run, player);
  player.TellEnd(run);
}

}  // namespace

// vantelo_balance --by-hand COMMANDS SEED [VIG] [PROFILE]: lets a person play; balance/by-hand makes that easier.
//
// vantelo_balance [RUNS] [BANS] [PROCESSES] [PROFILE]: lets two players play, and prints what came of it. With bans,
// each other set of dice is played as well, and the usual one again without each of the most frequent faces on winning
// dice.
int main(int count, char** arguments) {
  FindFunctionsAtStart(arguments);
  if (count > 2 && std::string_view(arguments[1]) == "--by-hand")
    PlayByHand(arguments[2], Number(count, arguments, 3, 1),
               {.vig = Number(count, arguments, 4, 0), .profile = Number(count, arguments, 5, 0)});
  const int runs = Number(count, arguments, 1, 200);
  const int bans = Number(count, arguments, 2, 0);
  const int processes = Number(count, arguments, 3, static_cast<int>(sysconf(_SC_NPROCESSORS_ONLN)));
  const auto play = [&](int profile, const DiceFaceData* banned) {
    return PlayRuns({.profile = profile, .mercy = Mercy}, runs, processes,
                    [banned] { return std::make_unique<SensiblePlayer>(banned); });
  };

  const auto& profiles = DiceProfilePool::Instance().profiles;
  const int usual = Number(count, arguments, 4, 0);
  const Outcomes careless = PlayRuns({.profile = usual, .mercy = Mercy}, 10 * runs, processes,
                                     [] { return std::make_unique<CarelessPlayer>(); });
  std::vector<NamedOutcomes> sensible{{profiles.at(usual).displayName, play(usual, nullptr)}};
  for (int i = 0; bans > 0 && i < static_cast<int>(profiles.size()); ++i)
    if (i != usual) sensible.emplace_back(profiles[i].displayName, play(i, nullptr));

  const auto shares = SharesOfWinningDice(sensible.front().second);
  FaceList faces = DiceFaceDatabase::Instance().GetAllFaces();
  std::ranges::stable_sort(faces, std::greater(), [&](const DiceFaceData* face) { return shares.at(face); });
  std::map<const DiceFaceData*, Outcomes> withoutFace;
  for (int i = 0; i < bans; ++i) withoutFace[faces[i]] = play(usual, faces[i]);
  std::cout << WriteReport(careless, sensible, withoutFace);
}
