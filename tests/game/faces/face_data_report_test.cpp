/*
 * Looks for single passages of the report instead of comparing it whole, so other parts may change
 * freely. The spaces within the passages are part of the check.
 */
#include "game/faces/face_data_report.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "game/faces/dice_face_database.h"

namespace DiceGame {
namespace {

using testing::HasSubstr;
using testing::Not;

TEST(FaceReport, CountsFacesAndRatesThem) {
  DiceFaceDatabase database;
  // An empty database gives this one sentence instead of a report.
  EXPECT_EQ(FaceDataReport::GenerateReport(database), "No faces found in database.");
  database.Load(nlohmann::json::parse(R"([
    { "faceID": "Key", "title": "Old Key", "coinValue": 3 },
    { "faceID": "Lens", "title": "Lens", "rarity": "Rare", "effectData": { "type": "MultiplierBonusEffect" } } ])"));
  const std::string report = FaceDataReport::GenerateReport(database);
  EXPECT_THAT(report, HasSubstr("║               DICE FACE DATABASE REPORT                      ║\n"));
  // Lens gives no coinValue and counts as 1, so the average is (3 + 1) / 2.
  EXPECT_THAT(report, HasSubstr("Average Coin Value:       2.00\n"));
  EXPECT_THAT(report, HasSubstr("Faces with Effects:       1 (50.0%)\n"));
  EXPECT_THAT(
      report,
      HasSubstr("  Common      :   1 (50.0%)\n  Rare        :   1 (50.0%)\n\nPower Range:              3 - 5\n"));
  EXPECT_THAT(
      report,
      HasSubstr("  • Lens                 | Coins: 1 | Uses: - | Power:   5 | Effect: MultiplierBonusEffect\n"));
  // The asset name repeats the identifier, not the title "Old Key".
  EXPECT_THAT(report, HasSubstr("ID:              Key\nAsset Name:      Key\nRarity:          Common\n"));
  // A rarity without faces gets no heading.
  EXPECT_THAT(report, Not(HasSubstr("EPIC")));
}

}  // namespace
}  // namespace DiceGame
