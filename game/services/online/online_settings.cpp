#include "game/services/online/online_settings.h"

#include "engine/storage/content_file.h"
#include "engine/storage/paths.h"

namespace DiceGame {

OnlineSettings::OnlineSettings() {
  const auto own = Engine::UserFolder() / "online.json";
  std::error_code error;
  Engine::ReadRecord(std::filesystem::exists(own, error) ? own : Engine::ContentPath("online.json"), *this);
}

}  // namespace DiceGame
