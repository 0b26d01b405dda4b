/*
 * Answers over HTTP as PlayFab, a name check and a message channel would, and can spoil its
 * answers by mood. The constructor sets up the routes and writes their addresses into online.json,
 * so it has to run before that file is read. Requests pass through Handle, which takes the mutex,
 * waits out a silent mood, builds the answer and then damages it if the mood asks for that.
 * PlayFab requests go on through AnswerTo to LogIn or Serve. Server threads and the test share all
 * state under that one mutex, which the private helpers expect to be held already.
 */
#include "tests/game/services/online/playfab_stand_in.h"

#include <filesystem>
#include <fstream>

#include "engine/storage/paths.h"

namespace DiceGame {

namespace {

using Json = PlayFabStandIn::Json;

constexpr const char* OwnId = "1F0E2D3C4B5A6978";
constexpr const char* Title = "A1B2C";
constexpr const char* Statistic = "HighestSingleRun";

Json Succeed(const Json& data = Json::object()) { return {{"code", 200}, {"status", "OK"}, {"data", data}}; }

Json Fail(int errorCode, const std::string& message, int status = 400) {
  return {{"code", status},
          {"status", "Refused"},
          {"error", "Refused"},
          {"errorCode", errorCode},
          {"errorMessage", message}};
}

// With signs between the letters that the eye passes over.
std::string InGroups(const std::string& text) {
  // The gaps take turns by group: "abcdefghij" becomes "abcd", a zero-width space, "efgh", a
  // zero-width joiner, "ij" and a byte order mark. The last group gets its gap too, and empty text
  // stays empty.
  static constexpr const char* Gaps[] = {"\u200B", "\u200D", "\uFEFF", "\u00AD", "\x01", " ", "-"};
  constexpr size_t Group = 4;
  std::string grouped;
  for (size_t start = 0; start < text.size(); start += Group)
    grouped += text.substr(start, Group) + Gaps[start / Group % std::size(Gaps)];
  return grouped;
}

}  // namespace

PlayFabStandIn::PlayFabStandIn() {
  // Rank 1 gets 20,000 and rank 200 gets 100, so the list starts in falling order. That order must
  // be kept, since an index in it is the position on the leaderboard.
  for (int rank = 1; rank <= 200; ++rank)
    players.push_back({"other" + std::to_string(rank), "Rival " + std::to_string(rank), (201 - rank) * 100});
  AddRoutes();
  const Json settings{{"leaderboardTitle", Title},
                      {"leaderboardAddress", standIn.Address("/")},
                      {"nameCheckAddress", standIn.Address("/check")},
                      {"feedbackAddress", standIn.Address("/feedback")},
                      {"faceSubmissionAddress", standIn.Address("/faces")}};
  // An ofstream creates no missing folders, so without this the settings would silently not be
  // written.
  std::filesystem::create_directories(Engine::UserFolder());
  // The temporary stream closes at the end of this statement, so the file is complete before the
  // constructor returns.
  std::ofstream(Engine::UserFolder() / "online.json") << settings;
}

void PlayFabStandIn::AddRoutes() {
  // The word after /Client/ is the name of the request. The status goes along by reference because
  // a refusal has to replace the 200 that Handle sets beforehand.
  standIn.server.Post(R"(/Client/(\w+))", [this](const httplib::Request& request, httplib::Response& response) {
    Handle(response, [&] { return AnswerTo(request.matches[1], request, response.status); });
  });
  standIn.server.Get("/check", [this](const httplib::Request& request, httplib::Response& response) {
    Handle(response, [&] {
      const std::string text = request.get_param_value("text");
      // One bad word turns the whole text into asterisks, not just the word. Case matters.
      return Json{{"result", text.find("Rude") == text.npos ? text : "****"}};
    });
  });
  // Takes both forms of a message: plain JSON as the body, or a multipart form with the JSON in
  // payload_json. Attached files are noted as part name, space, file name. Fields without a file
  // name are left out, so payload_json doesn't list itself.
  const auto takeMessage = [this](const httplib::Request& request, httplib::Response& response) {
    Handle(response, [&] {
      const auto form = request.files.find("payload_json");
      messages.push_back(Json::parse(form == request.files.end() ? request.body : form->second.content));
      for (const auto& [part, file] : request.files)
        if (!file.filename.empty()) messages.back()["files"].push_back(part + " " + file.filename);
      return Json();
    });
  };
  standIn.server.Post("/feedback", takeMessage);
  standIn.server.Post("/faces", takeMessage);
}

void PlayFabStandIn::Handle(httplib::Response& response, const std::function<Json()>& answer) {
  // A unique_lock, because the wait below has to give the mutex back; otherwise SetMood could
  // never end the silence.
  std::unique_lock lock(mutex);
  moodChanged.wait(lock, [this] { return mood != Mood::Silent; });
  response.status = 200;
  // The request takes effect before the mood spoils the answer: under Down or Half a new name or
  // score is kept although the caller gets no proper reply.
  std::string text = answer().dump();
  switch (mood) {
    case Mood::Down:
      response.status = 503;
      text = "No room for " + InGroups(standIn.Address("/faces"));
      break;
    // Half of a JSON object doesn't parse, yet the status still reports what the whole answer
    // deserved.
    case Mood::Half: text = text.substr(0, text.size() / 2); break;
    // Valid JSON in which the known fields have the wrong types, so parsing succeeds and only
    // reading the fields can fail.
    case Mood::Lying:
      text = R"({"code": 200, "result": null, "data": {"PlayFabId": 7, "Leaderboard": {"a": 1}, "Statistics": "x",
                                                       "Data": [], "PlayerProfile": 3}})";
      break;
    // 4 MiB of spaces after the answer. It stays valid JSON, so only its size can trouble the
    // reader.
    case Mood::Flooding: text.append(1 << 22, ' '); break;
    // Barred and Telltale have already shaped the answer itself. Silent can't occur here, as the
    // mood changes only under the mutex held since the wait.
    default: break;
  }
  response.set_content(text, "application/json");
}

