/*
 * Reads the services' addresses from one file, the player's own replacing the shipped one as a
 * whole, and forms the PlayFab address.
 */
#include "game/services/online/online_settings.h"

#include "engine/storage/content_file.h"
#include "engine/storage/paths.h"

namespace DiceGame {

OnlineSettings::OnlineSettings() {
  const auto own = Engine::UserFolder() / "online.json";
  std::error_code error;
  Engine::ReadRecord(std::filesystem::exists(own, error) ? own : Engine::ContentPath("online.json"), *this);
}

std::string OnlineSettings::PlayFabAddress() const {
  // Slashes at the end are cut because PlayFabClient appends "/Client/". Nothing but slashes gives
  // an empty address, as npos + 1 is 0.
  if (!leaderboardAddress.empty()) return leaderboardAddress.substr(0, leaderboardAddress.find_last_not_of('/') + 1);
  return leaderboardTitle.empty() ? "" : "https://" + leaderboardTitle + ".playfabapi.com";
}

}  // namespace DiceGame
