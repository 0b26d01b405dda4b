#pragma once

#include "engine/objects/single.h"
#include "engine/storage/record.h"

namespace DiceGame {

// Where the others at the table are reached. What has no address is never shown and never asked. The addresses of
// feedback and face submissions let anybody write there: they are told to nobody.
class OnlineSettings final : public Engine::Single<OnlineSettings>, public Engine::Record {
 public:
  // From online.json among the player's own files, or else from content/.
  OnlineSettings();

  // What PlayFab calls the game.
  std::string leaderboardTitle = Bind(&leaderboardTitle, "leaderboardTitle");
  // In place of PlayFab's own address, for whoever tries the game against a stand-in.
  std::string leaderboardAddress = Bind(&leaderboardAddress, "leaderboardAddress");
  std::string nameCheckAddress = Bind(&nameCheckAddress, "nameCheckAddress");
  std::string feedbackAddress = Bind(&feedbackAddress, "feedbackAddress");
  std::string faceSubmissionAddress = Bind(&faceSubmissionAddress, "faceSubmissionAddress");

  // Empty where there is no leaderboard.
  std::string PlayFabAddress() const;
};

}  // namespace DiceGame
