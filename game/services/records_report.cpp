/*
 * Builds a readable report from the saved statistics without changing them. The sections on all
 * dice, on each profile and on gold faces are written one after the other, while faults are
 * gathered in a text of their own, so that the summary can come last and cover all the counts.
 */
#include "game/services/records_report.h"

#include <fmt/format.h>

#include "game/faces/dice_face_database.h"
#include "game/persistence/save_system.h"
#include "game/services/achievement_manager.h"

namespace DiceGame {

namespace {

// Caps on the lists below: ten faces for all dice together, three for each profile.
constexpr size_t MostOfAll = 10, MostOfEachSet = 3;

// A record may name a face that the database doesn't find; its id then stands in for the title.
std::string TitleOf(const std::string& faceID) {
  const DiceFaceData* face = DiceFaceDatabase::Instance().GetFaceByName(faceID);
  return face ? face->title : faceID;
}

// An empty result means that no count is below zero, and the summary relies on that. The second
// argument is put right behind the face's id, so it needs its own leading space.
std::string FindNegative(const FaceUsageCounts& counts, std::string_view where) {
  std::string faults;
  for (const FaceUsageCountEntry& face : counts)
    if (face.count < 0) faults += fmt::format("❌ Negative count for {}{}: {}\n", face.faceID, where, face.count);
  return faults;
}

std::string DescribeGold() {
  const std::vector<std::string>& ids = SaveSystem::Instance().GetGameStats().discoveredGoldFaceIDs;
  std::string text = fmt::format("\n--- GOLD FACES ---\nGold faces discovered count: {}\n", ids.size());
  for (const std::string& id : ids) text += fmt::format("  - {}\n", id);
  // Find may give nothing, and the progress line is then left out.
  if (const auto* achievements = AchievementManager::Find()) {
    const auto [current, target] = achievements->GetProgress("strike_gold");
    text += fmt::format("Strike Gold progress: {}/{}\n", current, target);
  }
  return text;
}

}  // namespace

std::string DiagnoseFaceUsageData() {
  const GameStatsSaveData& stats = SaveSystem::Instance().GetGameStats();
  std::string faults = FindNegative(stats.globalFaceUsageCounts, "");
  std::string text = fmt::format("--- GLOBAL FACE USAGE (ALL-TIME) ---\n✓ Global face usage: {} unique faces\n",
                                 stats.globalFaceUsageCounts.size());
  for (const FaceUsageCountEntry& face : GetMostUsedFaces(stats.globalFaceUsageCounts, MostOfAll))
    text += fmt::format("  {} ({}): {} uses\n", face.faceID, TitleOf(face.faceID), face.count);

  text += fmt::format("\n--- PER-DICE FACE USAGE ---\n✓ Per-dice tracking: {} profiles\n",
                      stats.diceFaceUsageCounts.size());
  for (const DiceFaceUsageCountsEntry& profile : stats.diceFaceUsageCounts) {
    // Negative counts are looked for in the whole profile, not just in the three faces listed
    // below.
    faults += FindNegative(profile.faceUsageCounts, " in profile " + profile.profileID);
    text += fmt::format("  Profile '{}': {} unique faces\n", profile.profileID, profile.faceUsageCounts.size());
    for (const FaceUsageCountEntry& face : GetMostUsedFaces(profile.faceUsageCounts, MostOfEachSet))
      text += fmt::format("    {}: {} uses\n", face.faceID, face.count);
  }
  return text + DescribeGold() + "\n--- DIAGNOSIS SUMMARY ---\n" +
         (faults.empty() ? "✓ No issues detected - all systems nominal!" : faults);
}

}  // namespace DiceGame