Json PlayFabStandIn::AnswerTo(const std::string& request, const httplib::Request& sent, int& status) {
  // Noted before any check, so Requests() also lists those that are refused.
  requests.push_back(request);
  const Json fields = Json::parse(sent.body);
  // The order of the checks counts: a barred player is refused before a busy request is used up,
  // and a login comes before the ticket check since it has no ticket yet.
  const auto answer = [&] {
    if (mood == Mood::Barred) return Fail(1074, "Not authenticated", 401);
    // Counts down only while above 0: after BeBusy(2, ...) two requests fail, logins included, and
    // the third gets through.
    if (busyRequests > 0 && busyRequests--) return Fail(errorCode, "Too much to do", 429);
    if (request == "LoginWithCustomID") return LogIn(fields);
    // A missing header reads as empty text, which would equal an empty ticket; hence the first
    // condition.
    if (ticket.empty() || sent.get_header_value("X-Authorization") != ticket)
      return Fail(1074, "Not authenticated", 401);
    if (sent.body.find(ticket) != sent.body.npos) return Fail(1000, "The ticket belongs into the header");
    return Serve(request, fields);
  }();
  // The HTTP status repeats the code in the body, so the two agree unless Down overrides it later.
  status = answer["code"];
  return answer;
}

// Each accepted login replaces the ticket, ending in 1, then 2 and so on, so an older ticket stops
// working.
Json PlayFabStandIn::LogIn(const Json& fields) {
  if (fields.at("TitleId") != Title || fields.at("CreateAccount") != true) return Fail(1000, "Invalid parameters");
  customId = fields.at("CustomId");
  ticket = std::string(OwnId) + "-ticket-" + std::to_string(++logins);
  // By now the id is stored and the login counted, so only the first login of a telltale service
  // is refused. The next one succeeds and gives the id away as PlayFabId.
  if (mood == Mood::Telltale && logins == 1) return Fail(1000, "Who is " + InGroups(customId.substr(0, 20)) + "?");
  return Succeed({{"PlayFabId", mood == Mood::Telltale ? InGroups(customId) : OwnId},
                  {"SessionTicket", ticket},
                  {"NewlyCreated", logins == 1}});
}

