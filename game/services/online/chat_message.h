#pragma once

#include <nlohmann/json.hpp>
#include <string>

// What goes to a chat channel through its webhook.
namespace DiceGame::ChatMessage {

// The channel's readers see the fields in this order.
using Json = nlohmann::ordered_json;

// Calls nobody by name, whatever a player has written.
Json With(std::string_view content, Json embeds);

// "2025-03-07T18:05:09.042Z"
std::string Now();

// Shown as it was written: nothing in it ends the block or is taken for markup.
std::string CodeBlock(std::string_view text);

}  // namespace DiceGame::ChatMessage
