#pragma once

#include <fmt/format.h>

#include <atomic>
#include <string>
#include <string_view>
#include <vector>

// Lines keep their exact text. Everything is kept until taken, so that tests can read what was said.
namespace Engine::Log {

// Whether warnings and errors also go to the console.
inline std::atomic<bool> isOnConsole = true;

enum class Level { Info, Warning, Error };

struct Line {
  Level level;
  std::string text;
};

void Write(Level level, std::string_view text);

template <class... Args>
void Info(fmt::format_string<Args...> text, Args&&... args) {
  Write(Level::Info, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args>
void Warning(fmt::format_string<Args...> text, Args&&... args) {
  Write(Level::Warning, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args>
void Error(fmt::format_string<Args...> text, Args&&... args) {
  Write(Level::Error, fmt::format(text, std::forward<Args>(args)...));
}

// The lines since the last call, oldest first; at most the last 1,000.
std::vector<Line> Take();

}  // namespace Engine::Log
