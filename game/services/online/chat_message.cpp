/*
 * Builds what goes into a chat message: the body with its embeds, the time in UTC and text fenced
 * as code.
 */
#include "game/services/online/chat_message.h"

#include <fmt/chrono.h>

namespace DiceGame::ChatMessage {

Json With(std::string_view content, Json embeds) {
  return {{"content", content}, {"embeds", std::move(embeds)}, {"allowed_mentions", {{"parse", Json::array()}}}};
}

std::string Now() {
  using namespace std::chrono;
  // Rounded down, not to the nearest, so the rest in milliseconds stays between 0 and 999; 42
  // prints as 042.
  const auto now = floor<milliseconds>(system_clock::now());
  const auto second = floor<seconds>(now);
  return fmt::format("{:%Y-%m-%dT%H:%M:%S}.{:03}Z", fmt::gmtime(system_clock::to_time_t(second)),
                     (now - second).count());
}

std::string CodeBlock(std::string_view text) {
  std::string block = "```\n";
  for (const char letter : text) {
    block += letter;
    // A blank without width: three in a row would end the block.
    if (letter == '`') block += "\u200B";
  }
  return block + "\n```";
}

}  // namespace DiceGame::ChatMessage
