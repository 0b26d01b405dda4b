/*
 * Sorts its own copy of the counts, so the caller's list keeps its order.
 */
#include "game/persistence/usage_counts.h"

namespace DiceGame {

FaceUsageCounts GetMostUsedFaces(FaceUsageCounts counts, size_t most) {
  std::ranges::stable_sort(counts, std::greater(), &FaceUsageCountEntry::count);
  if (counts.size() > most) counts.resize(most);
  return counts;
}

}  // namespace DiceGame
