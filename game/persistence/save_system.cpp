#include "game/persistence/save_system.h"

#include "engine/objects/world.h"
#include "engine/storage/preferences.h"

namespace DiceGame {

using Engine::World;

namespace {

// Seconds. A larger one spares the disk, and costs the player more when the computer fails.
constexpr double SaveInterval = 0.5;

void AddOnce(std::vector<std::string>& ids, const std::string& id) {
  if (!id.empty() && std::ranges::find(ids, id) == ids.end()) ids.push_back(id);
}

}  // namespace

void SaveSystem::Created() {
  World::Current().OnQuitting.Subscribe(this, &SaveSystem::SaveAllData);
  World::Current().OnPauseChanged.Subscribe(this, [this](bool isPaused) {
    if (isPaused) SaveAllData();
  });
}

void SaveSystem::LateFrame() {
  const double now = World::Current().RealClock().now;
  if (now < nextSave) return;
  nextSave = now + SaveInterval;
  achievements.Save();
  stats.Save();
  tutorials.Save();
  // A slider changes one in every frame, and one write serves them all.
  Engine::Preferences::Current().Save();
}

void SaveSystem::SaveAllData() {
  achievements.SaveAndWait();
  stats.SaveAndWait();
  tutorials.SaveAndWait();
  OnDataSaved.Raise();
}

void SaveSystem::DeleteAllData() {
  achievements.Update([](AchievementSaveData& data) { data = AchievementSaveData(); });
  stats.Update([](GameStatsSaveData& data) { data = GameStatsSaveData(); });
  tutorials.Update([](TutorialSaveData& data) { data = TutorialSaveData(); });
  SaveAllData();
  Engine::Log::Info("[SaveSystem] All save data deleted");
}

void SaveSystem::UpdateAchievementProgress(const AchievementProgress& progress) {
  achievements.Update([progress](AchievementSaveData& data) { data.SetProgress(progress); });
  // The player has just been told: it must not be lost any more.
  if (progress.isUnlocked) achievements.Save();
}

void SaveSystem::MarkTutorialAsViewed(const std::string& tutorialID) {
  tutorials.Update([tutorialID](TutorialSaveData& data) { AddOnce(data.viewedTutorialIDs, tutorialID); });
}

void SaveSystem::ClearViewedTutorials() {
  tutorials.Update([](TutorialSaveData& data) { data.viewedTutorialIDs.clear(); });
}

// A golden shop gilds every kind; those that are golden nowhere else don't count.
void SaveSystem::MarkAsSeen(const DiceFaceInstance& face) {
  if (face.IsGold() && face.FaceData().canBeGold) MarkGoldFaceAsDiscovered(face.FaceData().GetFaceID());
}

void SaveSystem::MarkGoldFaceAsDiscovered(const std::string& faceID) {
  if (faceID.empty() || GetGameStats().IsGoldFaceDiscovered(faceID)) return;
  UpdateGameStat([faceID](GameStatsSaveData& data) { AddOnce(data.discoveredGoldFaceIDs, faceID); });
  OnGoldFaceDiscovered.Raise();
}

void SaveSystem::MarkIllegalFaceAsDiscovered(const std::string& faceID) {
  if (GetGameStats().IsIllegalFaceDiscovered(faceID)) return;
  UpdateGameStat([faceID](GameStatsSaveData& data) { AddOnce(data.discoveredIllegalFaceIDs, faceID); });
}

}  // namespace DiceGame
