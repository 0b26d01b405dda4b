#pragma once

#include "tests/engine/web/stand_in.h"
// After httplib, which can't bear what this defines.
#include <condition_variable>
#include <nlohmann/json.hpp>

namespace DiceGame {

// A leaderboard with 200 others, who have earned 100 to 20,000, a check for names that knows one bad word, and a chat
// channel for feedback and faces.
class BackendStandIn {
 public:
  using Json = nlohmann::json;
  enum class Mood { Well, Silent, Down, Half, Lying, Flooding, Forgetful, Repeating };

  // Writes into the player's files where all this is found.
  BackendStandIn();
  ~BackendStandIn() { SetMood(Mood::Down); }

  // A silent one keeps all questions until its mood changes.
  void SetMood(Mood newMood);
  bool IsSilent() { return mood == Mood::Silent; }

  // What has arrived: the names of requests to the leaderboard, and messages in the channel.
  std::vector<std::string> Requests();
  std::vector<Json> Messages();
  // What players see of this one.
  std::string PlayerName();
  void SetSeason(const std::string& text);

 private:
  struct Player {
    std::string id;
    std::string name;
    int score;
  };

  void AddRoutes();
  void Handle(const httplib::Request& request, httplib::Response& response, const std::function<std::string()>& answer);
  std::string AnswerTo(const std::string& request, const Json& fields);
  Json Rows(size_t from, size_t count) const;
  size_t OwnPosition() const;
  Player* Own();

  std::mutex mutex;
  std::condition_variable moodChanged;
  std::atomic<Mood> mood = Mood::Well;
  std::vector<Player> players;
  std::vector<std::string> requests;
  std::vector<Json> messages;
  std::string season = "1";
  std::string name;
  // Ends first: its threads use all of the above.
  Engine::StandIn standIn;
};

}  // namespace DiceGame
