#pragma once

#include "engine/objects/event.h"
#include "engine/objects/single.h"
#include "game/services/achievement_data.h"

namespace DiceGame {

// Turns what the game reports into progress and unlocked achievements. Lives as long as the program; the progress lies
// in the player's records.
class AchievementManager final : public Engine::Single<AchievementManager> {
 public:
  // Reports how far the player has come with something. Any number may follow in any order.
  void CheckAchievements(AchievementType type, std::int64_t value);
  void TriggerCustom(std::string_view key, std::int64_t value = 1);
  // Whether anything waits for this key.
  bool DoesAchievementExist(std::string_view key) const;

  bool IsUnlocked(std::string_view id) const;
  // Current, target; (0, 1) for an unknown one.
  std::pair<int, int> GetProgress(std::string_view id) const;
  // Nothing for an unknown one.
  const AchievementData* GetByID(std::string_view id) const;
  // All of them, in the order of content/achievements.json.
  const std::vector<AchievementData>& GetAll() const;
  std::vector<const AchievementData*> GetUnlocked() const;
  float GetUnlockPercent() const;
  // The locked ones that the player is nearest to. Hidden ones stay so.
  std::vector<const AchievementData*> GetClosestAchievements(size_t count) const;

  Engine::Event<const AchievementData&> OnAchievementUnlocked;
  // Current, target; of locked ones.
  Engine::Event<const AchievementData&, int, int> OnAchievementProgressUpdated;

  void Created() override;

 private:
  void UpdateProgress(const AchievementData& achievement, std::int64_t reported);
  void CountGoldFaces();
};

}  // namespace DiceGame
