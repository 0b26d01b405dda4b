/*
 * Keeps recent lines in a queue that threads share under one mutex, and copies warnings and errors
 * to stderr.
 */
#include "engine/base/log.h"

#include <cstdio>
#include <deque>
#include <mutex>

namespace Engine::Log {

namespace {
constexpr size_t LinesKept = 1000;
std::mutex mutex;
std::deque<Line> lines;
}  // namespace

void Write(Level level, std::string_view text) {
  std::scoped_lock lock(mutex);
  lines.push_back({level, std::string(text)});
  // Each call adds one line, so dropping one is enough to hold the limit.
  if (lines.size() > LinesKept) lines.pop_front();
  if (level == Level::Info || !isOnConsole) return;
  const char* mark = level == Level::Error ? "error" : "warning";
  // A string_view needn't end in a zero, hence the explicit length.
  std::fprintf(stderr, "%s: %.*s\n", mark, static_cast<int>(text.size()), text.data());
}

std::vector<Line> Take() {
  std::scoped_lock lock(mutex);
  std::vector<Line> taken(lines.begin(), lines.end());
  lines.clear();
  return taken;
}

}  // namespace Engine::Log
