#pragma once

#include "engine/objects/event.h"
#include "engine/objects/single.h"

namespace DiceGame {

// The name under which others see the player. It is kept here, and told to the service with every login.
class PlayerProfileManager final : public Engine::Single<PlayerProfileManager> {
 public:
  // Letters.
  int minNameLength = 3;
  int maxNameLength = 20;

  // Never empty.
  const std::string& PlayerName() const;
  // False after a reset, until the next start makes one up or the service knows one.
  bool HasCustomName() const { return isNameSet; }
  // What keeps a name from being asked for, or nothing.
  std::string NameFault(std::string_view name) const;

  // Has the name checked, tells it to the service, and keeps it once the service has taken it. One of the last two
  // events ends it.
  void SetPlayerName(const std::string& name);
  Engine::Event<> OnNameChecked;
  Engine::Event<std::string> OnPlayerNameChanged;
  Engine::Event<std::string> OnPlayerNameRefused;

  // Back to a name that the player never chose.
  void ResetPlayerName();

  void Created() override;

 private:
  void Keep(const std::string& name);
  void Publish(const std::string& name);
  void SyncAfterLogin();

  std::string currentPlayerName;
  bool isNameSet = false;
};

}  // namespace DiceGame
