#include <fmt/format.h>
#include <unistd.h>

#include <cstdlib>
#include <iostream>
#include <string_view>

#include "balance/hand_player.h"
#include "balance/report.h"
#include "game/faces/dice_face_database.h"
#include "game/profiles/dice_profile.h"
#include "game/profiles/vig_data.h"

using namespace DiceGame;

namespace {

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
// the higher difficulties are played as well, and the lowest again with each other set of dice and without each of the
// most frequent faces on winning dice.
int main(int count, char** arguments) {
  FindFunctionsAtStart(arguments);
  if (count > 2 && std::string_view(arguments[1]) == "--by-hand")
    PlayByHand(arguments[2], Number(count, arguments, 3, 1),
               {.vig = Number(count, arguments, 4, 0), .profile = Number(count, arguments, 5, 0)});
  const int runs = Number(count, arguments, 1, 200);
  const int bans = Number(count, arguments, 2, 0);
  const int processes = Number(count, arguments, 3, static_cast<int>(sysconf(_SC_NPROCESSORS_ONLN)));
  const Terms lowest{.profile = Number(count, arguments, 4, 0)};
  const auto play = [&](const Terms& terms, const DiceFaceData* banned) {
    return PlayRuns(terms, runs, processes, [banned] { return std::make_unique<SensiblePlayer>(banned); });
  };

  const Outcomes careless = PlayRuns(lowest, 10 * runs, processes, [] { return std::make_unique<CarelessPlayer>(); });
  std::vector<NamedOutcomes> sensible{{"sensible, vig 0", play(lowest, nullptr)}};
  const int levels = bans > 0 ? static_cast<int>(VigPool::Instance().levels.size()) : 1;
  for (int vig = 1; vig < levels; ++vig)
    sensible.emplace_back(fmt::format("sensible, vig {}", vig), play({.vig = vig, .profile = lowest.profile}, nullptr));
  const auto& profiles = DiceProfilePool::Instance().profiles;
  const int sets = bans > 0 ? static_cast<int>(profiles.size()) : 1;
  for (int i = 1; i < sets; ++i) sensible.emplace_back(profiles[i].displayName, play({.profile = i}, nullptr));

  const auto shares = SharesOfWinningDice(sensible.front().second);
  FaceList faces = DiceFaceDatabase::Instance().GetAllFaces();
  std::ranges::stable_sort(faces, std::greater(), [&](const DiceFaceData* face) { return shares.at(face); });
  std::map<const DiceFaceData*, Outcomes> withoutFace;
  for (int i = 0; i < bans; ++i) withoutFace[faces[i]] = play(lowest, faces[i]);
  std::cout << WriteReport(careless, sensible, withoutFace);
}
