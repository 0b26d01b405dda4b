#include "engine/web/web.h"
#include "tests/game/services/online/playfab_stand_in.h"
#include "tests/player/words.h"

// The others at the table.
namespace DiceGame::Scenarios {

namespace {

// Outlives a relaunch of the game, as servers do.
std::unique_ptr<PlayFabStandIn> server;

// Gives up in the end, where the server does something that nobody foresaw.
void WaitForAnswers() {
  for (int milliseconds = 0; milliseconds < 3000 && !server->IsSilent() && Engine::Web::Current().IsWaiting();
       ++milliseconds) {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    Engine::World::Current().RunFrame(0);
  }
}

const Setup online("online", [](Player& player, const Json&) {
  server = std::make_unique<PlayFabStandIn>();
  player.afterFrame = WaitForAnswers;
});

const Step mood("server", [](Player&, const Json& name) -> std::string {
  using enum PlayFabStandIn::Mood;
  static const std::map<std::string, PlayFabStandIn::Mood> moods{
      {"Well", Well}, {"Silent", Silent}, {"Down", Down}, {"Half", Half}, {"Lying", Lying}, {"Flooding", Flooding}};
  server->SetMood(moods.at(name.get<std::string>()));
  return "";
});

}  // namespace

}  // namespace DiceGame::Scenarios
