#pragma once

#include "engine/objects/event.h"
#include "engine/objects/single.h"
#include "game/faces/dice_face_instance.h"
#include "game/persistence/achievement_save_data.h"
#include "game/persistence/game_stats_save_data.h"
#include "game/persistence/saved_document.h"
#include "game/persistence/tutorial_save_data.h"

namespace DiceGame {

// The player's records, from the start of the program to its end. What changes is on the disk within a second, and at
// once when the game is put away or left.
class SaveSystem final : public Engine::Single<SaveSystem> {
 public:
  const GameStatsSaveData& GetGameStats() const { return stats.Get(); }
  const AchievementSaveData& GetAchievementData() const { return achievements.Get(); }
  const TutorialSaveData& GetTutorialData() const { return tutorials.Get(); }

  // The one way to change the statistics. The change is made again when the record is written, so it may look at
  // nothing but the record: take everything else along by value.
  //   UpdateGameStat([pips](GameStatsSaveData& stats) { stats.totalPipsEarned += pips; });
  void UpdateGameStat(SavedDocument<GameStatsSaveData>::Change change) { stats.Update(std::move(change)); }
  void UpdateAchievementProgress(const AchievementProgress& progress);

  bool HasViewedTutorial(std::string_view tutorialID) const { return GetTutorialData().HasViewedTutorial(tutorialID); }
  void MarkTutorialAsViewed(const std::string& tutorialID);
  void ClearViewedTutorials();

  // Whenever a face is offered to the player, or placed by him: golden ones are remembered.
  void MarkAsSeen(const DiceFaceInstance& face);
  void MarkGoldFaceAsDiscovered(const std::string& faceID);
  void MarkIllegalFaceAsDiscovered(const std::string& faceID);
  // The first time that a face is seen in gold.
  Engine::Event<> OnGoldFaceDiscovered;

  // How often each face has landed in the present run, or in the last one. The only thing here that isn't saved.
  FaceUsageCounts sessionFaceUsage;

  // Returns when everything is on the disk.
  void SaveAllData();
  Engine::Event<> OnDataSaved;
  // The player begins as if he had never played. What he had stays in the backups until the next change.
  void DeleteAllData();

  void Created() override;
  void LateFrame() override;
  void Destroyed() override { SaveAllData(); }

 private:
  SavedDocument<AchievementSaveData> achievements{"Achievements", "achievements.sav"};
  SavedDocument<GameStatsSaveData> stats{"Statistics", "stats.sav"};
  SavedDocument<TutorialSaveData> tutorials{"Tutorials", "tutorials.sav"};
  // On the real clock.
  double nextSave = 0;
};

}  // namespace DiceGame
