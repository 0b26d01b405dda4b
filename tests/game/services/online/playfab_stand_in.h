#pragma once

#include "tests/engine/web/stand_in.h"
// After httplib, which can't bear what this defines.
#include <condition_variable>
#include <nlohmann/json.hpp>

namespace DiceGame {

// PlayFab with 200 others, who have earned 100 to 20,000, a check for names that knows one bad word, and a chat channel
// for feedback and faces.
class PlayFabStandIn {
 public:
  using Json = nlohmann::json;
  // A barred player is never let in; a telltale service repeats everywhere what opens his account.
  enum class Mood { Well, Silent, Down, Half, Lying, Flooding, Barred, Telltale };

  // Writes into the player's files where all this is found.
  PlayFabStandIn();
  ~PlayFabStandIn() { SetMood(Mood::Down); }

  // A silent one keeps all questions until its mood changes.
  void SetMood(Mood newMood);
  bool IsSilent() { return mood == Mood::Silent; }

  // What has arrived: the names of requests to PlayFab, and messages in the channel.
  std::vector<std::string> Requests();
  std::vector<Json> Messages();
  // What players see of this one.
  std::string PlayerName();
  // What the player and the service know alone.
  std::vector<std::string> Secrets();

  void SetSeason(const std::string& text);
  // Whoever has logged in must do so again.
  void EndTickets();
  // So many requests are sent away.
  void BeBusy(int count, int newErrorCode);

 private:
  struct Player {
    std::string id;
    std::string name;
    int score;
  };

  void AddRoutes();
  void Handle(httplib::Response& response, const std::function<Json()>& answer);
  Json AnswerTo(const std::string& request, const httplib::Request& sent, int& status);
  Json LogIn(const Json& fields);
  Json Serve(const std::string& request, const Json& fields);
  Json Rename(const std::string& newName);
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
  std::string customId;
  std::string ticket;
  int logins = 0;
  int busyRequests = 0;
  int errorCode = 0;
  // Ends first: its threads use all of the above.
  Engine::StandIn standIn;
};

}  // namespace DiceGame
