/*
 * Runs the online services against PlayFabStandIn, whose mood decides how it answers, and checks
 * what is sent, told to the player and kept. A test makes the server first and then calls Start,
 * which sets the services up, puts their events into heard and lets the login happen. After a
 * request, Settle runs the game until the answers are in. Requests and Messages of the server,
 * like Heard, hand over what has come since they were last asked, so a bare call throws earlier
 * entries away. Some tests replace the world to play a new start of the program.
 */
#include "game/services/online/online.h"

#include <fmt/ranges.h>
#include <gmock/gmock.h>
#include <sys/stat.h>

#include <filesystem>

#include "engine/storage/paths.h"
#include "engine/storage/preferences.h"
#include "engine/web/web.h"
#include "game/persistence/save_system.h"
#include "game/services/online/face_submission_webhook.h"
#include "game/services/online/feedback_webhook_manager.h"
#include "game/services/online/leaderboard_manager.h"
#include "game/services/online/leaderboard_version_manager.h"
#include "game/services/online/online_settings.h"
#include "game/services/online/player_profile_manager.h"
#include "game/services/online/profanity_filter_service.h"
#include "game/services/records.h"
#include "tests/game/services/online/playfab_stand_in.h"

namespace DiceGame {
namespace {

using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::Not, testing::StartsWith;
using testing::UnorderedElementsAre;
using Mood = PlayFabStandIn::Mood;

struct Online : testing::Test {
  Online() {
    // Files, log and preferences outlive a world, so what an earlier test left is removed before
    // or after each one.
    std::filesystem::remove_all(Engine::UserFolder());
    Engine::Log::Take();
  }
  ~Online() override {
    // The world goes first, so that its objects never meet the emptied preferences.
    world.reset();
    Engine::Preferences::Current() = {};
  }

  void Start() {
    EnsureOnline();
    LeaderboardManager::Instance().OnLeaderboardRetrieved.Subscribe(
        &owner, [this](const LeaderboardEntries& rows) { heard.push_back(fmt::format("{} rows", rows.size())); });
    LeaderboardManager::Instance().OnLeaderboardError.Subscribe(
        &owner, [this](const std::string& text) { heard.push_back(text); });
    LeaderboardManager::Instance().OnScoreSubmitted.Subscribe(&owner, [this] { heard.push_back("submitted"); });
    LeaderboardManager::Instance().OnScoreSubmitError.Subscribe(
        &owner, [this](const std::string& text) { heard.push_back(text); });
    PlayerProfileManager::Instance().OnPlayerNameRefused.Subscribe(
        &owner, [this](const std::string& text) { heard.push_back(text); });
    Settle();
  }

  // Seconds of the game, and however long the answers take.
  void Settle(double seconds = 0.1) {
    // Game time moves on in steps of 0.05 s. While the web still waits, frames of length 0 follow,
    // so a slow answer doesn't shift the pauses and limits that the tests measure.
    for (const double end = world->GameClock().now + seconds; world->GameClock().now < end;) {
      world->RunFrame(0.05f);
      while (Engine::Web::Current().IsWaiting()) {
        world->RunFrame(0);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
      }
    }
  }

  std::vector<std::string> Heard() { return std::exchange(heard, {}); }
  void Earn(Count coins) {
    SaveSystem::Instance().UpdateGameStat(
        [coins](GameStatsSaveData& stats) { stats.highestMoneyEarnedThisSeason = coins; });
  }
  const GameStatsSaveData& Stats() { return SaveSystem::Instance().GetGameStats(); }