Json PlayFabStandIn::Serve(const std::string& request, const Json& fields) {
  const std::string secrets = InGroups(customId) + " " + InGroups(ticket);
  const bool tells = mood == Mood::Telltale;
  // Whatever key is asked for first gets the season as its value; further keys are ignored.
  if (request == "GetTitleData") return Succeed({{"Data", {{fields.at("Keys").at(0), tells ? secrets : season}}}});
  if (request == "GetPlayerProfile") return Succeed({{"PlayerProfile", {{"DisplayName", tells ? secrets : name}}}});
  if (request == "UpdateUserTitleDisplayName")
    return tells ? Fail(1000, "No name for " + secrets) : Rename(fields.at("DisplayName"));
  if (request == "UpdatePlayerStatistics") {
    // The player joins the list with the first score sent, not at login.
    if (!Own()) players.push_back({OwnId, name, 0});
    // A lower score never replaces a better one. Own() is asked anew because push_back may have
    // moved the entries.
    Own()->score = std::max<int>(Own()->score, fields.at("Statistics").at(0).at("Value"));
    // Stable, so a newcomer with 500 lands behind the rival who already has 500.
    std::ranges::stable_sort(players, std::greater(), &Player::score);
    return Succeed();
  }
  if (request == "GetPlayerStatistics") {
    Json statistics = Json::array();
    if (Own()) statistics.push_back({{"StatisticName", Statistic}, {"Value", Own()->score}});
    return Succeed({{"Statistics", statistics}});
  }
  // What gets this far is taken for a question about the leaderboard, so both kinds share this
  // check.
  if (fields.value("StatisticName", "") != Statistic || fields.at("MaxResultsCount") > 100)
    return Fail(1000, "Invalid parameters");
  if (request == "GetLeaderboard") return Succeed({{"Leaderboard", Rows(0, fields.at("MaxResultsCount"))}});
  if (Own()) return Succeed({{"Leaderboard", Rows(OwnPosition(), 1)}});
  // Without a score the player still gets a row, at position 0 like the leader; the value 0 tells
  // them apart.
  const Json nowhere{{"PlayFabId", OwnId}, {"DisplayName", name}, {"Position", 0}, {"StatValue", 0}};
  return Succeed({{"Leaderboard", Json::array({nowhere})}});
}

// A refused name leaves the old one in place. The length is counted in bytes, 3 and 25 included,
// so an umlaut in UTF-8 counts twice.
Json PlayFabStandIn::Rename(const std::string& newName) {
  if (newName.size() < 3 || newName.size() > 25) return Fail(1000, "Invalid parameters");
  // Not the word that /check looks for, so a name can pass there and still be refused here.
  if (newName.find("Foul") != newName.npos) return Fail(1234, "Profane display name");
  // The player's own entry is passed over, so sending the same name again succeeds.
  const bool isTaken =
      std::ranges::any_of(players, [&](const Player& player) { return player.id != OwnId && player.name == newName; });
  if (isTaken) return Fail(1058, "Name not available");
  name = newName;
  // The name is kept twice, here and in the list, and both must stay equal. Before the first score
  // there is no entry to change.
  if (Player* own = Own()) own->name = name;
  return Succeed({{"DisplayName", name}});
}

// Stops at the end of the list, so asking for too many gives fewer rows, and a start beyond the
// end gives none.
Json PlayFabStandIn::Rows(size_t from, size_t count) const {
  Json rows = Json::array();
  for (size_t position = from; position < std::min(from + count, players.size()); ++position)
    rows.push_back({{"PlayFabId", players[position].id},
                    {"DisplayName", players[position].name},
                    {"Position", position},
                    {"StatValue", players[position].score}});
  return rows;
}

// Gives players.size() when the player isn't in the list.
size_t PlayFabStandIn::OwnPosition() const { return std::ranges::find(players, OwnId, &Player::id) - players.begin(); }

// The pointer holds only until the list grows or is sorted.
PlayFabStandIn::Player* PlayFabStandIn::Own() {
  const size_t position = OwnPosition();
  return position < players.size() ? &players[position] : nullptr;
}

// Changing the mood under the mutex keeps a request from missing the call between its check and
// its wait. The lock ends before the call, so woken threads can take it at once, and all of them
// are woken since several may be waiting.
void PlayFabStandIn::SetMood(Mood newMood) {
  {
    const std::lock_guard lock(mutex);
    mood = newMood;
  }
  moodChanged.notify_all();
}

// Empties the list, so each call returns only what has come since the last one.
std::vector<std::string> PlayFabStandIn::Requests() {
  const std::lock_guard lock(mutex);
  return std::exchange(requests, {});
}

std::vector<Json> PlayFabStandIn::Messages() {
  const std::lock_guard lock(mutex);
  return std::exchange(messages, {});
}

std::string PlayFabStandIn::PlayerName() {
  const std::lock_guard lock(mutex);
  return name;
}

// The custom id first, then the ticket; both are empty before the first login.
std::vector<std::string> PlayFabStandIn::Secrets() {
  const std::lock_guard lock(mutex);
  return {customId, ticket};
}

void PlayFabStandIn::SetSeason(const std::string& text) {
  const std::lock_guard lock(mutex);
  season = text;
}

// With an empty ticket AnswerTo refuses everything but a login. The count of logins goes on, so
// the next ticket differs from the ended one.
void PlayFabStandIn::EndTickets() {
  const std::lock_guard lock(mutex);
  ticket.clear();
}

void PlayFabStandIn::BeBusy(int count, int newErrorCode) {
  const std::lock_guard lock(mutex);
  busyRequests = count;
  errorCode = newErrorCode;
}

}  // namespace DiceGame
