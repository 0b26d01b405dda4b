#include <fmt/format.h>
#include <unistd.h>

#include <charconv>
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

// Simulated players think less far than people. With these debts they win often enough to compare things.
constexpr float Mercy = 0.8f;

// Copies that players make of the game can't look for functions any more: all have to be found at the start.
void FindFunctionsAtStart(char** arguments) {
  if (std::getenv("LD_BIND_NOW")) return;
  setenv("LD_BIND_NOW", "1", 1);
  execv("/proc/self/exe", arguments);
}

template <class Number>
Number ReadNumber(std::string_view word) {
  Number number{};
  const auto [end, fault] = std::from_chars(word.data(), word.data() + word.size(), number);
  if (fault != std::errc() || end != word.data() + word.size())
    throw std::invalid_argument(fmt::format("\"{}\" should be a whole number.", word));
  return number;
}

// What the menu shows by this name, or in this place.
template <class Choice>
int FindChoice(std::string_view word, const std::vector<Choice>& choices) {
  std::string all;
  for (int i = 0; i < static_cast<int>(choices.size()); ++i) {
    if (word == choices[i].displayName || word == std::to_string(i)) return i;
    all += fmt::format("\n  {} {}", i, choices[i].displayName);
  }
  throw std::invalid_argument(fmt::format("There is no \"{}\". Name one of these, or its number:{}", word, all));
}

int FindDice(std::string_view word) { return FindChoice(word, DiceProfilePool::Instance().profiles); }

using Words = std::vector<std::string_view>;

[[noreturn]] void PlayByHand(const Words& words) {
  Terms terms;
  if (words.size() > 2) terms.vig = FindChoice(words[2], VigPool::Instance().levels);
  if (words.size() > 3) terms.profile = FindDice(words[3]);
  QuickRun run(words.size() > 1 ? ReadNumber<std::uint64_t>(words[1]) : 1, terms);
  HandPlayer player{std::string(words.at(0))};
  PlayRun(run, player);
  player.TellEnd(run);
}

void Compare(const Words& words) {
  const auto number = [&](size_t index, int otherwise) {
    return words.size() > index ? ReadNumber<int>(words[index]) : otherwise;
  };
  const int runs = number(0, 200), bans = number(1, 0);
  const int processes = number(2, static_cast<int>(sysconf(_SC_NPROCESSORS_ONLN)));
  const int usual = words.size() > 3 ? FindDice(words[3]) : 0;
  const auto play = [&](int profile, const DiceFaceData* banned) {
    return PlayRuns({.profile = profile, .mercy = Mercy}, runs, processes,
                    [banned] { return std::make_unique<SensiblePlayer>(banned); });
  };

  const auto& profiles = DiceProfilePool::Instance().profiles;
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

}  // namespace

// vantelo_balance --by-hand COMMANDS [SEED [LEVEL [DICE]]]: lets a person play; balance/by-hand makes that easier.
//
// vantelo_balance [RUNS [BANS [PROCESSES [DICE]]]]: lets two players play, and prints what came of it. With bans, each
// other set of dice is played as well, and the usual one again without each of the most frequent faces on winning dice.
int main(int count, char** arguments) {
  FindFunctionsAtStart(arguments);
  const Words words(arguments + 1, arguments + count);
  try {
    if (words.size() > 1 && words[0] == "--by-hand") PlayByHand({words.begin() + 1, words.end()});
    Compare(words);
  } catch (const std::invalid_argument& fault) {
    std::cerr << fault.what() << std::endl;
    return 2;
  }
}
