#pragma once

#include <string>

#include "engine/storage/record.h"

namespace DiceGame {

enum class AchievementDifficulty { Tier1, Tier2, Tier3, Tier4, Tier5 };
std::span<const std::string_view> NamesOf(AchievementDifficulty);

// What is measured. Totals only ever count up, over all runs; of all else the best counts.
enum class AchievementType {
  ReachScore,
  HighestRollScore,
  CompleteTable,
  CompleteDebt,
  ReachRound,
  AccumulatePips,
  SpendPips,
  OwnDice,
  RollAllSameValue,
  RollAllDifferent,
  CollectFaces,
  CollectRareFaces,
  UseEffect,
  RerollShop,
  PurchaseFaces,
  WinWithoutRotating,
  CompleteDebtEarly,
  SurviveBossRound,
  // Whatever the game reports under the achievement's own key.
  Custom
};
std::span<const std::string_view> NamesOf(AchievementType);

// One achievement, as content/achievements.json tells it.
class AchievementData final : public Engine::Record {
 public:
  // The key of the player's progress: never change one that has shipped.
  std::string achievementID = Bind(&achievementID, "achievementID");
  std::string title = Bind(&title, "title");
  std::string description = Bind(&description, "description");
  std::string icon = Bind(&icon, "icon");
  AchievementDifficulty difficulty = Bind(&difficulty, "difficulty", AchievementDifficulty::Tier3);
  AchievementType type = Bind(&type, "type");
  int targetValue = Bind(&targetValue, "targetValue", 1, Engine::AtLeast(1));
  // The last value reported counts, not the best one: for totals.
  bool isCumulative = Bind(&isCumulative, "isCumulative");
  // Tells nothing of itself until it is unlocked.
  bool isHidden = Bind(&isHidden, "isHidden");
  std::string customKey = Bind(&customKey, "customKey");

  const std::string& GetID() const { return achievementID; }
  std::string GetTitle(bool isUnlocked) const;
  std::string GetDescription(bool isUnlocked) const;
  std::string GetObjectiveText() const;
  std::string GetObjectiveTextWithProgress(int currentProgress) const;

  // Why it could never be earned or shown; empty where all is well.
  std::string FindFault() const;
};

}  // namespace DiceGame
