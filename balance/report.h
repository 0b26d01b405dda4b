#pragma once

#include <map>
#include <string>

#include "balance/tally.h"

namespace DiceGame {

using Outcomes = std::vector<Outcome>;
// With the name of their row.
using NamedOutcomes = std::pair<std::string, Outcomes>;

double ShareOfWins(const Outcomes& outcomes);
// How many of the won runs had each face on their dice at the end, from 0 to 1.
std::map<const DiceFaceData*, double> SharesOfWinningDice(const Outcomes& outcomes);

// The page that designers read. `sensible` begins with the usual dice at the lowest difficulty; `withoutFace` holds
// the runs of players who couldn't have a face.
std::string WriteReport(const Outcomes& careless, const std::vector<NamedOutcomes>& sensible,
                        const std::map<const DiceFaceData*, Outcomes>& withoutFace);

}  // namespace DiceGame
