/*
 * Checks that a Speaker starts and ends within three seconds when the sound server accepts
 * connections but stays silent, and that the Pulse library takes a null operation. SilentServer
 * points PULSE_SERVER at its own socket, so it has to exist before the Speaker and outlive it.
 */
#include "engine/sound/speaker.h"

#include <gtest/gtest.h>
#include <pulse/operation.h>
#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>

namespace Engine {
namespace {

// Lets programs connect, and never says a word.
class SilentServer {
 public:
  SilentServer() : listener(socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    sockaddr_un address{.sun_family = AF_UNIX, .sun_path = {}};
    // Copies one byte less than fits, so the zero at the end remains.
    path.copy(address.sun_path, sizeof(address.sun_path) - 1);
    // Listening is enough, since the system completes waiting connections without an accept.
    if (bind(listener, reinterpret_cast<sockaddr*>(&address), sizeof(address)) || listen(listener, 8))
      ADD_FAILURE() << "no socket at " << path;
    setenv("PULSE_SERVER", ("unix:" + path).c_str(), 1);
  }
  ~SilentServer() {
    unsetenv("PULSE_SERVER");
    close(listener);
    std::filesystem::remove(path);
  }

 private:
  const std::string path = std::filesystem::temp_directory_path() / fmt::format("silent-{}", getpid());
  const int listener;
};

TEST(Speaker, ASoundServerThatDoesntAnswerHoldsUpNeitherTheStartNorTheEnd) {
  const SilentServer server;
  const auto start = std::chrono::steady_clock::now();
  {
    // The inner scope destroys the Speaker before the clock is read, so its end is timed too.
    const Speaker speaker("Test");
    usleep(100'000);
  }
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(3));
}

// As SDL does when a sound server dies in the midst of a question.
TEST(Speaker, LettingGoOfAnOperationThatNeverBeganEndsNothing) { pa_operation_unref(nullptr); }

}  // namespace
}  // namespace Engine
