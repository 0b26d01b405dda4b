#pragma once

#include "engine/storage/record.h"

namespace DiceGame {

// Pages that the menu leads to: content/links.json. A button without an address isn't shown.
class MenuLinks final : public Engine::Record {
 public:
  // Loaded at first use.
  static const MenuLinks& Instance();

  std::string discordInviteUrl = Bind(&discordInviteUrl, "discordInviteUrl");
  std::string youtubeChannelUrl = Bind(&youtubeChannelUrl, "youtubeChannelUrl");
  std::string steamWishlistUrl = Bind(&steamWishlistUrl, "steamWishlistUrl");
};

}  // namespace DiceGame
