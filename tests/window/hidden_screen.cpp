/*
 * Runs a program on an invisible X display, sends it clicks and keys, and reads the colours it
 * draws. The constructor starts Xvfb and sets DISPLAY, which Start's child process then inherits.
 * The display keeps its picture in a file in a temporary folder, and each look at the pixels reads
 * that file anew, so WaitFor can watch the picture change.
 */
#include "tests/window/hidden_screen.h"

#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <fstream>
#include <sstream>
#include <stdexcept>
#include <thread>

#include "engine/base/quiet_errors.h"

namespace Engine {

namespace {

// Runs a command of its own in the background.
pid_t Launch(const std::vector<std::string>& words) {
  pid_t child = fork();
  if (child != 0) return child;
  std::vector<char*> arguments;
  for (const std::string& word : words) arguments.push_back(const_cast<char*>(word.c_str()));
  // execvp finds the end of the arguments by this null.
  arguments.push_back(nullptr);
  execvp(arguments[0], arguments.data());
  // Reached only if the command couldn't be started. _exit leaves the child without running the
  // exit handlers it has copied from the tests.
  _exit(127);
}

void End(pid_t process) {
  // A failed fork gives -1, and kill would take that as every process it may signal; 0 would mean
  // the tests' own group.
  if (process <= 0) return;
  kill(process, SIGKILL);
  waitpid(process, nullptr, 0);
}

// The display writes its picture into a file whose header has numbers of four bytes, the first byte the highest.
unsigned HeaderNumber(const std::string& file, int index) {
  unsigned number = 0;
  // The bytes 0, 0, 12, 128 give 12 * 256 + 128 = 3200. Without the cast, a byte from 128 up could
  // count as negative and spoil the higher ones.
  for (int i = 0; i < 4; ++i) number = number << 8 | static_cast<unsigned char>(file[index * 4 + i]);
  return number;
}

}  // namespace

HiddenScreen::HiddenScreen() {
  folder = std::filesystem::temp_directory_path() / fmt::format("vantelo_screen_{}", getpid());
  std::filesystem::create_directories(folder);
  // The display chooses a free number and writes it here.
  int channel[2];
  if (pipe(channel) != 0) throw std::runtime_error("no pipe for the hidden display");
  {
    // It complains of each number that another display has.
    const QuietErrors quiet;
    display = Launch({"Xvfb", "-displayfd", std::to_string(channel[1]), "-screen", "0",
                      fmt::format("{}x{}x24", Width, Height), "-noreset", "-fbdir", folder.string()});
  }
  // As long as this end stayed open here, read would wait forever for a display that died without
  // writing. Closed, it lets read return 0, and the constructor throws.
  close(channel[1]);
  char number[16] = {};
  // One byte less than the array, so the text always ends in a zero.
  ssize_t length = read(channel[0], number, sizeof number - 1);
  close(channel[0]);
  if (length <= 0) throw std::runtime_error("Xvfb doesn't start");
  setenv("DISPLAY", fmt::format(":{}", std::stoi(number)).c_str(), 1);
}

HiddenScreen::~HiddenScreen() {
  // The program goes first, so that it doesn't lose its display while it still runs.
  End(program);
  End(display);
  unsetenv("DISPLAY");
  std::filesystem::remove_all(folder);
}

void HiddenScreen::Start(const std::string& path) { program = Launch({path}); }

// waitpid gives 0 only while the child runs. The first call after its end collects it, and later
// ones get -1, which also means no.
bool HiddenScreen::IsRunning() const { return program > 0 && waitpid(program, nullptr, WNOHANG) == 0; }

void HiddenScreen::Click(Vec2 point) const {
  auto at = [](float value) { return std::to_string(static_cast<int>(value)); };
  // Waits until xdotool has ended, so the click has been sent when this returns.
  waitpid(Launch({"xdotool", "mousemove", at(point.x), at(point.y), "sleep", "0.2", "click", "1"}), nullptr, 0);
}

void HiddenScreen::Press(const std::string& key) const { waitpid(Launch({"xdotool", "key", key}), nullptr, 0); }

std::string HiddenScreen::Pixels() const {
  std::ifstream file(folder / "Xvfb_screen0", std::ios::binary);
  std::stringstream content;
  content << file.rdbuf();
  std::string picture = content.str();
  // Too short for a header, so the display hasn't written its picture yet. A black one of full
  // size keeps the indices in Count valid.
  if (picture.size() < 100) return std::string(Width * Height * 4, 0);
  constexpr int HeaderSize = 0, ColorCount = 19, ColorBytes = 12;
  // The pixels follow the header and the table of colours: a header of 160 bytes and 256 colours
  // put them at 160 + 256 * 12 = 3232.
  return picture.substr(HeaderNumber(picture, HeaderSize) + HeaderNumber(picture, ColorCount) * ColorBytes);
}

Color HiddenScreen::At(Vec2 point) const {
  Color found;
  // Covers a single pixel, since Count leaves out the far edge: from (10, 20) to (11, 21) it
  // visits only (10, 20).
  Count(point, point + Vec2(1), [&found](Color color) {
    found = color;
    return true;
  });
  return found;
}

int HiddenScreen::Count(Vec2 from, Vec2 to, const std::function<bool(Color)>& accepts) const {
  std::string pixels = Pixels();
  int count = 0;
  for (int y = static_cast<int>(from.y); y < static_cast<int>(to.y); ++y)
    for (int x = static_cast<int>(from.x); x < static_cast<int>(to.x); ++x) {
      auto part = [&](int i) {
        return static_cast<float>(static_cast<unsigned char>(pixels[(y * Width + x) * 4 + i]));
      };
      // A pixel's four bytes start with blue, so red is the third. The fourth isn't read, and the
      // colour counts as opaque.
      if (accepts({part(2) / 255, part(1) / 255, part(0) / 255, 1})) ++count;
    }
  return count;
}

bool HiddenScreen::WaitFor(const std::function<bool()>& isTrue, double seconds) const {
  // Asks at once and then about every 200 milliseconds. With no time given it answers false
  // without asking.
  for (auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
       std::chrono::steady_clock::now() < end; std::this_thread::sleep_for(std::chrono::milliseconds(200)))
    if (isTrue()) return true;
  return false;
}

}  // namespace Engine
