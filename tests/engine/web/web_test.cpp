/*
 * Sends real requests over the loopback interface to servers inside the test process and checks
 * what the web client reports. A test gives standIn its routes, then Ask sends the request and
 * runs frames of the world until the callback has left an answer. The callback belongs to an
 * owner, and one test lets that owner die first. Time limits are kept short, so that servers that
 * stall or flood end in an error soon.
 */
#include "engine/web/web.h"

#include <gmock/gmock.h>
#include <sys/socket.h>

#include <chrono>

#include "tests/engine/base/no_threads.h"
#include "tests/engine/web/stand_in.h"

namespace Engine {
namespace {

using std::chrono::steady_clock;
using testing::HasSubstr, testing::Not;

struct WebTest : testing::Test {
  // Stands before world and owner, so it is destroyed after them and the server outlives both.
  StandIn standIn;
  World world;
  Living owner;

  // The longest frame while we waited, in seconds.
  double longestFrame = 0;

  // The callback writes to a local variable of this call, which works because the loop doesn't
  // return before the callback has run. A request without any answer would therefore keep the test
  // here.
  WebAnswer Ask(WebRequest request) {
    std::optional<WebAnswer> answer;
    Web::Current().Send(&owner, std::move(request), [&](const WebAnswer& found) { answer = found; });
    while (!answer) {
      const auto begin = steady_clock::now();
      world.RunFrame(0.01f);
      // Measures the frame alone and not the pause below, so a client that blocks inside a frame
      // shows up here.
      longestFrame = std::max(longestFrame, std::chrono::duration<double>(steady_clock::now() - begin).count());
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return *answer;
  }
};

TEST_F(WebTest, AskingAndPostingBringAnAnswer) {
  standIn.server.Get("/name", [](const httplib::Request& request, httplib::Response& response) {
    response.set_content(request.get_param_value("text"), "text/plain");
  });
  standIn.server.Post("/json", [](const httplib::Request& request, httplib::Response& response) {
    response.set_content(request.get_header_value("Content-Type") + " " + request.get_header_value("X-Ticket") + " " +
                             request.body + (request.has_header("Cookie") ? " and a cookie" : ""),
                         "text/plain");
  });
  // These letters mean something in an address or don't belong there: a bare & would end the
  // parameter after "Ada ".
  const std::string name = "Ada & B\"ö%b?";
  const WebAnswer answer = Ask({.address = standIn.Address("/name?text=" + InAddress(name))});
  EXPECT_EQ(answer.status, 200);
  EXPECT_EQ(answer.error, "");
  EXPECT_EQ(answer.body, name);
  // The line break within the header must vanish. Otherwise "Cookie: two" would arrive as a header
  // of its own and the route would add " and a cookie".
  EXPECT_EQ(Ask({.address = standIn.Address("/json"), .json = "{}", .headers = {"X-Ticket: one\r\nCookie: two"}}).body,
            "application/json oneCookie: two {}");
}

TEST_F(WebTest, WithoutAThreadARequestWaitsForTheNextOne) {
  std::optional<WebAnswer> answer;
  {
    // Lasts until the end of this block, so the request is sent and one frame is run under it.
    const NoThreads moment;
    Web::Current().Send(&owner, {.address = standIn.Address("/")}, [&](const WebAnswer& found) { answer = found; });
    world.RunFrame(0.01f);
  }
  // This second request gets the first one going, so the loop below comes after it. No route is
  // set, hence 404 for both.
  EXPECT_EQ(Ask({.address = standIn.Address("/")}).status, 404);
  while (!answer) world.RunFrame(0.01f);
  EXPECT_EQ(answer->status, 404);
}

TEST_F(WebTest, AFormCarriesTextsAndFiles) {
  standIn.server.Post("/form", [](const httplib::Request& request, httplib::Response& response) {
    const auto& file = request.files.find("file1")->second;
    response.set_content(request.files.find("text")->second.content + " " + file.filename + " " + file.content_type +
                             " " + std::to_string(file.content.size()),
                         "text/plain");
  });
  // The length is given because the bytes contain a zero, at which the string would otherwise end
  // after four.
  const std::string picture("\x89PNG\0\1", 6);
  EXPECT_EQ(Ask({.address = standIn.Address("/form"),
                 .form = {{"file1", picture, "image/png", "face_icon.png"}, {"text", "{}", "", ""}}})
                .body,
            "{} face_icon.png image/png 6");
}

TEST_F(WebTest, WhateverAServerDoesIsAnErrorThatKeepsTheAddress) {
  standIn.server.Get("/secret/late", [](const httplib::Request&, httplib::Response&) {
    // Twice the time limit of 0.2 seconds that the loop below sets.
    std::this_thread::sleep_for(std::chrono::milliseconds(400));
  });
  standIn.server.Get("/secret/half", [](const httplib::Request&, httplib::Response& response) {
    // Promises 100 bytes, writes four and breaks off.
    response.set_content_provider(100, "text/plain", [](size_t, size_t, httplib::DataSink& sink) {
      sink.write("half", 4);
      return false;
    });
  });
  standIn.server.Get("/secret/flood", [](const httplib::Request&, httplib::Response& response) {
    response.set_chunked_content_provider("text/plain", [](size_t, httplib::DataSink& sink) {
      // Sends 64 KiB at a time for as long as the other side takes them, so the client has to end
      // it.
      const std::string much(1 << 16, 'x');
      return sink.write(much.data(), much.size());
    });
  });
  standIn.server.Get("/secret/elsewhere", [](const httplib::Request&, httplib::Response& response) {
    response.set_redirect("http://127.0.0.1/");
  });
  const std::pair<const char*, const char*> cases[] = {
      {"/secret/late", "Timeout"},         {"/secret/half", "partial file"}, {"/secret/flood", "too long"},
      {"/secret/elsewhere", "status 302"}, {"/secret/nobody", "status 404"},
  };
  // Each path contains "secret", so an error text that repeated the address would be noticed.
  for (const auto& [path, error] : cases) {
    const WebAnswer answer = Ask({.address = standIn.Address(path), .timeLimit = 0.2});
    EXPECT_THAT(answer.error, HasSubstr(error));
    EXPECT_THAT(answer.error, Not(HasSubstr("secret")));
    EXPECT_LE(answer.body.size(), Web::LongestAnswer);
  }
  // A machine with much to do may stop us for a while, but not for as long as the server lets us wait.
  EXPECT_LT(longestFrame, 0.15);
}

TEST_F(WebTest, OnlyThisComputerMayAnswerInTheClear) {
  // The second address begins like the loopback address but names another host, so comparing the
  // beginning alone isn't enough.
  for (const char* address : {"http://example.invalid/", "http://127.0.0.1.example.invalid/", "file:///etc/passwd"})
    EXPECT_EQ(Ask({.address = address}).error, "The address must begin with https://");
  EXPECT_NE(Ask({.address = "nonsense://", .timeLimit = 0.2}).error, "");
}

TEST_F(WebTest, AServerThatNeverAnswersKeepsNobody) {
  // Takes the call and says nothing.
  const int silent = socket(AF_INET, SOCK_STREAM, 0);
  sockaddr_in place{};
  place.sin_family = AF_INET;
  place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t size = sizeof place;
  ASSERT_EQ(bind(silent, reinterpret_cast<sockaddr*>(&place), size), 0);
  // The system accepts connections into this queue by itself, so the client gets through and then
  // waits for an answer.
  ASSERT_EQ(listen(silent, 1), 0);
  // The port was left at zero, which lets the system choose one; here it is read back.
  getsockname(silent, reinterpret_cast<sockaddr*>(&place), &size);
  const std::string address = fmt::format("http://127.0.0.1:{}/", ntohs(place.sin_port));

  bool isCalled = false;
  {
    const Living gone;
    Web::Current().Send(&gone, {.address = address, .timeLimit = 0.05}, [&](const WebAnswer&) { isCalled = true; });
  }
  // Waits 0.1 seconds, longer than the 0.05 of the request above, whose callback would have had
  // its chance by then.
  EXPECT_THAT(Ask({.address = address, .timeLimit = 0.1}).error, HasSubstr("Timeout"));
  EXPECT_FALSE(isCalled);
  // The end of the program doesn't wait for this one.
  Web::Current().Send(&owner, {.address = address, .timeLimit = 60}, [](const WebAnswer&) {});
  close(silent);
}

}  // namespace
}  // namespace Engine
