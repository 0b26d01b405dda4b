/*
 * Creates one lasting object that carries the settings and all online services. The settings
 * double as the sign that this has been done, so later calls do nothing. The order of the
 * components matters, since some subscribe to others in Created.
 */
#include "game/services/online/online.h"

#include "engine/objects/world.h"
#include "game/services/online/face_submission_webhook.h"
#include "game/services/online/leaderboard_manager.h"
#include "game/services/online/leaderboard_version_manager.h"
#include "game/services/online/online_settings.h"
#include "game/services/online/player_profile_manager.h"
#include "game/services/online/playfab_manager.h"
#include "game/services/online/profanity_filter_service.h"
#include "game/services/records.h"

namespace DiceGame {

void EnsureOnline() {
  if (OnlineSettings::Find()) return;
  EnsureRecords();
  Engine::World::Current().Create("Online", nullptr, [](Engine::Object& object) {
    object.Survive();
    object.Add<OnlineSettings>();
    object.Add<PlayFabClient>();
    object.Add<PlayFabManager>();
    // Hears of a login before anybody submits a score.
    object.Add<LeaderboardVersionManager>();
    // Subscribes to the version manager's OnSyncEnded, so it is added after it.
    object.Add<LeaderboardManager>();
    object.Add<ProfanityFilterService>();
    object.Add<PlayerProfileManager>();
    object.Add<FaceSubmissionWebhook>();
  });
}

}  // namespace DiceGame
