#pragma once

#include <algorithm>

#include "engine/storage/saved_record.h"

namespace DiceGame {

// Which tutorials the player has seen: tutorials.sav.
struct TutorialSaveData : Engine::SavedRecord {
  std::vector<std::string> viewedTutorialIDs = Keep(&viewedTutorialIDs, "viewedTutorialIDs");
  int saveVersion = Keep(&saveVersion, "saveVersion", 1);

  // Tells a newer version of the game who has written last.
  void Validate() { saveVersion = 1; }
  bool HasViewedTutorial(std::string_view tutorialID) const {
    return std::ranges::find(viewedTutorialIDs, tutorialID) != viewedTutorialIDs.end();
  }
};

}  // namespace DiceGame
