#include "tests/game/services/online/backend_stand_in.h"

#include <filesystem>
#include <fstream>

#include "engine/storage/paths.h"

namespace DiceGame {

namespace {

constexpr const char* OwnId = "the-player";
constexpr const char* Ticket = "the-ticket";
constexpr const char* Key = "the-key";

}  // namespace

BackendStandIn::BackendStandIn() {
  for (int rank = 1; rank <= 200; ++rank)
    players.push_back({"other" + std::to_string(rank), "Rival " + std::to_string(rank), (201 - rank) * 100});
  AddRoutes();
  const Json settings{{"leaderboardAddress", standIn.Address("/board")},
                      {"leaderboardKey", Key},
                      {"nameCheckAddress", standIn.Address("/check")},
                      {"feedbackAddress", standIn.Address("/feedback")},
                      {"faceSubmissionAddress", standIn.Address("/faces")}};
  std::filesystem::create_directories(Engine::UserFolder());
  std::ofstream(Engine::UserFolder() / "online.json") << settings;
}

void BackendStandIn::AddRoutes() {
  standIn.server.Post(R"(/board/(\w+))", [this](const httplib::Request& request, httplib::Response& response) {
    Handle(request, response, [&] { return AnswerTo(request.matches[1], Json::parse(request.body)); });
  });
  standIn.server.Get("/check", [this](const httplib::Request& request, httplib::Response& response) {
    Handle(request, response, [&] {
      const std::string text = request.get_param_value("text");
      return Json{{"result", text.find("Rude") == text.npos ? text : "****"}}.dump();
    });
  });
  const auto takeMessage = [this](const httplib::Request& request, httplib::Response& response) {
    Handle(request, response, [&] {
      const auto form = request.files.find("payload_json");
      messages.push_back(Json::parse(form == request.files.end() ? request.body : form->second.content));
      for (const auto& [part, file] : request.files)
        if (!file.filename.empty()) messages.back()["files"].push_back(part + " " + file.filename);
      return std::string();
    });
  };
  standIn.server.Post("/feedback", takeMessage);
  standIn.server.Post("/faces", takeMessage);
}

void BackendStandIn::Handle(const httplib::Request& request, httplib::Response& response,
                            const std::function<std::string()>& answer) {
  std::unique_lock lock(mutex);
  moodChanged.wait(lock, [this] { return mood != Mood::Silent; });
  std::string text = answer();
  switch (mood) {
    case Mood::Down: response.status = 503; break;
    case Mood::Forgetful: response.status = 401; break;
    case Mood::Repeating:
      response.status = 400;
      text = Json{{"ErrorMessage", "What is " + request.body.substr(0, request.body.size() - 9)}}.dump();
      break;
    case Mood::Half: text = text.substr(0, text.size() / 2); break;
    case Mood::Lying:
      text = R"({"PlayerId": 7, "Leaderboard": {"a": 1}, "Statistics": "x", "Data": [], "PlayerProfile": 3,
                 "result": null})";
      break;
    case Mood::Flooding: text.append(1 << 22, ' '); break;
    default: break;
  }
  response.set_content(text, "application/json");
}

std::string BackendStandIn::AnswerTo(const std::string& request, const Json& fields) {
  requests.push_back(request);
  if (fields.value("Key", "") != Key) return R"({"ErrorMessage": "Wrong key"})";
  if (request == "LogIn") return Json{{"PlayerId", OwnId}, {"Session", Ticket}, {"NewlyCreated", true}}.dump();
  if (fields.value("Session", "") != Ticket) return "Who is this?";
  if (request == "GetSeason") return Json{{"Data", {{"LeaderboardVersion", season}}}}.dump();
  if (request == "GetProfile") return Json{{"PlayerProfile", {{"DisplayName", name}}}}.dump();
  if (request == "SetName") {
    name = fields.at("DisplayName");
    if (Player* own = Own()) own->name = name;
  }
  if (request == "SubmitScore") {
    if (!Own()) players.push_back({OwnId, name, 0});
    Own()->score = fields.at("Statistics").at(0).at("Value");
    std::ranges::stable_sort(players, std::greater(), &Player::score);
  }
  if (request == "GetLeaderboard") return Json{{"Leaderboard", Rows(0, fields.at("MaxResultsCount"))}}.dump();
  if (request == "GetLeaderboardAroundPlayer") return Json{{"Leaderboard", Rows(OwnPosition(), 1)}}.dump();
  if (request == "GetScores" && Own())
    return Json{{"Statistics", {{{"StatisticName", "HighestSingleRun"}, {"Value", Own()->score}}}}}.dump();
  return "{}";
}

BackendStandIn::Json BackendStandIn::Rows(size_t from, size_t count) const {
  Json rows = Json::array();
  for (size_t position = from; position < std::min(from + count, players.size()); ++position)
    rows.push_back({{"PlayerId", players[position].id},
                    {"DisplayName", players[position].name},
                    {"Position", position},
                    {"StatValue", players[position].score}});
  return rows;
}

size_t BackendStandIn::OwnPosition() const { return std::ranges::find(players, OwnId, &Player::id) - players.begin(); }

BackendStandIn::Player* BackendStandIn::Own() {
  const size_t position = OwnPosition();
  return position < players.size() ? &players[position] : nullptr;
}

void BackendStandIn::SetMood(Mood newMood) {
  {
    const std::lock_guard lock(mutex);
    mood = newMood;
  }
  moodChanged.notify_all();
}

std::vector<std::string> BackendStandIn::Requests() {
  const std::lock_guard lock(mutex);
  return std::exchange(requests, {});
}

std::vector<BackendStandIn::Json> BackendStandIn::Messages() {
  const std::lock_guard lock(mutex);
  return std::exchange(messages, {});
}

std::string BackendStandIn::PlayerName() {
  const std::lock_guard lock(mutex);
  return name;
}

void BackendStandIn::SetSeason(const std::string& text) {
  const std::lock_guard lock(mutex);
  season = text;
}

}  // namespace DiceGame
