#pragma once

#include "engine/storage/record.h"

namespace DiceGame {

// Pages that the menu leads to: content/links.json. A button without an address isn't shown.
class MenuLinks final : public Engine::Record {
 public:
  // Loaded at first use.
  static const MenuLinks& Instance();

  std::string chatInviteUrl = Bind(&chatInviteUrl, "chatInviteUrl");
  std::string videoChannelUrl = Bind(&videoChannelUrl, "videoChannelUrl");
  std::string wishlistUrl = Bind(&wishlistUrl, "wishlistUrl");
  // What the shark says when he asks for it.
  std::string wishlistMessage = Bind(&wishlistMessage, "wishlistMessage");
};

}  // namespace DiceGame
