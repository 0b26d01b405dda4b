/*
 * Posts questions to PlayFab as JSON and brings back either data or an error text. LogIn obtains
 * the ticket that Send puts into the header of each question. Take then decides what a reply leads
 * to: the answer, one renewal of the ticket, a repeat after a pause, or the error. A question is a
 * shared object, so that it survives these rounds. Every reply passes through Read, which removes
 * the account's secrets from its texts.
 */
#include "game/services/online/playfab_client.h"

#include "engine/storage/parse_json.h"
#include "engine/storage/paths.h"
#include "engine/storage/secret.h"
#include "engine/time/routine.h"
#include "game/services/online/online_settings.h"

namespace DiceGame {

using Answer::Json;

namespace {

constexpr int Success = 200;
constexpr int Unauthorized = 401;
// What the service means by them: it has too much to do, or somebody else is changing the same thing.
constexpr int PassingErrors[] = {1123, 1127, 1133, 1199, 1214, 1287, 1342};

// Letters. Longer ones can't be meant.
constexpr size_t LongestTicket = 2000;

// In the player's words, where the service has none for him.
std::string WordsFor(int errorCode) {
  switch (errorCode) {
    case 1058: return "This name is already taken. Please choose another name.";
    case 1234: return "Name contains inappropriate content. Please choose another name.";
    default: return "";
  }
}

}  // namespace

// Holds all that is needed to send the same question again.
struct PlayFabClient::Question {
  const Living* owner;
  // Outlives the owner, whose pointer may be used only while this is true.
  std::shared_ptr<const bool> ownersLife;
  const char* request;
  Json fields;
  OnAnswer onAnswer;
  OnError onError;
  // The one it was sent with.
  std::string ticket{};
  // One renewal for each question: a second 401 ends in onError and not in an endless round of
  // logins.
  bool hasRenewedTicket = false;
  int repeats = 0;
};

struct PlayFabClient::Reply {
  int status;
  int errorCode;
  // What went wrong, or nothing.
  std::string error;
  Json data;
};

bool PlayFabClient::IsConfigured() { return !OnlineSettings::Instance().PlayFabAddress().empty(); }

void PlayFabClient::LogIn(const Living* owner, OnAnswer onAnswer, OnError onError) {
  if (customId.empty()) customId = Engine::KeptSecret(Engine::UserFolder() / "player.secret");
  if (customId.empty()) return onError("The file player.secret can't be read");
  const Json wanted{{"GetPlayerProfile", true}, {"GetPlayerStatistics", true}, {"GetUserData", true}};
  // The id alone decides which account is opened. As CreateAccount is set, an unknown id gets a
  // new account.
  const Json fields{{"TitleId", OnlineSettings::Instance().leaderboardTitle},
                    {"CustomId", customId},
                    {"CreateAccount", true},
                    {"InfoRequestParameters", wanted}};
  // Goes to Post directly and not through Ask, so that a login refused with 401 can't start
  // another login.
  Post(owner, "LoginWithCustomID", fields, {}, [this, onAnswer, onError](const Reply& reply) {
    if (!reply.error.empty()) return onError(reply.error);
    const Json& given = Answer::PartOf(reply.data, "SessionTicket");
    const std::string text = given.is_string() ? given.get<std::string>() : "";
    const std::string id = Answer::TextIn(reply.data, "PlayFabId");
    // Checked before anything is stored, so a bad reply leaves the old ticket in place.
    if (text.empty() || text.size() > LongestTicket || id.empty())
      return onError("The server doesn't say who the player is");
    // Both are set before onAnswer, because RenewTicket sends the waiting questions from there.
    // For the id AB12, a ticket AB12-77-xy leaves a line break and -77-xy as its secret part.
    ticket = ticketsSecret = text;
    // It may name the player, whom everybody may know.
    if (const size_t place = text.find(id); place != text.npos) ticketsSecret.replace(place, id.size(), "\n");
    onAnswer(reply.data);
  });
}

void PlayFabClient::Ask(const Living* owner, const char* request, Json fields, OnAnswer onAnswer, OnError onError) {
  // The owner must exist here, as its life is read at once.
  Send(std::make_shared<Question>(
      Question{owner, owner->Life(), request, std::move(fields), std::move(onAnswer), std::move(onError)}));
}

void PlayFabClient::Send(const std::shared_ptr<Question>& question) {
  // The owner may have gone during a pause or a login. The question then ends without either
  // callback.
  if (!*question->ownersLife) return;
  // Lets RenewTicket see later whether a newer ticket has come in the meantime.
  question->ticket = ticket;
  Post(question->owner, question->request, question->fields, {"X-Authorization: " + ticket},
       [this, question](const Reply& reply) { Take(question, reply); });
}

void PlayFabClient::Take(const std::shared_ptr<Question>& question, const Reply& reply) {
  if (reply.error.empty()) return question->onAnswer(reply.data);
  // The exchange marks the question, so a second 401 falls through to the lines below.
  if (reply.status == Unauthorized && !std::exchange(question->hasRenewedTicket, true)) return RenewTicket(question);
  const bool mayPass = std::ranges::find(PassingErrors, reply.errorCode) != std::end(PassingErrors);
  if (!mayPass || question->repeats == mostRepeats) return question->onError(reply.error);
  // The shift uses the count before it is raised, so the pauses are firstPause times 1, 2, 4 and
  // so on, until mostRepeats is reached.
  const float pause = firstPause * static_cast<float>(1 << question->repeats++);
  // The timer belongs to this client and not to the asker, which is why Send looks at the owner's
  // life again.
  Engine::CallLater(this, pause, [this, question] { Send(question); });
}

// One login serves all who need it.
void PlayFabClient::RenewTicket(const std::shared_ptr<Question>& question) {
  // Two questions go out with ticket A and both get 401. The first brings ticket B; if the
  // second's refusal arrives only then, its A differs from B, and it is sent again without another
  // login.
  if (question->ticket != ticket) return Send(question);
  waiting.push_back(question);
  // Whoever comes first starts the login, and later ones only join the list. A list that isn't
  // empty means that a login is running.
  if (waiting.size() > 1) return;
  LogIn(
      this,
      [this](const Json&) {
        // The list is emptied before the first is sent, so a later refusal finds it empty and can
        // start a new login.
        for (const auto& each : std::exchange(waiting, {})) Send(each);
      },
      [this](const std::string& message) {
        // The errors below go to the askers directly and not through Send, so each owner's life
        // has to be checked here too.
        ticket.clear();
        for (const auto& each : std::exchange(waiting, {}))
          if (*each->ownersLife) each->onError(message);
      });
}

void PlayFabClient::Post(const Living* owner, const char* request, const Json& fields, std::vector<std::string> headers,
                         std::function<void(const Reply&)> take) {
  // The raw answer ends here: whoever called Post sees only what Read has made of it.
  Engine::Web::Current().Send(owner,
                              {.address = OnlineSettings::Instance().PlayFabAddress() + "/Client/" + request,
                               .json = fields.dump(),
                               .headers = std::move(headers)},
                              [this, take = std::move(take)](const Engine::WebAnswer& answer) { take(Read(answer)); });
}

// The service knows what opens the account, and whatever it says may be shown, logged or kept: none of its texts brings
// that along.
PlayFabClient::Reply PlayFabClient::Read(const Engine::WebAnswer& answer) const {
  std::string key;
  // The parser reports a key before its value, so key names the text at hand; inside an array it
  // is still the array's name. The session ticket is spared because LogIn needs it whole.
  const auto hide = [&](int, Json::parse_event_t event, Json& part) {
    if (event == Json::parse_event_t::key) key = part.get<std::string>();
    if (event == Json::parse_event_t::value && part.is_string() && key != "SessionTicket")
      part = Answer::Without(ticketsSecret, Answer::Without(customId, part.get<std::string>()));
    return true;
  };
  const Json json = Engine::ParseJson<Json>(answer.body, hide);
  // Success takes both: the web reports no error, and the body itself carries the code 200.
  if (answer.error.empty() && Answer::NumberIn(json, "code") == Success)
    return {answer.status, 0, "", Answer::PartOf(json, "data")};
  const int errorCode = Answer::NumberIn(json, "errorCode");
  // The first text that isn't empty wins. Error 1058 gives the game's own sentence even if the
  // service sends one; an unlisted code gives the service's message, or else the web's error.
  for (const std::string& error : {WordsFor(errorCode), Answer::TextIn(json, "errorMessage"), answer.error})
    if (!error.empty()) return {answer.status, errorCode, error, {}};
  // The error must not be empty here, because Take and LogIn read an empty one as success.
  return {answer.status, errorCode, "The server's answer makes no sense", {}};
}

}  // namespace DiceGame