  std::vector<std::string> heard;
  Engine::Living owner;
  std::unique_ptr<Engine::World> world = std::make_unique<Engine::World>();
};

TEST_F(Online, AsShippedNothingIsSentAndNothingCanBeReached) {
  // No settings and no server here: the services must stay silent, and not even an account file
  // may appear.
  Start();
  EXPECT_FALSE(PlayFabManager::Instance().IsEnabled());
  EXPECT_FALSE(FeedbackWebhookManager::IsConfigured());
  EXPECT_FALSE(std::filesystem::exists(Engine::UserFolder() / "player.secret"));
  EXPECT_THAT(Engine::Log::Take(), IsEmpty());
}

TEST_F(Online, ATitleIsEnoughToFindPlayFab) {
  OnlineSettings& settings = world->Create("Settings").Add<OnlineSettings>();
  settings.leaderboardTitle = "A1B2C";
  EXPECT_EQ(settings.PlayFabAddress(), "https://A1B2C.playfabapi.com");
  // An address given outright takes the place of the one made from the title, and loses its slash
  // at the end.
  settings.leaderboardAddress = "http://127.0.0.1:8123/";
  EXPECT_EQ(settings.PlayFabAddress(), "http://127.0.0.1:8123");
}

TEST_F(Online, EveryStartIsTheSameAccountWhichOnlyThisComputerCanOpen) {
  PlayFabStandIn server;
  Start();
  EXPECT_TRUE(PlayFabManager::Instance().IsAvailable());
  // Once logged in, it asks and tells at the same time.
  EXPECT_THAT(server.Requests(),
              UnorderedElementsAre("LoginWithCustomID", "GetTitleData", "UpdateUserTitleDisplayName"));
  EXPECT_THAT(server.PlayerName(), StartsWith("Player"));
  EXPECT_EQ(Engine::Preferences::Current().GetText("PlayFab_CachedPlayFabId"), "1F0E2D3C4B5A6978");

  const auto file = Engine::UserFolder() / "player.secret";
  struct stat status;
  ASSERT_EQ(stat(file.c_str(), &status), 0);
  // Read and write for the owner alone; the mask cuts off the bits for the file type.
  EXPECT_EQ(status.st_mode & 0777, 0600u);
  const auto time = std::filesystem::last_write_time(file);
  world.reset();
  world = std::make_unique<Engine::World>();
  Start();
  // Unchanged, so the second start read the account and didn't make a new one.
  EXPECT_EQ(std::filesystem::last_write_time(file), time);
}

TEST_F(Online, ALoginIsTriedThreeTimes) {
  PlayFabStandIn server;
  server.SetMood(Mood::Down);
  Start();
  std::string failure;
  PlayFabManager::Instance().OnLoginFailed.Subscribe(&owner, [&](const std::string& text) { failure = text; });
  // Together with Start about 1.1 s, in which only the first try is made. The 5 s after it hold
  // the other two.
  Settle(1);
  EXPECT_EQ(server.Requests().size(), 1u);
  Settle(5);
  EXPECT_EQ(server.Requests().size(), 2u);
  EXPECT_EQ(failure, "Login failed after 3 attempts: The server answered with status 503");
  server.SetMood(Mood::Well);
  PlayFabManager::Instance().Login();
  Settle();
  EXPECT_TRUE(PlayFabManager::Instance().IsAvailable());
}

TEST_F(Online, ATicketThatHasRunOutIsRenewedOnceForAllWhoAsk) {
  PlayFabStandIn server;
  Start();
  server.Requests();
  // Both requests below are then refused, share one login and are sent again: 2 + 1 + 2 = 5.
  server.EndTickets();
  LeaderboardManager::Instance().GetLeaderboard(true);
  LeaderboardVersionManager::Instance().SyncVersion();
  Settle();
  EXPECT_THAT(Heard(), ElementsAre("100 rows"));
  EXPECT_THAT(server.Requests(), UnorderedElementsAre("GetLeaderboard", "GetTitleData", "LoginWithCustomID",
                                                      "GetLeaderboard", "GetTitleData"));
  // Nobody asks for ever.
  server.SetMood(Mood::Barred);
  LeaderboardManager::Instance().GetLeaderboard(true);
  Settle();
  EXPECT_THAT(Heard(), ElementsAre("Failed to retrieve leaderboard: Not authenticated"));
  EXPECT_THAT(server.Requests(), ElementsAre("GetLeaderboard", "LoginWithCustomID"));
  EXPECT_FALSE(PlayFabManager::Instance().IsAvailable());
  server.SetMood(Mood::Well);
  PlayFabManager::Instance().Login();
  Settle();
  EXPECT_TRUE(PlayFabManager::Instance().IsAvailable());
}

TEST_F(Online, ABusyServiceIsAskedAgainAfterGrowingPauses) {
  PlayFabStandIn server;
  Start();
  server.Requests();
  server.BeBusy(2, 1199);
  LeaderboardManager::Instance().GetLeaderboard(true);
  // Counts the requests within each stretch. The second comes between 0.8 and 1.3 s, the third
  // between 2.7 and 3.5 s, so the pause grows from about 1 to about 2 seconds.
  for (const auto& [seconds, requests] : {std::pair{0.8, 1u}, {0.5, 1u}, {1.4, 0u}, {0.8, 1u}}) {
    Settle(seconds);
    EXPECT_EQ(server.Requests().size(), requests);
  }
  EXPECT_THAT(Heard(), ElementsAre("100 rows"));
  // Another error stays the same, however often one asks; and a service may be busy for too long.
  for (const auto& [errorCode, requests] : {std::pair{1082, 1u}, {1199, 4u}}) {
    server.BeBusy(9, errorCode);
    LeaderboardManager::Instance().GetLeaderboard(true);
    Settle(9);
    EXPECT_EQ(server.Requests().size(), requests);
    EXPECT_THAT(Heard(), ElementsAre("Failed to retrieve leaderboard: Too much to do"));
  }
}

TEST_F(Online, TheBestRunOfTheSeasonIsSubmittedAndRanked) {
  PlayFabStandIn server;
  Start();
  LeaderboardManager& board = LeaderboardManager::Instance();
  // Answered at once, before a frame is run: there is no score to submit yet.
  board.SubmitScore();
  EXPECT_THAT(Heard(), ElementsAre("No season 1 score found. Play a game first!"));
  std::string stats;
  // Waits for the answer, so that the text can be compared. Rank -1 means that the player isn't
  // ranked.
  const auto ask = [&] {
    board.GetPlayerStats(
        &owner, [&](int rank, int score) { stats = fmt::format("{} {}", rank, score); }, [](const std::string&) {});
    Settle();
    return stats;
  };
  EXPECT_EQ(ask(), "-1 0");
  Earn(5850);
  board.SubmitScore();
  board.SubmitScore();
  Settle();
  EXPECT_THAT(Heard(), ElementsAre("submitted"));
  EXPECT_EQ(ask(), "143 5850");
}

TEST_F(Online, AListIsFreshUntilItIsOldOrKnownToBeStale) {
  PlayFabStandIn server;
  Start();
  LeaderboardManager& board = LeaderboardManager::Instance();
  // Two calls before any answer count as one request, forced or not.
  const auto requestsFor = [&](bool forceRefresh) {
    server.Requests();
    board.GetLeaderboard(forceRefresh);
    board.GetLeaderboard(forceRefresh);
    Settle();
    return server.Requests().size();
  };
  EXPECT_EQ(requestsFor(false), 1u);
  EXPECT_EQ(board.GetCachedLeaderboard().size(), 100u);
  EXPECT_EQ(requestsFor(false), 0u);
  EXPECT_EQ(requestsFor(true), 1u);
  // Also in the first minutes of the program.
  board.InvalidateCache();
  EXPECT_FALSE(board.IsCacheValid());
  EXPECT_EQ(requestsFor(false), 1u);
  Settle(301);
  EXPECT_FALSE(board.IsCacheValid());
}

TEST_F(Online, ANewSeasonEndsTheOldBestBeforeAnythingIsSubmitted) {
  struct Case {
    const char* published;
    Count season, best;
  };
  // A new save is at season 1, so the published 2 ends it and clears the 500. The same season, or
  // a text such as abc that is no number, leaves season and best alone.
  for (const auto& [published, season, best] : {Case{"2", 2, 0}, {"3", 3, 500}, {"abc", 3, 500}, {"", 3, 500}}) {
    SCOPED_TRACE(published);
    PlayFabStandIn server;
    server.SetSeason(published);
    // Not Start: the save must be filled after the records exist and before the services log in.
    EnsureRecords();
    if (season == 2) Earn(500);
    if (season == 3)
      SaveSystem::Instance().UpdateGameStat([](GameStatsSaveData& stats) {
        stats.currentLeaderboardVersion = 3;
        stats.highestMoneyEarnedThisSeason = 500;
      });
    EnsureOnline();
    // Submits at the earliest moment, before the season is known. The submission has to wait for
    // it, or the 500 of season 1 would be ranked in season 2.
    PlayFabManager::Instance().OnLoginSuccess.Subscribe(&owner, [] { LeaderboardManager::Instance().SubmitScore(); });
    Settle();
    EXPECT_EQ(Stats().currentLeaderboardVersion, season);
    EXPECT_EQ(Stats().highestMoneyEarnedThisSeason, best);
    EXPECT_EQ(std::ranges::count(server.Requests(), "UpdatePlayerStatistics"), best > 0);
    // Also one that begins while the game is open, even if the ticket has run out meanwhile.
    Earn(700);
    server.SetSeason("9");
    server.EndTickets();
    LeaderboardManager::Instance().SubmitScore();
    Settle();
    // Season 9 was noticed although the ticket had run out, so the 700 is cleared and not sent.
    EXPECT_EQ(Stats().highestMoneyEarnedThisSeason, 0);
    EXPECT_EQ(std::ranges::count(server.Requests(), "UpdatePlayerStatistics"), 0);
    world.reset();
    world = std::make_unique<Engine::World>();
  }
}

TEST_F(Online, ANameIsCheckedToldAndKept) {
  PlayFabStandIn server;
  Start();
  PlayerProfileManager& profile = PlayerProfileManager::Instance();
  // Blanks at both ends, wide ones too, are cut before counting: Al has 2 characters. Messages
  // with "Failed" come from the answer to the renaming, those without it from a check before that.
  for (const char* name :
       {"   ", " Al ", "\u3000\u3000\u3000", "Ada of the very long name", "Rude Ada", "Foul Ada", "Rival 7"}) {
    profile.SetPlayerName(name);
    Settle();
  }
  EXPECT_THAT(Heard(), ElementsAre("Name must be at least 3 characters", "Name must be at least 3 characters",
                                   "Name must be at least 3 characters", "Name must be 20 characters or less",
                                   "Name contains inappropriate content. Please choose another name.",
                                   "Failed: Name contains inappropriate content. Please choose another name.",
                                   "Failed: This name is already taken. Please choose another name."));
  profile.SetPlayerName("  Ada & Bob ");
  Settle();
  EXPECT_EQ(server.PlayerName(), "Ada & Bob");
  EXPECT_EQ(Engine::Preferences::Current().GetText("Player_DisplayName"), "Ada & Bob");
  server.SetMood(Mood::Down);
  profile.SetPlayerName("Carl");
  Settle();
  EXPECT_THAT(Heard(), ElementsAre("Failed: The server answered with status 503"));
  EXPECT_EQ(profile.PlayerName(), "Ada & Bob");
}

TEST_F(Online, WhileTheSettingsCantBeReadNobodyIsGivenANewName) {
  PlayFabStandIn server;
  Start();
  const std::string name = server.PlayerName();
  const std::filesystem::path settings = Engine::UserFolder() / "preferences.json";
  // A folder in place of the file can't be read as settings.
  std::filesystem::create_directories(settings);
  Engine::Preferences::Current() = Engine::Preferences(settings);
  world.reset();
  world = std::make_unique<Engine::World>();
  Start();
  EXPECT_EQ(server.PlayerName(), name);
  EXPECT_EQ(PlayerProfileManager::Instance().PlayerName(), name);
}

TEST_F(Online, FeedbackIsShownAsItWasWrittenAndNotTooOften) {
  PlayFabStandIn server;
  Start();
  auto& feedback = world->Create("Panel").Add<FeedbackWebhookManager>();
  // Not empty, so that an empty text later proves the callback ran and brought no error.
  std::string error = "none yet";
  const auto send = [&](const std::string& text) {
    feedback.SubmitFeedback(text, [&](const std::string& end) { error = end; });
    Settle();
    return error;
  };
  server.SetMood(Mood::Down);
  // A message that failed doesn't count towards the limit; the next is sent at once.
  EXPECT_THAT(send("Lost"), HasSubstr("check your internet connection"));
  server.SetMood(Mood::Well);
  server.Messages();
  EXPECT_EQ(send("\"Hi\" @everyone\n``` **bold**"), "");
  const auto messages = server.Messages();
  ASSERT_EQ(messages.size(), 1u);
  const auto& embed = messages[0]["embeds"][0];
  const std::string description = embed["description"];
  // A zero-width space after each backtick keeps the text from closing the block it is shown in.
  EXPECT_EQ(description, "```\n\"Hi\" @everyone\n`\u200B`\u200B`\u200B **bold**\n```");
  // An empty list means that @everyone notifies nobody.
  EXPECT_TRUE(messages[0]["allowed_mentions"]["parse"].empty());
  EXPECT_EQ(embed["fields"][0]["value"], PlayerProfileManager::Instance().PlayerName());
  EXPECT_THAT(embed["timestamp"].get<std::string>(), testing::ContainsRegex(R"(^....-..-..T..:..:..\....Z$)"));

  EXPECT_THAT(send("Again"), HasSubstr("Please wait 30 second(s)"));
  // The second and third pass, as 31 s is more than the pause of 30. The fourth keeps the pause
  // too, yet meets the limit on how many may be sent.
  for (int sent = 2; sent <= 3; ++sent) {
    Settle(31);
    EXPECT_EQ(send("Again"), "");
  }
  Settle(31);
  EXPECT_THAT(send("Again"), HasSubstr("Rate limit exceeded. Please wait 2"));
}

TEST_F(Online, ASubmittedFaceCarriesTwoPicturesWithHarmlessNames) {
  PlayFabStandIn server;
  Start();
  auto& webhook = FaceSubmissionWebhook::Instance();
  std::string error;
  const auto send = [&](const std::string& title) {
    webhook.SendCustomFaceSubmission(title, "Rolls", "icon", "preview", [&](const std::string& end) { error = end; });
    Settle();
    return error;
  };
  EXPECT_EQ(send("../My: face\"\r\n" + std::string(60, 'x')), "");
  // Dots, slash, colon, blank, quote and line break each become one underscore, and 14 + 36 = 50
  // characters are kept.
  const std::string name = "___My__face___" + std::string(36, 'x');
  const auto messages = server.Messages();
  ASSERT_EQ(messages.size(), 1u);
  EXPECT_EQ(messages[0]["files"][0], "file1 " + name + "_preview.png");
  // Refers to the attached picture by its file name, so both must be made the same way.
  EXPECT_EQ(messages[0]["embeds"][1]["thumbnail"]["url"], "attachment://" + name + "_icon.png");
  EXPECT_THAT(send("Again"), HasSubstr("Please wait 5 second(s)"));
  server.SetMood(Mood::Down);
  webhook.SendMessage("Hello", [&](const std::string& end) { error = end; });
  Settle();
  EXPECT_THAT(error, StartsWith("Failed to send message: The server answered with status 503\nResponse Code: 503\n"
                                "Response: No room for ****"));
  EXPECT_THAT(error, Not(HasSubstr("face")));
}

TEST_F(Online, WhateverTheServerSaysNothingIsLost) {
  PlayFabStandIn server;
  Start();
  Earn(5850);
  LeaderboardManager& board = LeaderboardManager::Instance();
  for (const Mood mood : {Mood::Lying, Mood::Half, Mood::Flooding, Mood::Down}) {
    server.SetMood(mood);
    board.SubmitScore();
    board.GetLeaderboard(true);
    board.GetPlayerStats(
        &owner, [](int, int) {}, [](const std::string&) {});
    LeaderboardVersionManager::Instance().SyncVersion();
    ProfanityFilterService::Instance().CheckName("Ada", [](bool) {});
    Settle();
  }
  EXPECT_EQ(Stats().highestMoneyEarnedThisSeason, 5850);
  EXPECT_EQ(Stats().currentLeaderboardVersion, 1);
  for (const auto& line : Engine::Log::Take()) {
    // Strange answers may be logged, but not as errors and not with the server's address.
    EXPECT_NE(line.level, Engine::Log::Level::Error) << line.text;
    EXPECT_THAT(line.text, Not(HasSubstr("127.0.0.1")));
  }
  server.SetMood(Mood::Well);
  board.GetLeaderboard(true);
  Settle();
  EXPECT_EQ(board.GetCachedLeaderboard().size(), 100u);
}

TEST_F(Online, WhateverTheServerRepeatsNobodyReadsThePlayersSecrets) {
  PlayFabStandIn server;
  server.SetMood(Mood::Telltale);
  Start();
  // The first login is refused, and 3 s leave room for the next try.
  Settle(3);
  PlayFabManager& playFab = PlayFabManager::Instance();
  EXPECT_TRUE(playFab.IsAvailable());
  PlayerProfileManager::Instance().SetPlayerName("Adam");
  // Gathers what could come to be read: the name, the messages, the log and the cached ID.
  std::string told;
  playFab.GetPlayerDisplayName(
      &owner, [&](const std::string& name) { told += name; }, [](const std::string&) {});
  Settle();
  told += fmt::format("{}", fmt::join(Heard(), "\n"));
  for (const auto& line : Engine::Log::Take()) told += line.text;
  told += Engine::Preferences::Current().GetText("PlayFab_CachedPlayFabId");
  // Shows first that these texts were told at all, two of them with stars in place of the secret;
  // otherwise the search below could pass on nothing.
  for (const char* part : {"Login failed: Who is ***", "Failed: No name for ***", "is no season"})
    EXPECT_THAT(told, HasSubstr(part));
  // Keeps letters and digits only, so a secret split up by hyphens or spaces is still found.
  const auto legible = [](std::string text) {
    std::erase_if(text, [](unsigned char letter) { return !std::isalnum(letter); });
    return text;
  };
  // Looks for every run of 8 characters, so that part of a secret counts too: 12 characters give 5
  // runs. One shorter than 8 gives none.
  for (const std::string& secret : server.Secrets())
    for (size_t start = 0; start + 8 <= legible(secret).size(); ++start)
      EXPECT_THAT(legible(told), Not(HasSubstr(legible(secret).substr(start, 8))));
}

}  // namespace
}  // namespace DiceGame
